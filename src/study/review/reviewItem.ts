import type { DueReviewQueue, ReviewRating } from "@/study/api/reviewSchedule";
import type { WordSense, WordV2 } from "@/words/api/records";

export interface ReviewItem {
  word_ref: string;
  word: WordV2;
}

/** The senses that the learner marked as not mastered. */
export interface MissedSenses {
  /** In the order in which they were marked. */
  ids: readonly string[];
  /** In display order, each with its slot letter. */
  senses: readonly (WordSense & { review_slot_ref: string })[];
  /** The letters in display order, without separator. */
  slotRefs: string;
}

export const NO_MISSED_SENSES: MissedSenses = { ids: [], senses: [], slotRefs: "" };

export interface ReviewSaveEntry {
  /** The word's `word_ref`: a word has one rating under way at most. */
  saveId: string;
  item: ReviewItem;
  finalRating: ReviewRating;
  missed: MissedSenses;
  reviewRunId: string;
  /** Milliseconds since the epoch. */
  ratedAt: number;
}

/** The due words that come with their card, in the order to review them. */
export function readReviewItems(queue: Partial<DueReviewQueue> | undefined): ReviewItem[] {
  const cards = new Map((queue?.cards ?? []).map((card) => [card.ref, card]));
  return (queue?.items ?? []).flatMap(({ word_ref }) => {
    const word = cards.get(word_ref);
    return word ? { word_ref, word } : [];
  });
}
