import { Check, Plus } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { getSearchRowSummary, type DictionarySearchRow } from "@/words/api/dictionarySearch";
import { matchWrite } from "@/words/api/wordbooks";

interface AddWordRowProps {
  row: DictionarySearchRow;
  vocabularyId: string;
  isAdded: boolean;
  onAdded: (row: DictionarySearchRow) => void;
  /** Deals with a refusal that a membership would lift, and tells whether it was one. */
  onRefused: (error: unknown) => boolean;
}

export function AddWordRow({ row, vocabularyId, isAdded, onAdded, onRefused }: AddWordRowProps) {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const addition = useAction(matchWrite(email, vocabularyId), {
    done: ({ already_exists }) =>
      t(
        already_exists
          ? "wordbook.addWordDialog.alreadyInWordbook"
          : "wordbook.addWordDialog.added",
      ),
    failed: t("wordbook.addWordDialog.addFailed"),
    onDone: () => onAdded(row),
    onFailed: onRefused,
  });
  const summary = getSearchRowSummary(row);

  return (
    <li className="flex items-center gap-3 py-2.5">
      <div className="min-w-0 flex-1">
        <p className="flex flex-wrap items-baseline gap-x-2">
          <b className="truncate font-word text-lg font-semibold">{row.word}</b>
          {row.phonetic && (
            <span className="truncate font-mono text-sm text-muted-foreground">{row.phonetic}</span>
          )}
          {row._tier === "extra" && <Badge>{t("dictionary.extendedDictionary")}</Badge>}
        </p>
        {summary && <p className="truncate text-sm text-muted-foreground">{summary}</p>}
      </div>
      <Button
        size="sm"
        variant={isAdded ? "ghost" : "secondary"}
        disabled={isAdded}
        busy={addition.busy}
        onClick={() => addition.run(row)}
      >
        {isAdded ? <Check aria-hidden /> : <Plus aria-hidden />}
        {t(isAdded ? "wordbook.addWordDialog.addedButton" : "wordbook.addWordDialog.addButton")}
      </Button>
    </li>
  );
}
