import { useQuery } from "@tanstack/react-query";
import { Search, SearchX } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dailyAddWordsUsageQuery, dailyUsageText } from "@/study/api/wordbooks";
import { EmptyState } from "@/ui/EmptyState";
import { Input } from "@/ui/Input";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Spinner } from "@/ui/Spinner";
import { useDebouncedText } from "@/ui/useDebouncedText";
import { getSearchResultKey, type DictionarySearchRow } from "@/words/api/dictionarySearch";
import { useMatches } from "@/words/dictionary/useMatches";
import { AddWordRow } from "./AddWordRow";

const ADD_WORD_SEARCH_LIMIT = 20;

interface AddWordSearchProps {
  vocabularyId: string;
  onFailed: (error: unknown) => void;
}

/** Lives as long as the dialog is open: the next opening starts anew. */
export function AddWordSearch({ vocabularyId, onFailed }: AddWordSearchProps) {
  const { t } = useI18n();
  const [text, setText] = useState("");
  const [addedKeys, setAddedKeys] = useState<ReadonlySet<string>>(new Set());
  const query = useDebouncedText(text);
  const placeholder = t("wordbook.addWordDialog.searchPlaceholder");

  const markAdded = (row: DictionarySearchRow) =>
    setAddedKeys((keys) => new Set(keys).add(getSearchResultKey(row)));

  return (
    <>
      <div className="sticky top-0 z-10 -mx-1 bg-popover px-1 pb-3">
        <DailyUsageLine />
        <Input
          // oxlint-disable-next-line jsx-a11y/no-autofocus -- the dialog is there to type into
          autoFocus
          type="search"
          icon={<Search />}
          value={text}
          onChange={(event) => setText(event.target.value)}
          placeholder={placeholder}
          aria-label={placeholder}
          autoComplete="off"
          autoCapitalize="none"
          spellCheck={false}
        />
      </div>
      {query && text.trim() ? (
        <Matches query={query}>
          {(row) => (
            <AddWordRow
              key={getSearchResultKey(row)}
              row={row}
              vocabularyId={vocabularyId}
              isAdded={addedKeys.has(getSearchResultKey(row))}
              onAdded={markAdded}
              onFailed={onFailed}
            />
          )}
        </Matches>
      ) : (
        <EmptyState icon={<Search />} title={t("wordbook.addWordDialog.emptyState")} />
      )}
    </>
  );
}

function DailyUsageLine() {
  const texts = useI18n();
  const email = useAuth().user?.email ?? "";
  const usage = useQuery({ ...dailyAddWordsUsageQuery(email), enabled: email !== "" });
  if (!usage.data) return null;
  return <p className="mb-3 text-sm text-muted-foreground">{dailyUsageText(usage.data, texts)}</p>;
}

interface MatchesProps {
  query: string;
  children: (row: DictionarySearchRow) => React.ReactNode;
}

function Matches({ query, children }: MatchesProps) {
  const { t } = useI18n();
  const search = useMatches(query);

  if (search.isLoadingError) {
    return (
      <LoadErrorNotice onRetry={() => void search.refetch()}>
        {t("dictionary.searchError")}
      </LoadErrorNotice>
    );
  }
  if (!search.data) {
    return (
      <output className="flex justify-center py-14">
        <Spinner className="size-7 text-primary" />
        <span className="sr-only">{t("common.loading")}</span>
      </output>
    );
  }
  const rows = search.data.results.slice(0, ADD_WORD_SEARCH_LIMIT);
  if (rows.length === 0) {
    return <EmptyState icon={<SearchX />} title={t("dictionary.noResults")} />;
  }
  return (
    <ul className="divide-y divide-border" aria-busy={search.isPlaceholderData}>
      {rows.map(children)}
    </ul>
  );
}
