import type { ReviewRating } from "@/study/api/reviewSchedule";
import type { ReviewSaveEntry } from "./reviewItem";

/** What the accepted saves of one round add up to. */
export interface RoundTally {
  ratings: Readonly<Record<ReviewRating, number>>;
  missedSenses: number;
}

export interface SaveQueue {
  /** In the order of rating; the first one is on its way. */
  pending: readonly ReviewSaveEntry[];
  failed: readonly ReviewSaveEntry[];
  tallies: Readonly<Record<string, RoundTally>>;
}

export const EMPTY_TALLY: RoundTally = { ratings: { 1: 0, 2: 0, 3: 0, 4: 0 }, missedSenses: 0 };
export const EMPTY_SAVE_QUEUE: SaveQueue = { pending: [], failed: [], tallies: {} };

const without = (entries: readonly ReviewSaveEntry[], saveId: string) =>
  entries.filter((entry) => entry.saveId !== saveId);

export const isPending = ({ pending }: SaveQueue, saveId: string) =>
  pending.some((entry) => entry.saveId === saveId);

export const isUnsaved = ({ pending, failed }: SaveQueue) => pending.length + failed.length > 0;

/** Also a retry. A word that is already pending is not sent twice, but its newest rating is kept. */
export function beginSave(queue: SaveQueue, entry: ReviewSaveEntry): SaveQueue {
  const pending = isPending(queue, entry.saveId)
    ? queue.pending.map((old) => (old.saveId === entry.saveId ? entry : old))
    : [...queue.pending, entry];
  return { ...queue, pending, failed: without(queue.failed, entry.saveId) };
}

/** A failed save is listed with the newest rating of its word. */
export function endSave(queue: SaveQueue, saveId: string, saved: boolean): SaveQueue {
  const entry = queue.pending.find((pending) => pending.saveId === saveId);
  return {
    ...queue,
    pending: without(queue.pending, saveId),
    failed: saved || !entry ? queue.failed : [...queue.failed, entry],
  };
}

function updateTally(
  queue: SaveQueue,
  runId: string,
  update: (tally: RoundTally) => RoundTally,
): SaveQueue {
  const tally = queue.tallies[runId] ?? EMPTY_TALLY;
  return { ...queue, tallies: { ...queue.tallies, [runId]: update(tally) } };
}

export const countRating = (queue: SaveQueue, { reviewRunId, finalRating }: ReviewSaveEntry) =>
  updateTally(queue, reviewRunId, ({ ratings, ...tally }) => ({
    ...tally,
    ratings: { ...ratings, [finalRating]: ratings[finalRating] + 1 },
  }));

export const countMissedSenses = (queue: SaveQueue, { reviewRunId, missed }: ReviewSaveEntry) =>
  updateTally(queue, reviewRunId, (tally) => ({
    ...tally,
    missedSenses: tally.missedSenses + missed.ids.length,
  }));

export function summarizeRound({ ratings }: RoundTally) {
  const total = ratings[1] + ratings[2] + ratings[3] + ratings[4];
  const known = ratings[3] + ratings[4];
  return { total, masteryPercent: total === 0 ? 0 : Math.round((known / total) * 100) };
}
