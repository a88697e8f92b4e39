import type { QuestionImportQueue } from "../api/questionBatches";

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
    const willBeRetried = status === "failed" && (retry_count ?? 0) < QUEUE_RETRY_LIMIT;
    const count = willBeRetried
      ? "pending"
      : Object.hasOwn(COUNTED_AS, status)
        ? COUNTED_AS[status]
        : undefined;
    if (count) tally[count] += 1;
  }
  return tally;
}
