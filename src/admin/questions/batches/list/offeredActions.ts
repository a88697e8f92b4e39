import type { QuestionBatch } from "../../api/questionBatches";
import { hasPendingRows, isLeaving } from "../../model/batchStatus";
import type { ImportOperation } from "../page/importControl";
import type { PromptAction } from "../prompt/usePromptActions";

export type RowAction = PromptAction | ImportOperation;

const WAITING_STATUSES = [
  "queued",
  "paused",
  "import_interrupted",
  "partial_failed",
  "import_failed",
  "failed",
];
const WAITING_IMPORTS = ["queued", "paused", "failed"];

/** What can be done with a batch in its present state. */
export function offeredActions(
  batch: QuestionBatch,
  importingId: string | undefined,
): readonly RowAction[] {
  const { status, import_status } = batch;
  if (batch.is_archived) return ["unarchiveBatch", "view"];
  if (isLeaving(batch)) return ["view", "archiveNow", "cancelAutoArchive"];
  if (batch.batch_id === importingId) return ["pauseImport", "view"];
  if (status === "not_generated") return ["generate", "view", "archiveBatch"];
  // Lines can be in the queue of a batch that was never told so, when that write got lost.
  const isUntold = import_status === "generated" && !batch.remaining_count;
  if (status === "generated" || isUntold) {
    return ["copy", "view", "archiveBatch"];
  }
  const isWaiting =
    WAITING_STATUSES.includes(status ?? "") || WAITING_IMPORTS.includes(import_status ?? "");
  return isWaiting && !hasPendingRows(batch)
    ? ["startImport", "view", "archiveBatch"]
    : ["view", "archiveBatch"];
}
