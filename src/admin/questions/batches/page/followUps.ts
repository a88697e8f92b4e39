import type { QuestionBatch } from "../../api/questionBatches";
import { isImporting, isLeaving, timeOf } from "../../model/batchStatus";
import { importOutcome } from "./reconcileBatches";

const AUTO_ARCHIVE_DELAY_MS = 30_000;
const AUTO_ARCHIVE_REASON = "auto_import_completed_delay";

/** What the page writes into a batch on its own account. */
export interface FollowUp {
  batch: QuestionBatch;
  changes: Partial<QuestionBatch>;
}

const after = (now: number, ms = 0) => new Date(now + ms).toISOString();

const outcomeOf = (batch: QuestionBatch) =>
  importOutcome({
    imported: batch.queue_imported_count ?? 0,
    skippedDuplicate: batch.skipped_duplicate_count ?? 0,
    failed: batch.queue_failed_count ?? 0,
  });

/** Imports that have nothing left to do. Without failed rows they leave the list after a while. */
export const completeImports = (batches: readonly QuestionBatch[], now: number): FollowUp[] =>
  batches.flatMap((batch) => {
    const isDone = (batch.queue_total ?? 0) > 0 && batch.remaining_count === 0;
    const status = !batch.is_archived && isDone && outcomeOf(batch);
    if (!status) return [];
    const isWhole = status === "imported";
    const import_status = isWhole ? "imported" : "completed_with_errors";
    if (batch.import_status === import_status) return [];
    // A time that has passed is that of an earlier import.
    const isAhead = timeOf(batch.archive_scheduled_at) > now;
    const changes = {
      import_status,
      status,
      import_finished_at: batch.import_finished_at || after(now),
      import_paused: false,
      rate_limit_waiting: false,
      ...(isWhole && {
        archive_scheduled_at: isAhead
          ? batch.archive_scheduled_at
          : after(now, AUTO_ARCHIVE_DELAY_MS),
        archive_reason: batch.archive_reason || AUTO_ARCHIVE_REASON,
      }),
    };
    return [{ batch, changes }];
  });

export const archiveDue = (batches: readonly QuestionBatch[], now: number): FollowUp[] =>
  batches
    .filter((batch) => isLeaving(batch) && timeOf(batch.archive_scheduled_at) <= now)
    .map((batch) => ({
      batch,
      changes: {
        is_archived: true,
        archived_at: after(now),
        archive_reason: batch.archive_reason || AUTO_ARCHIVE_REASON,
      },
    }));

/** One batch is imported at a time: the one that was, as long as it still is. The others wait. */
export function keepOneImporting(
  batches: readonly QuestionBatch[],
  previousId: string | undefined,
): FollowUp[] {
  const importing = batches.filter(isImporting);
  const kept = importing.find(({ batch_id }) => batch_id === previousId) ?? importing[0];
  return importing
    .filter((batch) => batch !== kept && (batch.remaining_count ?? 0) > 0)
    .map((batch) => ({
      batch,
      changes: {
        import_status: "queued",
        status: "queued",
        rate_limit_waiting: false,
        next_retry_at: null,
      },
    }));
}
