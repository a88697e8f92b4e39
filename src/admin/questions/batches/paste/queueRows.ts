/*
 * Turns the judged lines of a paste into rows for the import queue. Each row joins three parts:
 * where the line came from, what the batch gives to all rows, and fields that depend on whether
 * the line was accepted. Refused lines get a row too, with an empty payload and a reason, so the
 * result has as many rows as the input, in the same order.
 */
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

/**
 * Drops the leading "0." and keeps five characters. Short fractions are filled up: 0.5 is "0.i" in
 * base 36 and gives "i0000".
 */
const randomMark = () => Math.random().toString(36).slice(2, 7).padEnd(5, "0");

/**
 * Stored ranks win, even an empty list; otherwise the single difficulty becomes a list of one, or
 * the list is empty.
 */
const difficultyRanks = ({ difficulty_ranks, generation_difficulty }: QuestionBatch) =>
  difficulty_ranks ?? (generation_difficulty ? [generation_difficulty] : []);

/** What all rows of one paste have in common. */
function sharedFields(batch: QuestionBatch, now: Date) {
  const time = now.toISOString();
  // An empty parser_key is kept as it is, but payload_format then falls back to its default, as it
  // does when the key is absent.
  return {
    batch_id: batch.batch_id,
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
    retry_count: 0,
    created_at: time,
    updated_at: time,
  };
}

/**
 * The matched batch item's code goes before the pasted one; the row's own code field keeps the
 * pasted one.
 */
const pendingFields = (row: AnswerRow, handler: QuestionBatch["handler_key"]) => ({
  batch_item_code: row.item?.code ?? row.code,
  word_id: row.item?.word_id ?? "",
  wordsense_id: row.item?.wordsense_id ?? "",
  correct_option: row.correct_option,
  distractor_pool: row.distractor_pool,
  context: row.context,
  target_text: row.target_text,
  sentence_with_blank: row.sentence_with_blank,
  payload_line: buildPayloadLine(handler, row),
  status: "pending",
  error_message: "",
});

/** Kept as a record of what was pasted. */
const rejectedFields = (row: AnswerRow) => ({
  batch_item_code: row.code,
  payload_line: "",
  status: row.status === "duplicate" ? "duplicate" : "invalid",
  error_message: row.reason || "无效行",
});

export function buildQueueRows(
  batch: QuestionBatch,
  rows: readonly AnswerRow[],
  now: Date,
): NewQueueRow[] {
  // Built once, so all rows of a paste carry the same times and share one difficulty_ranks array.
  const shared = sharedFields(batch, now);
  return rows.map((row) => {
    const fields =
      row.status === "ok" ? pendingFields(row, batch.handler_key) : rejectedFields(row);
    // A new object for each row, because Object.assign writes into it. The time in queue_id is the
    // same for the whole paste; line number and random mark tell ids apart.
    const source = {
      queue_id: `qq${now.getTime()}_${row.lineNo}_${randomMark()}`,
      code: row.code,
      source_line_no: row.lineNo,
      raw_line: row.rawLine,
    };
    // Of thousands of rows with this many fields, spreading would take many times as long.
    return Object.assign(source, shared, fields);
  });
}
