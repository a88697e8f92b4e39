import type { QuestionBatch, QuestionImportQueue } from "../../api/questionBatches";
import { answerFieldsOf, type AnswerRow } from "../../model/answerText";

type NewQueueRow = Omit<QuestionImportQueue, "id">;

const POOL_SEPARATOR = ";;";

/** An accepted answer as the import worker reads it: the line without its code, and tidied. */
const buildPayloadLine = (handler: QuestionBatch["handler_key"], row: AnswerRow): string =>
  answerFieldsOf(handler)
    .map((field) =>
      field === "distractor_pool" ? row.distractor_pool.join(POOL_SEPARATOR) : row[field],
    )
    .join("|");

const randomMark = () => Math.random().toString(36).slice(2, 7).padEnd(5, "0");

const difficultyRanks = ({ difficulty_ranks, generation_difficulty }: QuestionBatch) =>
  difficulty_ranks ?? (generation_difficulty ? [generation_difficulty] : []);

const commonFields = (batch: QuestionBatch, row: AnswerRow, time: Date) => ({
  queue_id: `qq${time.getTime()}_${row.lineNo}_${randomMark()}`,
  batch_id: batch.batch_id,
  code: row.code,
  source_line_no: row.lineNo,
  template_id: batch.template_id ?? "",
  question_type_id: batch.question_type_id ?? "",
  prompt_version_id: batch.prompt_version_id ?? "",
  handler_key: batch.handler_key ?? "",
  parser_key: batch.parser_key ?? "",
  renderer_key: batch.renderer_key ?? "",
  grader_key: batch.grader_key ?? "",
  question_type: "choice",
  generation_granularity: batch.generation_granularity ?? "",
  difficulty_ranks: difficultyRanks(batch),
  payload_format: batch.parser_key || "pipe_choice_v1",
  raw_line: row.rawLine,
  retry_count: 0,
  created_at: time.toISOString(),
  updated_at: time.toISOString(),
});

const buildPendingQueueRow = (batch: QuestionBatch, row: AnswerRow, time: Date): NewQueueRow => ({
  ...commonFields(batch, row, time),
  batch_item_code: row.item?.code ?? row.code,
  word_id: row.item?.word_id ?? "",
  wordsense_id: row.item?.wordsense_id ?? "",
  correct_option: row.correct_option,
  distractor_pool: row.distractor_pool,
  context: row.context,
  target_text: row.target_text,
  sentence_with_blank: row.sentence_with_blank,
  payload_line: buildPayloadLine(batch.handler_key, row),
  status: "pending",
  error_message: "",
});

/** Kept as a record of what was pasted. */
const buildRejectedQueueRow = (batch: QuestionBatch, row: AnswerRow, time: Date): NewQueueRow => ({
  ...commonFields(batch, row, time),
  batch_item_code: row.code,
  payload_line: "",
  status: row.status === "duplicate" ? "duplicate" : "invalid",
  error_message: row.reason || "无效行",
});

export const buildQueueRows = (
  batch: QuestionBatch,
  rows: readonly AnswerRow[],
  time: Date,
): NewQueueRow[] =>
  rows.map((row) =>
    (row.status === "ok" ? buildPendingQueueRow : buildRejectedQueueRow)(batch, row, time),
  );
