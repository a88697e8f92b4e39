import { Check, Plus } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { getSearchRowSummary, type DictionarySearchRow } from "@/words/api/dictionarySearch";
import { useWordAddition } from "./useWordAddition";

interface AddWordRowProps {
  row: DictionarySearchRow;
  vocabularyId: string;
  isAdded: boolean;
  onAdded: (row: DictionarySearchRow) => void;
  onFailed: (error: unknown) => void;
}

export function AddWordRow({ row, vocabularyId, isAdded, onAdded, onFailed }: AddWordRowProps) {
  const { t } = useI18n();
  const addition = useWordAddition(vocabularyId, { onAdded, onFailed });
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
        busy={addition.isPending}
        onClick={() => addition.mutate(row)}
      >
        {isAdded ? <Check aria-hidden /> : <Plus aria-hidden />}
        {t(isAdded ? "wordbook.addWordDialog.addedButton" : "wordbook.addWordDialog.addButton")}
      </Button>
    </li>
  );
}
