import { messageFirst } from "@/admin/kit/errorText";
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
import { queueCounters, tallyQueueRows, type QueueTally } from "../../model/queueTally";
import { buildQueueRows } from "./queueRows";

export const failureText = messageFirst("解析失败");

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
  /** Why the queued lines are not imported yet, and what to do about it. */
  holdUp: string;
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
  holdUp: "",
  errors: [],
});

const ARCHIVED_TEXT =
  "该批次已归档，取消归档后才会导入：请在批次列表勾选“显示已归档”，再点击该批次的“取消归档”。";

/** Something failed after the lines were judged: what is known of them is still worth showing. */
export class EnqueueFailure extends Error {
  constructor(
    message: string,
    readonly summary: ParseSummary,
  ) {
    super(message);
  }
}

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
function countersAfter(tally: QueueTally): Partial<QuestionBatch> {
  const { total, pending, imported, failed, invalid, duplicate, skippedDuplicate } = tally;
  const usable = Math.max(1, total - invalid - duplicate);
  return {
    ...queueCounters(tally),
    generated_count: total,
    imported_count: imported,
    failed_count: failed,
    duplicate_count: duplicate,
    remaining_count: pending + tally.importing + tally.importingRetry,
    import_progress_percent:
      total === 0 ? 0 : Math.round((100 * (imported + skippedDuplicate)) / usable),
  };
}

/** Without a new line the stage is not touched: the import worker may have changed it meanwhile. */
function stageAfter(batch: QuestionBatch, queued: number, pending: number): Partial<QuestionBatch> {
  // When the reply to an earlier paste got lost, the worker was never told of its lines.
  const isUntold = pending > 0 && batch.import_status === "generated";
  if (queued > 0 || isUntold) return { status: "queued", import_status: "queued" };
  return {
    ...(!batch.status && { status: "generated" }),
    ...(!batch.import_status && { import_status: "generated" }),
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
  const countOf = (wanted: AnswerStatus) => rows.filter(({ status }) => status === wanted).length;
  const judged: ParseSummary = {
    ...emptySummary(batchId),
    total: rows.length,
    formatErrors: countOf("format_error"),
    unknownCodes: countOf("missing_code"),
    fewDistractors: countOf("too_few_distractors"),
    errors,
  };

  const now = new Date();
  const added = buildQueueRows(batch, rows, now);
  await bulkCreateQuestionImportQueue(added).catch((error: unknown) => {
    throw new EnqueueFailure(failureText(error), judged);
  });

  const { pending: queued, invalid, duplicate } = tallyQueueRows(added);
  const status = queued > 0 ? "已入队" : "解析完成，无新增有效记录";
  const holdUp = queued > 0 && batch.is_archived ? ARCHIVED_TEXT : "";
  const summary = { ...judged, queued, invalid, duplicate, status, holdUp };
  const tally = tallyQueueRows([...earlier, ...added]);
  const changes = {
    ...countersAfter(tally),
    ...stageAfter(batch, queued, tally.pending),
    last_operation_at: now.toISOString(),
  };
  await updateBatch(batch, changes).catch((error: unknown) => {
    const message = `已加入队列 ${queued} 条，但批次统计未更新。如未自动导入，请点击该批次的“导入正式题库”。原因：${failureText(error)}`;
    throw new EnqueueFailure(message, summary);
  });
  return summary;
}
