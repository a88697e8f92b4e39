import { keepPreviousData, useQuery, useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { queryKeys } from "@/api/queryKeys";
import { VOCABULARY_PAGE_SIZE, vocabularyWordRowsQuery } from "@/study/api/vocabularies";
import { type Load, withData } from "@/ui/load";
import { useListAddress } from "@/ui/useListAddress";
import type { WordV2 } from "@/words/api/records";
import { wordsQuery } from "@/words/api/wordService";

export interface VocabularyWordPage {
  /** Those of the page that match the search text. */
  words: Load<readonly WordV2[]>;
  search: string;
  setSearch: (text: string) => void;
  /** Counted from 0. */
  page: number;
  setPage: (page: number) => void;
  hasNextPage: boolean;
  /** Puts a word into the cache, so that its page opens without a request. */
  keepForDetails: (word: WordV2) => void;
}

/**
 * The words of a vocabulary or wordbook, a page at a time. The page number stands in the address
 * (`?page=2`), so that coming back from a word finds the same page.
 */
export function useVocabularyWordPage(vocabularyId: string | null | undefined): VocabularyWordPage {
  const queryClient = useQueryClient();
  const { page, setPage } = useListAddress({});
  const [search, setSearch] = useState("");

  const rows = useQuery({
    ...vocabularyWordRowsQuery(vocabularyId ?? "", page),
    enabled: Boolean(vocabularyId),
  });
  // A word may have got into a vocabulary twice.
  const wordIds = [...new Set((rows.data ?? []).flatMap((row) => row.word_id || []))];
  const words = useQuery({
    ...wordsQuery(wordIds),
    enabled: wordIds.length > 0,
    // A word more or less on the page must not take the others away while it loads.
    placeholderData: keepPreviousData,
  });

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
  const wanted = search.toLowerCase();

  return {
    words: withData(
      rows.data ? words : rows,
      ready
        ? (words.data ?? []).filter(({ word }) => (word ?? "").toLowerCase().includes(wanted))
        : undefined,
    ),
    search,
    setSearch,
    page,
    setPage,
    hasNextPage: (rows.data?.length ?? 0) >= VOCABULARY_PAGE_SIZE,
    keepForDetails,
  };
}
