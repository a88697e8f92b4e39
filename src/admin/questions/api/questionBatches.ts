import { withDeadline } from "@/api/deadline";
import { invokeFunction } from "@/api/localApi";
import { maybe } from "@/api/readLike";
import { errorStatus } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import type { OptionDisplayTemplate, StemTemplate } from "./questionTypes";

const questionBatch = {
  id: "",
  /** Stands in the prompt and in the answer's first line. */
  batch_id: "",
  ...maybe({
    batch_plan_id: "",
    batch_plan_batch_id: "",
    batch_plan_batch_index: 0,
    plan_batch_no: 0,
    batch_plan_name: "",
    plan_name: "",
    plan_total_batches: 0,
    batch_name: "",
    template_id: "",
    question_type_id: "",
    question_type_stable_key: "",
    prompt_version_id: "",
    prompt_template_snapshot: "",
    handler_key: "",
    parser_key: "",
    renderer_key: "",
    grader_key: "",
    generation_mode: "",
    generation_granularity: "",
    pos_filter: "",
    sense_pos_filter: [""],
    generation_difficulty: 0,
    difficulty_ranks: [0],
    questions_per_item: 0,
    question_count_per_item: 0,
    batch_added_prompt: "",
    created_at: "",
    item_count: 0,
    estimated_question_count: 0,
    expected_question_count: 0,
    generated_count: 0,
    last_prompt_generated_at: "",
    last_prompt_status: "",
    last_prompt_item_count: 0,
    last_prompt_preview: "",
    last_error: "",
    status: "",
    import_status: "",
    queue_total: 0,
    queued_count: 0,
    queue_pending_count: 0,
    queue_importing_count: 0,
    queue_imported_count: 0,
    imported_count: 0,
    queue_failed_count: 0,
    failed_count: 0,
    queue_invalid_count: 0,
    queue_duplicate_count: 0,
    duplicate_count: 0,
    skipped_duplicate_count: 0,
    remaining_count: 0,
    progress_percent: 0,
    import_progress_percent: 0,
    import_paused: false as boolean,
    rate_limit_waiting: false as boolean,
    next_retry_at: "",
    import_heartbeat_at: "",
    import_finished_at: "",
    is_archived: false as boolean,
    archived_at: "",
    archive_reason: "",
    archive_scheduled_at: "",
    updated_at: "",
    last_operation_at: "",
  }),
};
/** One batch of a plan, to be asked for one type of question. */
export type QuestionBatch = typeof questionBatch;

export type NewQuestionBatch = Omit<QuestionBatch, "id"> & {
  stem_templates_snapshot: readonly StemTemplate[];
  option_display_templates_snapshot: readonly OptionDisplayTemplate[];
};

const questionBatchItem = {
  id: "",
  batch_id: "",
  code: "",
  ...maybe({
    word_id: "",
    word: "",
    /** Empty for an item that stands for the whole word. */
    wordsense_id: "",
    pos: "",
    meaning_cn: "",
    meaning_en: "",
    word_frequency: maybe({ collins: 0, bnc: 0, frq: 0 }),
    batch_plan_id: "",
    batch_plan_batch_id: "",
    template_id: "",
    generation_difficulty: 0,
    created_at: "",
  }),
};
export type QuestionBatchItem = typeof questionBatchItem;

const queueRow = {
  id: "",
  batch_id: "",
  status: "",
  ...maybe({
    queue_id: "",
    code: "",
    batch_item_code: "",
    source_line_no: 0,
    template_id: "",
    question_type_id: "",
    prompt_version_id: "",
    handler_key: "",
    parser_key: "",
    renderer_key: "",
    grader_key: "",
    question_type: "",
    generation_granularity: "",
    difficulty_ranks: [0],
    word_id: "",
    wordsense_id: "",
    correct_option: "",
    distractor_pool: [""],
    context: "",
    target_text: "",
    sentence_with_blank: "",
    payload_format: "",
    payload_line: "",
    raw_line: "",
    error_message: "",
    retry_count: 0,
    created_at: "",
    updated_at: "",
  }),
};
/** One line of an answer, on its way into the question bank. */
export type QuestionImportQueue = typeof queueRow;

