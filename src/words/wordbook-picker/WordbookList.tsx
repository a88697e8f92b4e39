import type { UseQueryResult } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import type { WritableWordbooks } from "@/study/api/wordbooks";
import { Checkbox } from "@/ui/Checkbox";
import { Spinner } from "@/ui/Spinner";
import { RetryLine } from "./RetryLine";

interface WordbookListProps {
  query: UseQueryResult<WritableWordbooks>;
  tickedIds: readonly string[];
  onChange: (tickedIds: readonly string[]) => void;
}

export function WordbookList(props: WordbookListProps) {
  const { t } = useI18n();
  return (
    <fieldset className="min-w-0">
      <legend className="mb-1.5 text-sm font-medium">
        {t("library.addToWordbook.orAddToExisting")}
      </legend>
      <ListContent {...props} />
    </fieldset>
  );
}

function ListContent({ query, tickedIds, onChange }: WordbookListProps) {
  const { t, tn } = useI18n();
  if (query.isError && !query.data) {
    return (
      <RetryLine
        text={t("library.addToWordbook.loadFailed")}
        busy={query.isFetching}
        onRetry={() => void query.refetch()}
      />
    );
  }
  if (!query.data) {
    return (
      <p className="flex items-center gap-2 py-3 text-sm text-muted-foreground">
        <Spinner />
        {t("library.addToWordbook.loading")}
      </p>
    );
  }
  if (query.data.wordbooks.length === 0) {
    return (
      <p className="py-3 text-sm text-muted-foreground">
        {t("library.addToWordbook.noCustomWordbooks")}
      </p>
    );
  }
  return (
    <ul className="max-h-64 divide-y divide-border overflow-y-auto overscroll-contain rounded-xl border border-border">
      {query.data.wordbooks.map((wordbook) => (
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
  );
}
