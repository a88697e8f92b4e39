import { REVIEW_QUEUE_CONFIG } from "@/study/api/reviewSchedule";
import type { ReviewItem } from "./reviewItem";

/** The ratings that show the word once more before they count. */
export type SheetRating = 1 | 2 | 3;

export interface ReviewRound {
  runId: string;
  /** Everything the round has loaded, rated or not. */
  items: readonly ReviewItem[];
  /** One past the last item while more words are on their way. */
  index: number;
  complete: boolean;
  /** The word whose sheet is open, and the rating that counts once it was looked at. */
  sheet: { item: ReviewItem; rating: SheetRating } | null;
  /** A refill is asked for once each time the words ahead become few. */
  refillArmed: boolean;
}

export const startRound = (runId: string): ReviewRound => ({
  runId,
  items: [],
  index: 0,
  complete: false,
  sheet: null,
  refillArmed: true,
});

export const currentItem = ({ items, index, complete }: ReviewRound): ReviewItem | undefined =>
  complete ? undefined : items[index];

export function appendItems(round: ReviewRound, items: readonly ReviewItem[]): ReviewRound {
  const known = new Set(round.items.map((item) => item.word_ref));
  const added = items.filter((item) => !known.has(item.word_ref));
  return added.length === 0 ? round : { ...round, items: [...round.items, ...added] };
}

/** Takes words out that are still ahead, the current one included. */
export const dropAhead = (
  round: ReviewRound,
  isDone: (wordRef: string) => boolean,
): ReviewRound => ({
  ...round,
  items: round.items.filter((item, place) => place < round.index || !isDone(item.word_ref)),
});

/** Takes out what comes after the current word. */
export const dropRest = (round: ReviewRound): ReviewRound => ({
  ...round,
  items: round.items.slice(0, round.index + 1),
});

/** Steps to the next word, and tells whether the words ahead are so few that more must be fetched. */
export function advance(
  round: ReviewRound,
  isRefilling: boolean,
): { round: ReviewRound; refill: boolean } {
  const index = round.index + 1;
  const few = round.items.length - index <= REVIEW_QUEUE_CONFIG.lowWatermark;
  const refill = few && round.refillArmed && !isRefilling;
  const refillArmed = few ? round.refillArmed && !refill : true;
  return { round: { ...round, index, sheet: null, refillArmed }, refill };
}

/** Every loaded word is rated, and the round has not ended yet. */
export const isExhausted = ({ items, index, complete }: ReviewRound) =>
  !complete && items.length > 0 && index >= items.length;
