import { useQuery } from "@tanstack/react-query";
import { Search, SearchX } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { EmptyState } from "@/ui/EmptyState";
import { withData } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import { SearchInput } from "@/ui/SearchInput";
import { PageSpinner } from "@/ui/Spinner";
import { getSearchResultKey, type DictionarySearchRow } from "@/words/api/dictionarySearch";
import { dailyAddWordsUsageQuery } from "@/words/api/wordbooks";
import { useMatches } from "@/words/dictionary/useMatches";
import { dailyUsageText } from "@/words/wordbook-picker/quotaTexts";
import { AddWordRow } from "./AddWordRow";

const ADD_WORD_SEARCH_LIMIT = 20;

interface AddWordSearchProps {
  vocabularyId: string;
  onRefused: (error: unknown) => boolean;
}

/** Lives as long as the dialog is open: the next opening starts anew. */
export function AddWordSearch({ vocabularyId, onRefused }: AddWordSearchProps) {
  const { t } = useI18n();
  const [query, setQuery] = useState("");
  const [addedKeys, setAddedKeys] = useState<ReadonlySet<string>>(new Set());

  const markAdded = (row: DictionarySearchRow) =>
    setAddedKeys((keys) => new Set(keys).add(getSearchResultKey(row)));

  return (
    <>
      <div className="sticky top-0 z-10 -mx-1 bg-popover px-1 pb-3">
        <DailyUsageLine />
        <SearchInput
          // oxlint-disable-next-line jsx-a11y/no-autofocus -- the dialog is there to type into
          autoFocus
          value={query}
          onSearch={setQuery}
          placeholder={t("wordbook.addWordDialog.searchPlaceholder")}
        />
      </div>
      {query ? (
        <Matches query={query}>
          {(row) => (
            <AddWordRow
              key={getSearchResultKey(row)}
              row={row}
              vocabularyId={vocabularyId}
              isAdded={addedKeys.has(getSearchResultKey(row))}
              onAdded={markAdded}
              onRefused={onRefused}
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
  const text = usage.data && dailyUsageText(usage.data, texts);
  return text && <p className="mb-3 text-sm text-muted-foreground">{text}</p>;
}

interface MatchesProps {
  query: string;
  children: (row: DictionarySearchRow) => React.ReactNode;
}

function Matches({ query, children }: MatchesProps) {
  const { t } = useI18n();
  const search = useMatches(query, ADD_WORD_SEARCH_LIMIT);

  return (
    <Loaded
      query={withData(search, search.data?.results.slice(0, ADD_WORD_SEARCH_LIMIT))}
      waiting={<PageSpinner className="min-h-0 py-14" />}
      failed={t("dictionary.searchError")}
      empty={<EmptyState icon={<SearchX />} title={t("dictionary.noResults")} />}
    >
      {(rows) => (
        <ul className="divide-y divide-border" aria-busy={search.isPlaceholderData}>
          {rows.map(children)}
        </ul>
      )}
    </Loaded>
  );
}
