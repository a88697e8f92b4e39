import { keepPreviousData, useQuery, useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { useSearchParams } from "react-router";
import { queryKeys } from "@/api/queryKeys";
import { VOCABULARY_PAGE_SIZE, vocabularyWordRowsQuery } from "@/study/api/vocabularies";
import type { WordV2 } from "@/words/api/records";
import { wordsQuery } from "@/words/api/wordService";

export interface VocabularyWordPage {
  /** "error" only without any words to show: a failed background refetch changes nothing. */
  status: "loading" | "error" | "ready";
  /** Those of the page that match the search text. */
  words: readonly WordV2[];
  retry: () => void;
  search: string;
  setSearch: (text: string) => void;
  /** Counted from 0. */
  page: number;
  setPage: (page: number) => void;
  hasNextPage: boolean;
  /** Puts a word into the cache, so that its page opens without a request. */
  keepForDetails: (word: WordV2) => void;
}

const PAGE_PARAM = "page";

/**
 * The words of a vocabulary or wordbook, a page at a time. The page number stands in the address
 * (`?page=2`), so that coming back from a word finds the same page. `wordCount` is the list's own
 * count: it tells that a full page is also the last one.
 */
export function useVocabularyWordPage(
  vocabularyId: string | null | undefined,
  wordCount?: number | null,
): VocabularyWordPage {
  const queryClient = useQueryClient();
  const [params, setParams] = useSearchParams();
  const [search, setSearch] = useState("");
  const page = Math.max(0, Math.trunc(Number(params.get(PAGE_PARAM)) || 1) - 1);

  const rows = useQuery({
    ...vocabularyWordRowsQuery(vocabularyId ?? "", page),
    enabled: Boolean(vocabularyId),
  });
  const wordIds = (rows.data ?? []).flatMap((row) => row.word_id || []);
  const words = useQuery({
    ...wordsQuery(wordIds),
    enabled: wordIds.length > 0,
    // A word more or less on the page must not take the others away while it loads.
    placeholderData: keepPreviousData,
  });

  const setPage = (target: number) => {
    // The pager stands below the words; the next ones are read from the top.
    window.scrollTo(0, 0);
    setParams(
      (current) => {
        if (target > 0) current.set(PAGE_PARAM, String(target + 1));
        else current.delete(PAGE_PARAM);
        return current;
      },
      { replace: true },
    );
  };

  const keepForDetails = (word: WordV2) => {
    const key = queryKeys.word(word.id);
    const updatedAt = words.dataUpdatedAt;
    if ((queryClient.getQueryState(key)?.dataUpdatedAt ?? 0) < updatedAt) {
      queryClient.setQueryData(key, word, { updatedAt });
    }
  };

  // Of the words kept from another page none belongs here.
  const hasWords = words.data && (words.data.length > 0 || !words.isPlaceholderData);
  const ready = Boolean(rows.data) && (wordIds.length === 0 || Boolean(hasWords));
  const failed = !ready && (rows.isError || words.isError);
  const wanted = search.trim().toLowerCase();
  const endsHere = wordCount === (page + 1) * VOCABULARY_PAGE_SIZE;

  return {
    status: ready ? "ready" : failed ? "error" : "loading",
    words: (words.data ?? []).filter(({ word }) => (word ?? "").toLowerCase().includes(wanted)),
    retry: () => void (rows.data ? words.refetch() : rows.refetch()),
    search,
    setSearch,
    page,
    setPage,
    hasNextPage: (rows.data?.length ?? 0) >= VOCABULARY_PAGE_SIZE && !endsHere,
    keepForDetails,
  };
}
