/*
 * Counts the rows of an import queue by status and restates the counts under a batch's field
 * names. tallyQueueRows goes over the rows once; queueCounters takes its result and joins the two
 * importing counts into one.
 */
import type { QuestionBatch, QuestionImportQueue } from "../api/questionBatches";

/** A failed row is tried again until it has been retried this often. */
const QUEUE_RETRY_LIMIT = 2;

export interface QueueTally {
  total: number;
  pending: number;
  importing: number;
  importingRetry: number;
  imported: number;
  failed: number;
  invalid: number;
  duplicate: number;
  skippedDuplicate: number;
}

const COUNTED_AS: Record<string, Exclude<keyof QueueTally, "total">> = {
  pending: "pending",
  importing: "importing",
  importing_retry: "importingRetry",
  imported: "imported",
  failed: "failed",
  invalid: "invalid",
  duplicate: "duplicate",
  skipped_duplicate: "skippedDuplicate",
};

export function tallyQueueRows(
  rows: readonly Pick<QuestionImportQueue, "status" | "retry_count">[],
): QueueTally {
  const tally: QueueTally = {
    total: rows.length,
    pending: 0,
    importing: 0,
    importingRetry: 0,
    imported: 0,
    failed: 0,
    invalid: 0,
    duplicate: 0,
    skippedDuplicate: 0,
  };
  for (const { status, retry_count } of rows) {
    // With a limit of 2, a failed row whose retry_count is null, 0 or 1 counts as pending, and as
    // failed from 2 on.
    const willBeRetried = status === "failed" && (retry_count ?? 0) < QUEUE_RETRY_LIMIT;
    const count = willBeRetried
      ? "pending"
      : Object.hasOwn(COUNTED_AS, status)
        ? COUNTED_AS[status]
        : undefined;
    // A status that the table does not know adds to no count but is still in total, so the counts
    // can sum to less than total.
    if (count) tally[count] += 1;
  }
  return tally;
}

/** How a batch tells the same. */
export const queueCounters = (tally: QueueTally): Partial<QuestionBatch> => ({
  queue_total: tally.total,
  queued_count: tally.pending,
  queue_pending_count: tally.pending,
  queue_importing_count: tally.importing + tally.importingRetry,
  queue_imported_count: tally.imported,
  queue_failed_count: tally.failed,
  queue_invalid_count: tally.invalid,
  queue_duplicate_count: tally.duplicate,
  skipped_duplicate_count: tally.skippedDuplicate,
});
