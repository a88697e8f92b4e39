/*
 * Narrows the list to waiting batches with rows left and no recorded failure, sorts that copy and
 * takes its first entry, or undefined when none qualifies.
 */
import type { QuestionBatch } from "../../api/questionBatches";
import { isImporting, timeOf } from "../../model/batchStatus";

const HAS_FAILED = ["import_failed", "generation_failed", "partial_failed"];

const canBeNext = (batch: QuestionBatch) =>
  !batch.is_archived &&
  !isImporting(batch) &&
  (["queued", "paused"].includes(batch.import_status ?? "") || batch.status === "queued") &&
  (batch.queue_total ?? 0) > 0 &&
  (batch.remaining_count ?? 0) > 0 &&
  !HAS_FAILED.includes(batch.status ?? "");

/**
 * A batch without a plan sorts ahead of those with one; inside a plan the index decides, then the
 * creation time.
 */
const compare = (a: QuestionBatch, b: QuestionBatch) =>
  (a.batch_plan_id ?? "").localeCompare(b.batch_plan_id ?? "") ||
  (a.batch_plan_batch_index ?? 0) - (b.batch_plan_batch_index ?? 0) ||
  timeOf(a.created_at) - timeOf(b.created_at) ||
  0;

/** What will probably be imported next; the worker decides by itself. */
export const pickNextBatch = (batches: readonly QuestionBatch[]): QuestionBatch | undefined =>
  batches.filter(canBeNext).sort(compare)[0];
