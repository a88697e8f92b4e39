import {
  bulkCreateQuestionImportQueue,
  getQuestionBatchByBatchId,
  listActiveQuestionsForBatch,
  listQuestionBatchItems,
  listQuestionImportQueue,
  updateBatch,
  type QuestionBatch,
  type QuestionImportQueue,
} from "../../api/questionBatches";
import { parseAnswerText, type AnswerError, type AnswerStatus } from "../../model/answerText";
import { normalizeItemCode } from "../../model/batchItems";
import { tallyQueueRows, type QueueTally } from "../../model/queueTally";
import { buildQueueRows } from "./queueRows";

export interface ParseSummary {
  batchId: string;
  total: number;
  queued: number;
  invalid: number;
  duplicate: number;
  formatErrors: number;
  unknownCodes: number;
  fewDistractors: number;
  status: string;
  errors: readonly AnswerError[];
}

export const emptySummary = (batchId: string): ParseSummary => ({
  batchId,
  total: 0,
  queued: 0,
  invalid: 0,
  duplicate: 0,
  formatErrors: 0,
  unknownCodes: 0,
  fewDistractors: 0,
  status: "",
  errors: [],
});

/** The batch that an answer says it belongs to. */
export const answeredBatchId = (text: string): string =>
  text
    .split("\n")
    .find((line) => line.replace("\r", "") !== "")
    ?.split("|")[1]
    ?.trim() ?? "";

/** Rows that were refused leave their code free for a better line. */
const FREE_STATUSES = ["invalid", "duplicate", "skipped", "skipped_duplicate"];

const codeOf = (row: Pick<QuestionImportQueue, "batch_item_code" | "code">) =>
  normalizeItemCode(row.batch_item_code || row.code || "");

/** What a batch says of its queue after a paste. */
export function queueCounters(tally: QueueTally): Partial<QuestionBatch> {
  const { total, pending, imported, failed, invalid, duplicate, skippedDuplicate } = tally;
  const importing = tally.importing + tally.importingRetry;
  const usable = Math.max(1, total - invalid - duplicate);
  return {
    generated_count: total,
    queue_total: total,
    queued_count: pending,
    queue_pending_count: pending,
    queue_importing_count: importing,
    queue_imported_count: imported,
    imported_count: imported,
    queue_failed_count: failed,
    failed_count: failed,
    queue_invalid_count: invalid,
    queue_duplicate_count: duplicate,
    duplicate_count: duplicate,
    skipped_duplicate_count: skippedDuplicate,
    remaining_count: pending + importing,
    import_progress_percent:
      total === 0 ? 0 : Math.round((100 * (imported + skippedDuplicate)) / usable),
  };
}

/** Judges an answer line by line and hands all lines to the import queue, the refused ones as a record. */
export async function enqueueAnswer(text: string): Promise<ParseSummary> {
  const batchId = answeredBatchId(text);
  const batch = batchId ? await getQuestionBatchByBatchId(batchId) : undefined;
  if (!batch) throw new Error("batch_id 不存在");
  const [items, earlier, questions] = await Promise.all([
    listQuestionBatchItems(batch),
    listQuestionImportQueue(batchId),
    listActiveQuestionsForBatch(batchId),
  ]);
  const takenCodes = [
    ...earlier.filter(({ status }) => !FREE_STATUSES.includes(status)),
    ...questions,
  ].map(codeOf);

  const { rows, errors } = parseAnswerText(text, batch.handler_key, items, takenCodes);
  const now = new Date();
  const added = buildQueueRows(batch, rows, now);
  await bulkCreateQuestionImportQueue(added);

  const { pending: queued, invalid, duplicate } = tallyQueueRows(added);
  await updateBatch(batch, {
    ...queueCounters(tallyQueueRows([...earlier, ...added])),
    status: queued > 0 ? "queued" : batch.status || "generated",
    import_status: queued > 0 ? "queued" : batch.import_status || "generated",
    last_operation_at: now.toISOString(),
  });
  const countOf = (wanted: AnswerStatus) => rows.filter(({ status }) => status === wanted).length;
  return {
    batchId,
    total: rows.length,
    queued,
    invalid,
    duplicate,
    formatErrors: countOf("format_error"),
    unknownCodes: countOf("missing_code"),
    fewDistractors: countOf("too_few_distractors"),
    status: queued > 0 ? "已入队" : "解析完成，无新增有效记录",
    errors,
  };
}
