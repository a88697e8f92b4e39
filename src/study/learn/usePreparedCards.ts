import { useQueryClient } from "@tanstack/react-query";
import { useEffect } from "react";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { queueWordSenseGeneration } from "@/words/api/senseGeneration";
import { prefetchWordAudio } from "@/words/audio/audioService";
import { cardKey } from "./learnQueue";

/**
 * Has the missing meanings of the next words made while the learner reads the present one. Each
 * generation costs an AI call, so `prepared` remembers the words that had theirs.
 */
export function usePreparedCards(upcoming: readonly LearnQueueCard[], prepared: Set<string>): void {
  const queryClient = useQueryClient();

  useEffect(() => {
    const fresh = upcoming.filter(
      (card) => !card.word_senses?.length && !prepared.has(cardKey(card)),
    );
    if (fresh.length === 0) return;
    for (const card of fresh) prepared.add(cardKey(card));
    queueWordSenseGeneration(fresh, queryClient);
    void prefetchWordAudio(fresh);
  }, [upcoming, prepared, queryClient]);
}
