import type { UseQueryResult } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { Checkbox } from "@/ui/Checkbox";
import { withData } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import { Spinner } from "@/ui/Spinner";
import type { WritableWordbooks } from "../api/wordbooks";
import { RetryLine } from "./RetryLine";

interface WordbookListProps {
  query: UseQueryResult<WritableWordbooks>;
  tickedIds: readonly string[];
  onChange: (tickedIds: readonly string[]) => void;
  disabled: boolean;
}

export function WordbookList({ query, tickedIds, onChange, disabled }: WordbookListProps) {
  const { t, tn } = useI18n();
  return (
    <fieldset className="min-w-0" disabled={disabled}>
      <legend className="mb-1.5 text-sm font-medium">
        {t("library.addToWordbook.orAddToExisting")}
      </legend>
      <Loaded
        query={withData(query, query.data?.wordbooks)}
        waiting={
          <p className="flex items-center gap-2 py-3 text-sm text-muted-foreground">
            <Spinner />
            {t("library.addToWordbook.loading")}
          </p>
        }
        failed={() => <RetryLine query={query} text={t("library.addToWordbook.loadFailed")} />}
        empty={
          <p className="py-3 text-sm text-muted-foreground">
            {t("library.addToWordbook.noCustomWordbooks")}
          </p>
        }
      >
        {(rows) => (
          <ul className="max-h-64 divide-y divide-border overflow-y-auto overscroll-contain rounded-xl border border-border">
            {rows.map((wordbook) => (
              <li key={wordbook.id}>
                <Checkbox
                  className="px-3.5"
                  checked={tickedIds.includes(wordbook.id)}
                  onCheckedChange={(ticked) =>
                    onChange(
                      ticked
                        ? [...tickedIds, wordbook.id]
                        : tickedIds.filter((tickedId) => tickedId !== wordbook.id),
                    )
                  }
                  label={
                    <>
                      {wordbook.is_default_personal
                        ? t("library.addToWordbook.myWordbookDefaultName")
                        : wordbook.name}{" "}
                      <span className="text-sm text-muted-foreground">
                        {tn("library.addToWordbook.wordCount", wordbook.word_count ?? 0)}
                      </span>
                    </>
                  }
                />
              </li>
            ))}
          </ul>
        )}
      </Loaded>
    </fieldset>
  );
}
