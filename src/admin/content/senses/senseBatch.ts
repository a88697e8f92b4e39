/*
 * Joins a batch of a plan with its loaded words into the one object that the steps of the import
 * share, and words the labels shown for plans and batches. Words get their numbers from their
 * place in the plan's fixed order, and the same numbers are the keys of `mapping`, through which
 * an answer's line finds its word again. A number means nothing outside its batch, so the prompt
 * and the parsing have to work from the same one.
 */
import type { WordV2 } from "@/words/api/records";
import type { BatchPlan, BatchPlanBatch } from "../api/batchPlans";

/** One word of the batch. Answers know it by its number only. */
export interface WordSenseBatchItem {
  number: string;
  word_id: string;
  word: string;
  pos: string;
  translation: string;
  definition: string;
}

/** The fixed words of one batch of a plan, with what the steps of the import tell about them. */
export interface WordSenseBatch {
  batch_id: string;
  plan_name: string;
  source_list_name: string;
  range_type: string;
  sort_type: string;
  pos_filter: string;
  word_count: number;
  batch_index: number;
  start_index: number;
  end_index: number;
  created_at: Date;
  fixed_word_ids: readonly string[];
  items: readonly WordSenseBatchItem[];
  /**
   * Keyed by `number`, with the same item objects as `items`.
   */
  mapping: ReadonlyMap<string, WordSenseBatchItem>;
}

/**
 * An empty list of labels joins to an empty string, and `||` then moves on to the scope.
 */
const scopeLabel = ({ filters_summary, vocabulary_scope }: BatchPlan): string =>
  filters_summary?.scope_labels?.join("、") ||
  (vocabulary_scope === "all_words" ? "全部单词" : "指定词库");

const SENSE_STATUS_LABELS = new Map([
  ["has_wordsense", "已有 WordSense"],
  ["missing_wordsense", "缺失 WordSense"],
]);

const senseStatusLabel = ({ wordsense_status }: BatchPlan): string =>
  SENSE_STATUS_LABELS.get(wordsense_status ?? "") ?? "不限制";

/**
 * The plan's own sources win over the summary even when their list is empty, which then reads as
 * no limit. Two sources a and b give `source=a,b`.
 */
const sourceLabel = ({ wordsense_sources, filters_summary }: BatchPlan): string =>
  `source=${(wordsense_sources ?? filters_summary?.source_labels)?.join(",") || "不限制"}`;

export const planLabel = (plan: BatchPlan): string =>
  [
    plan.name || "未命名方案",
    scopeLabel(plan),
    senseStatusLabel(plan),
    sourceLabel(plan),
    `${plan.total_words ?? 0}词`,
    `${plan.total_batches ?? 0}批`,
  ].join("｜");

export const batchLabel = ({ batch_no, start_index, end_index, word_count }: BatchPlanBatch) =>
  `第 ${batch_no} 批：${start_index ?? "-"} - ${end_index ?? "-"}，${word_count ?? 0} 词`;

/**
 * Empty ids go before the numbering, so they leave no gap in it.
 */
export const fixedWordIds = ({ word_ids }: BatchPlanBatch): string[] =>
  (word_ids ?? []).filter(Boolean);

/** Three digits, so that an answer's lines sort like the prompt's. */
const itemNumber = (place: number): string => String(place).padStart(3, "0");

export function buildWordSenseBatch(
  plan: BatchPlan,
  batch: BatchPlanBatch,
  words: readonly WordV2[],
  loadedAt: Date,
): WordSenseBatch {
  // Looked up by id, so the words may arrive in any order.
  const found = new Map(words.map((word) => [word.id, word]));
  const ids = fixedWordIds(batch);
  // The ids lead, not the words: an id without a loaded word still gets an item, with the id shown
  // as its word. Dropping it would shift the numbers of all that follow.
  const items = ids.map((id, index): WordSenseBatchItem => {
    const word = found.get(id);
    return {
      number: itemNumber(index + 1),
      word_id: id,
      word: word?.word || id,
      pos: word?.pos ?? "",
      translation: word?.translation ?? "",
      definition: word?.definition ?? "",
    };
  });
  // `word_count` prefers the batch's own figure and counts the ids only if that is missing or 0,
  // so it need not equal the length of `items`.
  return {
    batch_id: `plan_${plan.id}_batch_${batch.batch_no}`,
    plan_name: plan.name,
    source_list_name: scopeLabel(plan),
    range_type: senseStatusLabel(plan),
    sort_type: "BatchPlan 固定顺序",
    pos_filter: plan.pos_filter || "all",
    word_count: batch.word_count || ids.length,
    batch_index: batch.batch_no,
    start_index: batch.start_index ?? 0,
    end_index: batch.end_index ?? 0,
    created_at: loadedAt,
    fixed_word_ids: ids,
    items,
    mapping: new Map(items.map((item) => [item.number, item])),
  };
}

export const rangeText = ({ start_index, end_index }: WordSenseBatch) =>
  `${start_index} - ${end_index}`;

export const batchText = (batch: WordSenseBatch) =>
  `第 ${batch.batch_index} 批（${rangeText(batch)}）`;

/** What the steps of the import say about the batch. */
export const batchFacts = (batch: WordSenseBatch) =>
  [
    ["当前批次", batchText(batch)],
    ["词库", batch.source_list_name],
    ["数据范围", batch.range_type],
    ["排序方式", batch.sort_type],
  ] as const;

/**
 * With 40 items this is "040"; an empty batch still gives "001".
 */
export const lastNumber = ({ items }: WordSenseBatch) => itemNumber(Math.max(items.length, 1));

export const sampleWords = ({ items }: WordSenseBatch) =>
  `${items
    .slice(0, 3)
    .map(({ word }) => word)
    .join(", ")} ...`;
