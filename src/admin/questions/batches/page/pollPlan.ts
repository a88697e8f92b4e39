import type { QuestionBatch } from "../../api/questionBatches";
import { hasPendingRows, isLeaving, isRateLimited, timeOf } from "../../model/batchStatus";

const POLL_MS = 10_000;
const RATE_LIMITED_POLL_MS = 30_000;

/**
 * When the list is read again, counted from the last time; never while nothing is going on. A limit
 * that is lifted and an archive that falls due are not waited past.
 */
export function nextPollAt(
  batches: readonly QuestionBatch[],
  polledAt: number,
  /** Something could not be written, and is tried again. */
  hasUnwritten: boolean,
): number | undefined {
  const scheduled = batches.filter(isLeaving);
  const pending = batches.filter(hasPendingRows);
  if (!hasUnwritten && scheduled.length === 0 && pending.length === 0) return undefined;
  const isLimited = pending.some((batch) => isRateLimited(batch, polledAt));
  const moments = [
    ...scheduled.map(({ archive_scheduled_at }) => timeOf(archive_scheduled_at)),
    ...pending.map(({ next_retry_at }) => timeOf(next_retry_at)),
  ];
  return Math.min(
    polledAt + (isLimited ? RATE_LIMITED_POLL_MS : POLL_MS),
    ...moments.filter((moment) => moment > polledAt),
  );
}

/** The worker has work, and no limit that it would run into again. */
export function canWakeWorker(batches: readonly QuestionBatch[], now: number): boolean {
  const pending = batches.filter(hasPendingRows);
  const isLifted = ({ next_retry_at }: QuestionBatch) => timeOf(next_retry_at) <= now;
  return (
    pending.length > 0 && pending.every((batch) => !isRateLimited(batch, now) || isLifted(batch))
  );
}
