import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useMemo, useRef, useSyncExternalStore } from "react";
import { CACHE_STALE_TIMES } from "@/api/queryKeys";
import { buildFallbackWordSenses } from "../api/provisionalSenses";
import type { WordSense, WordV2 } from "../api/records";
import {
  isGeneratingSenses,
  queueWordSenseGeneration,
  subscribeToSenseGeneration,
} from "../api/senseGeneration";
import { wordSensesQuery } from "../api/wordSenseService";

/** When each word was last queued: a generation that yields nothing must not run on every visit. */
const queuedAt = new Map<string, number>();

export interface WordSensesState {
  /** The stored senses, or provisional ones as long as there are none. */
  senses: WordSense[];
  isProvisional: boolean;
  /** The first read is on its way: stored senses may be there in a moment. */
  isLoading: boolean;
  /** Real senses are being made and will take the place of the provisional ones. */
  isGenerating: boolean;
  /** The stored senses could not be read. */
  isError: boolean;
  isFetching: boolean;
  refetch: () => void;
}

/**
 * The senses of a word for a learner's screen. A word without any is queued for generation, and the
 * result shows by itself. A word that came with its `word_senses` is not asked for again.
 */
export function useWordSenses(
  word: WordV2 | null | undefined,
  buildProvisional: (word: WordV2) => WordSense[] = buildFallbackWordSenses,
): WordSensesState {
  const queryClient = useQueryClient();
  const wordId = word?.id ?? "";
  const embedded = Array.isArray(word?.word_senses) ? word.word_senses : null;
  const isEmbedded = embedded !== null;
  const options = wordSensesQuery(wordId);
  const query = useQuery({ ...options, enabled: Boolean(wordId) && !embedded });

  // Behind an embedded list that is empty, the cache may have got generated senses meanwhile.
  const stored = embedded?.length ? embedded : query.data;
  const isProvisional = !stored?.length;
  const provisional = useMemo(
    () => (word && isProvisional ? buildProvisional(word) : []),
    [word, isProvisional, buildProvisional],
  );

  const isMissing =
    isProvisional && (embedded ? true : query.isSuccess && query.fetchStatus === "idle");
  // Each word once, or a refetch would start a failing generation again and again.
  const queued = useRef(new Set<string>());
  useEffect(() => {
    if (!isMissing || !wordId || queued.current.has(wordId)) return;
    queued.current.add(wordId);
    const isRecent = Date.now() - (queuedAt.get(wordId) ?? 0) < CACHE_STALE_TIMES.wordSenses;
    if (isRecent && !isEmbedded) return;
    queuedAt.set(wordId, Date.now());
    queueWordSenseGeneration([{ id: wordId }], queryClient);
  }, [isMissing, isEmbedded, wordId, queryClient]);

  const isGenerating = useSyncExternalStore(subscribeToSenseGeneration, () =>
    isGeneratingSenses(wordId),
  );

  return {
    senses: stored?.length ? stored : provisional,
    isProvisional,
    isLoading: Boolean(wordId) && !embedded && query.isPending,
    isGenerating,
    isError: query.isLoadingError,
    isFetching: query.isFetching,
    refetch: () => void query.refetch(),
  };
}
