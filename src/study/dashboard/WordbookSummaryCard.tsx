import { BookHeart, Plus } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import type { Wordbook } from "@/words/api/wordbooks";
import { SummaryCard } from "./SummaryCard";

interface WordbookSummaryCardProps {
  /** Undefined until it has arrived, null when the backend knows none. */
  wordbook: Wordbook | null | undefined;
  onAddWord: () => void;
}

export function WordbookSummaryCard({ wordbook, onAddWord }: WordbookSummaryCardProps) {
  const { t, tn } = useI18n();
  return (
    <SummaryCard
      icon={<BookHeart />}
      title={t("wordbook.title")}
      text={
        <>
          <span>
            {wordbook === undefined
              ? "—"
              : tn("learn.selector.wordCount", wordbook?.word_count ?? 0)}
          </span>
          <Button asChild variant="link" size="sm" className="ml-3">
            <Link to="/wordbook">{t("wordbook.dashboardCard.view")}</Link>
          </Button>
        </>
      }
    >
      <Button variant="outline" size="sm" disabled={!wordbook} onClick={onAddWord}>
        <Plus aria-hidden />
        {t("wordbook.addWord")}
      </Button>
    </SummaryCard>
  );
}
