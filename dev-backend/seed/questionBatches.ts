/*
 * Builds one paused question batch, its three items and an import queue row for each item. All
 * three sets share `batch_id`, and the queue rows are derived from the items, so their codes and
 * word ids agree.
 */
import { seedPromptVersions } from "./questionTypes";
import { seedDates, seedSenses } from "./words";

const TYPE = "en_to_cn_choice";
const BATCH = { ...seedDates, batch_id: "qb260105_k3f9", template_id: TYPE };
const ITEMS = 3;

const senses = () => seedSenses().filter(({ sense_order }) => sense_order === 1);

/** One batch whose answers wait to be imported. */
export const seedQuestionBatches = () => [
  {
    ...BATCH,
    id: "questionbatch_1",
    plan_name: "日常核心词",
    plan_batch_no: 3,
    plan_total_batches: 3,
    question_type_stable_key: TYPE,
    prompt_template_snapshot: seedPromptVersions().find(({ id }) => id.includes(TYPE))
      ?.prompt_template,
    item_count: ITEMS,
    expected_question_count: ITEMS,
    status: "import_interrupted",
    import_status: "paused",
    import_paused: true,
    created_at: seedDates.created_date,
    updated_at: seedDates.updated_date,
  },
];

/**
 * Codes run 01S1, 02S1, 03S1; the fixed leading zero suits nine items at most.
 */
export const seedQuestionBatchItems = () =>
  senses()
    .slice(0, ITEMS)
    .map(({ id, word_id, word, pos, meaning_cn, meaning_en }, index) => ({
      ...BATCH,
      id: `questionbatchitem_${index + 1}`,
      code: `0${index + 1}S1`,
      word_id,
      word,
      wordsense_id: id,
      pos,
      meaning_cn,
      meaning_en,
    }));

export function seedQuestionImportQueue() {
  // The three senses after the batch's own supply the wrong answers, which is the minimum the
  // prompt's rules ask for.
  const others = senses().slice(ITEMS, ITEMS + 3);
  // `source_line_no` starts at 2 because the answer format has its `BATCH|` header on the first
  // line.
  return seedQuestionBatchItems().map(({ code, word_id, wordsense_id, meaning_cn }, index) => ({
    ...BATCH,
    id: `questionimportqueue_${index + 1}`,
    batch_item_code: code,
    status: "pending",
    word_id,
    wordsense_id,
    correct_option: meaning_cn,
    distractor_pool: others.map((other) => other.meaning_cn),
    source_line_no: index + 2,
  }));
}
