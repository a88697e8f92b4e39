/*
 * Derives a batch's counters, progress and stage from a tally of its queue rows, or from its own
 * stored counters when no tally is given. Each batch is copied with the derived fields laid over
 * it, so the input stays unchanged and nothing is written to the backend here. The current time is
 * a parameter, and the rate limit and heartbeat checks share it.
 */
import type { QuestionBatch } from "../../api/questionBatches";
import { isRateLimited, timeOf } from "../../model/batchStatus";
import { queueCounters, type QueueTally } from "../../model/queueTally";

/**
 * The limit is inclusive: a heartbeat exactly this old still counts as alive.
 */
const IMPORT_HEARTBEAT_STALE_MS = 60_000;

/** The batch's own counters, for want of rows. */
const storedQueueTally = (batch: QuestionBatch): QueueTally => ({
  total: batch.queue_total ?? batch.generated_count ?? 0,
  pending: batch.queue_pending_count ?? batch.queued_count ?? 0,
  importing: batch.queue_importing_count ?? 0,
  importingRetry: 0,
  imported: batch.queue_imported_count ?? batch.imported_count ?? 0,
  failed: batch.queue_failed_count ?? batch.failed_count ?? 0,
  invalid: batch.queue_invalid_count ?? 0,
  duplicate: batch.queue_duplicate_count ?? batch.duplicate_count ?? 0,
  skippedDuplicate: batch.skipped_duplicate_count ?? 0,
});

type Counts = Pick<QueueTally, "imported" | "skippedDuplicate" | "failed">;

/** How an import that has nothing left to do has ended; nothing when no row ever reached the worker. */
export function importOutcome({ imported, skippedDuplicate, failed }: Counts) {
  // Skipped duplicates count as stored, so one of them beside a failure gives partial_failed, not
  // import_failed.
  const stored = imported + skippedDuplicate;
  if (failed > 0) return stored > 0 ? "partial_failed" : "import_failed";
  return stored > 0 ? "imported" : undefined;
}

/**
 * The first match wins, so the order matters: archived and paused come before a finished tally,
 * and that before signs of a running import.
 */
function deriveBatchStatus(
  batch: QuestionBatch,
  tally: QueueTally,
  remaining: number,
  now: number,
): string {
  if (batch.is_archived) return batch.status || "imported";
  if (batch.import_paused) return "import_interrupted";
  // An empty batch also has nothing remaining, hence the check of total. If all rows were refused
  // there is no outcome, and the later checks decide.
  const outcome = tally.total > 0 && remaining === 0 && importOutcome(tally);
  if (outcome) return outcome;
  // Must precede the heartbeat check: a batch waiting out a limit may have no heartbeat and would
  // be called interrupted.
  if (isRateLimited(batch, now)) return "importing";
  if (batch.import_status === "importing") {
    const isAlive = now - timeOf(batch.import_heartbeat_at) <= IMPORT_HEARTBEAT_STALE_MS;
    return isAlive ? "importing" : "import_interrupted";
  }
  if (tally.pending > 0) return "queued";
  return batch.status || (remaining > 0 ? "queued" : "not_generated");
}

/** The batches with counters and stage as their queue rows tell them. */
export const reconcileBatches = (
  batches: readonly QuestionBatch[],
  tallies: ReadonlyMap<string, QueueTally>,
  now: number,
): QuestionBatch[] =>
  batches.map((batch) => {
    const tally = tallies.get(batch.batch_id) ?? storedQueueTally(batch);
    const { total, imported, failed, invalid, duplicate, skippedDuplicate } = tally;
    // Failed and refused rows are done too: 4 imported and 1 failed of 5 give 100 percent and 0
    // remaining.
    const done = imported + duplicate + skippedDuplicate + invalid + failed;
    // Stored counters may disagree; a total of 2 with 3 done gives 0, not -1.
    const remaining = Math.max(0, total - done);
    return {
      ...batch,
      status: deriveBatchStatus(batch, tally, remaining, now),
      ...queueCounters(tally),
      remaining_count: remaining,
      progress_percent: total > 0 ? Math.round((done / total) * 100) : 0,
    };
  });