const bankQuestionCode = maybe({ batch_item_code: "", code: "" });

const call = <T extends object>(action: string, fields: object, example?: T) =>
  callService("questionBatchService", { ...fields, action }, example);

const listRows = async <T extends object>(action: string, fields: object, row: T): Promise<T[]> =>
  (await call(action, fields, { rows: [row] })).rows ?? [];

export const listQuestionBatches = () =>
  listRows("listQuestionBatches", { limit: 500 }, questionBatch);

/** A missing batch comes as none or as a refusal. */
export async function getQuestionBatchByBatchId(
  batchId: string,
): Promise<QuestionBatch | undefined> {
  try {
    const fields = { batch_id: batchId };
    const { row } = await withDeadline(
      call("getQuestionBatchByBatchId", fields, { row: questionBatch }),
    );
    return row?.id ? row : undefined;
  } catch (error) {
    if (errorStatus(error) === 404) return undefined;
    throw error;
  }
}

export const bulkCreateQuestionBatches = (rows: readonly NewQuestionBatch[]) =>
  listRows("bulkCreateQuestionBatches", { rows }, questionBatch);

/** Every change of a batch goes this way. */
export const updateBatch = ({ id }: QuestionBatch, changes: Partial<QuestionBatch>) =>
  call("updateQuestionBatch", {
    id,
    data: { ...changes, updated_at: new Date().toISOString() },
  });

const MOST_ITEMS = 1000;
const MOST_QUEUE_ROWS = 2000;

/** All that a batch has of something. A full reply may have been cut off, and is asked for again. */
async function listAll<T extends object>(
  action: string,
  batchId: string,
  row: T,
  limit: number,
): Promise<T[]> {
  const rows = await withDeadline(listRows(action, { batch_id: batchId, limit }, row));
  return rows.length < limit ? rows : listAll(action, batchId, row, limit * 2);
}

/** All items of a batch. Working on a part of them would refuse good answers for the others. */
export async function listQuestionBatchItems(batch: QuestionBatch): Promise<QuestionBatchItem[]> {
  const { batch_id, item_count, last_prompt_item_count, generation_granularity } = batch;
  // Of words the batch knows an estimate only, until a prompt was made of its items.
  const known = (generation_granularity === "word" ? last_prompt_item_count : item_count) ?? 0;
  const limit = Math.max(MOST_ITEMS, known + 1);
  const rows = await listAll("listQuestionBatchItems", batch_id, questionBatchItem, limit);
  // Fewer are no cut reply but an outdated count.
  if (rows.length >= MOST_ITEMS && rows.length < known) {
    throw new Error(`批次共有 ${known} 个 item，只读取到 ${rows.length} 个，请稍后重试。`);
  }
  // Created twice, as after a timeout, an item still is one.
  return [...new Map(rows.map((item) => [item.code, item])).values()];
}

export const bulkCreateQuestionBatchItems = (rows: readonly Omit<QuestionBatchItem, "id">[]) =>
  call("bulkCreateQuestionBatchItems", { rows });

/** All queue rows of a batch, for the codes that are taken. */
export const listQuestionImportQueue = (batchId: string) =>
  listAll("listQuestionImportQueue", batchId, queueRow, MOST_QUEUE_ROWS);

/** At most 20 batches at a time. A reply that holds as many rows as `limit` is not complete. */
export const listQuestionImportQueueForBatches = (batchIds: readonly string[], limit: number) =>
  listRows("listQuestionImportQueueForBatches", { batch_ids: batchIds, limit }, queueRow);

export const bulkCreateQuestionImportQueue = (rows: readonly Omit<QuestionImportQueue, "id">[]) =>
  call("bulkCreateQuestionImportQueue", { rows });

/** The bank's questions that were made from a batch; only their codes are read. */
export const listActiveQuestionsForBatch = (batchId: string) =>
  listAll("listActiveQuestionsForBatch", batchId, bankQuestionCode, MOST_QUEUE_ROWS);

/** Has the import worker go on with the queue. */
export const wakeImportWorker = () => invokeFunction("questionQueueScheduler");
