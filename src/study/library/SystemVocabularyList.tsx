import { ChevronRight, Library, Star } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Card } from "@/ui/Card";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import type { VocabularyList } from "@/words/api/records";

interface SystemVocabularyListProps {
  lists: readonly VocabularyList[];
  enrollingId: string | null;
  onEnroll: (list: VocabularyList) => void;
}

/** System vocabularies to look into, by a press on the row, or to join at once, by its button. */
export function SystemVocabularyList({ lists, ...row }: SystemVocabularyListProps) {
  return (
    <Card className="gap-0 overflow-hidden py-0 md:py-0">
      <ul className="divide-y divide-border">
        {lists.map((list) => (
          <SystemVocabularyRow key={list.id} list={list} {...row} />
        ))}
      </ul>
    </Card>
  );
}

interface SystemVocabularyRowProps extends Omit<SystemVocabularyListProps, "lists"> {
  list: VocabularyList;
}

function SystemVocabularyRow({ list, enrollingId, onEnroll }: SystemVocabularyRowProps) {
  const { t, tn } = useI18n();
  const count = list.cached_word_count ?? 0;

  return (
    <li className="relative flex flex-wrap items-center gap-3 px-4 py-3.5 transition-colors hover:bg-accent md:gap-4 md:px-5">
      <span
        aria-hidden
        className="hidden size-10 shrink-0 items-center justify-center rounded-xl bg-secondary text-secondary-foreground sm:flex"
      >
        <Library className="size-5" />
      </span>
      <div className="min-w-0 flex-1 basis-24">
        <p className="flex items-center gap-1.5">
          <Link
            to={`/vocabularies/${encodeURIComponent(list.slug ?? "")}`}
            className="min-w-0 font-medium wrap-anywhere after:absolute after:inset-0"
          >
            {list.name}
          </Link>
          {list.is_free !== true && (
            <span title={t("library.premiumBadge")} className="relative shrink-0">
              <Star aria-hidden className="size-4 fill-warning text-warning" />
              <span className="sr-only">{t("library.premiumBadge")}</span>
            </span>
          )}
        </p>
        <p className="text-sm text-muted-foreground tabular-nums">
          {count > 0 ? tn("learn.selector.wordCount", count) : t("library.notBuiltYet")}
        </p>
      </div>
      {/* Above the link, which covers the row and would get the second press of a double one. */}
      <Button
        variant="secondary"
        size="sm"
        className="relative disabled:pointer-events-auto"
        busy={enrollingId === list.id}
        onClick={singly(() => onEnroll(list), IMPATIENT_PRESS_MS)}
      >
        {t("learn.selector.startLearning")}
      </Button>
      <ChevronRight aria-hidden className="ml-auto size-4 shrink-0 text-muted-foreground" />
    </li>
  );
}
