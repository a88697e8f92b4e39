/*
 * Turns a question batch into the text of its prompt and, the first time, into stored items.
 * buildPrompt asks loadOrCreateItems for the items; if none are stored, createItems derives them
 * from the words of the plan's batch and, unless the batch goes word by word, from their senses.
 * The items then fill the template text that the batch carries. Items are stored before the
 * batch's counts, and the counts before the prompt is marked, so a failure in between leaves items
 * that the next call picks up.
 */
import { getBatchPlanDetail } from "@/admin/content/api/batchPlans";
import { rawEntityClient } from "@/api/entities";
import { readLike } from "@/api/readLike";
import { inChunks } from "@/platform/inChunks";
import { wordSense, wordV2, type WordSense, type WordV2 } from "@/words/api/records";
import { getWordsByIdsRaw } from "@/words/api/wordService";
import {
  bulkCreateQuestionBatchItems,
  listQuestionBatchItems,
  updateBatch,
  type QuestionBatch,
} from "../../api/questionBatches";
import { fillPromptVariables, formatBatchItems } from "../../model/batchItems";
import { buildItems, type NewBatchItem } from "./buildItems";

const MOST_SENSES = 1000;
const PREVIEW_LENGTH = 800;

/** A full reply may have been cut off: half the words are then asked for at a time. */
async function sensesOfChunk(wordIds: readonly string[]): Promise<WordSense[]> {
  const found = await rawEntityClient<WordSense>("WordSense").filter(
    { word_id: { $in: wordIds } },
    "word_id",
    MOST_SENSES,
  );
  // A reply of exactly 1000 rows cannot be told from a cut one, so it is asked for again in
  // halves. A single word cannot be halved: its reply is returned as it is, which also ends the
  // recursion.
  if (found.length < MOST_SENSES || wordIds.length === 1) return found;
  // Three ids become two and one; from two ids on, both halves are shorter than the whole.
  const half = Math.ceil(wordIds.length / 2);
  return [
    ...(await sensesOfChunk(wordIds.slice(0, half))),
    ...(await sensesOfChunk(wordIds.slice(half))),
  ];
}

const sensesOf = async (wordIds: readonly string[]): Promise<WordSense[]> =>
  readLike(await inChunks(wordIds, sensesOfChunk), [wordSense]) ?? [];

async function createItems(batch: QuestionBatch): Promise<readonly NewBatchItem[]> {
  const plan = await getBatchPlanDetail(batch.batch_plan_id ?? "");
  const planBatch = plan?.batches?.find(({ id }) => id === batch.batch_plan_batch_id);
  if (!planBatch) throw new Error("BatchPlanBatch not found");
  const wordIds = planBatch.word_ids ?? [];
  const words = readLike<WordV2[]>(await getWordsByIdsRaw(wordIds), [wordV2]) ?? [];
  // buildItems does not look at senses for a word batch, so the requests are spared.
  const senses = batch.generation_granularity === "word" ? [] : await sensesOf(wordIds);

  const items = buildItems(batch, wordIds, words, senses);
  // Thrown before anything is stored, so an editor can change the filter and try again with no
  // items left behind.
  if (items.length === 0) throw new Error("当前批次没有可生成的单词或义项");
  await bulkCreateQuestionBatchItems(items);
  // These are the items as built, not as stored, which is why they carry no id.
  return items;
}

/** A batch's items are made once, when its first prompt is. */
async function loadOrCreateItems(batch: QuestionBatch): Promise<readonly NewBatchItem[]> {
  const stored = await listQuestionBatchItems(batch);
  // Both numbers must agree before the write below is skipped. With 40 items stored and a count of
  // 0 on the batch, no item is made again, but the counts are written.
  if (stored.length > 0 && stored.length === batch.item_count) return stored;
  // Stored items are counted as well: the reply to their creation may have been lost.
  const items = stored.length > 0 ? stored : await createItems(batch);
  // No questions per item, or 0, counts as one: 40 items then give 40 questions.
  const questions = items.length * (batch.questions_per_item || 1);
  await updateBatch(batch, {
    item_count: items.length,
    estimated_question_count: questions,
    expected_question_count: questions,
    last_operation_at: new Date().toISOString(),
  });
  return items;
}

export interface BatchPrompt {
  /** As it is now. */
  batch: QuestionBatch;
  items: readonly NewBatchItem[];
  text: string;
}

/**
 * The ranks win over the single difficulty: [2, 3] gives "2,3". An empty list joins to an empty
 * text and so falls back to the difficulty.
 */
export const difficultyText = ({ difficulty_ranks, generation_difficulty }: QuestionBatch) =>
  difficulty_ranks?.join(",") || String(generation_difficulty ?? "");

/** Made anew each time from what the batch was created with; only its beginning is ever stored. */
export async function buildPrompt(
  batch: QuestionBatch,
  { mark }: { mark: boolean },
): Promise<BatchPrompt> {
  const items = await loadOrCreateItems(batch);
  const text = fillPromptVariables(batch.prompt_template_snapshot, {
    batchId: batch.batch_id,
    items: formatBatchItems(items),
    addedPrompt: batch.batch_added_prompt,
    questionsPerItem: batch.questions_per_item,
    difficultyRanks: difficultyText(batch),
  });
  // Without the mark the prompt's status stays untouched, though items and counts may have been
  // stored above.
  if (!mark) return { batch, items, text };
  const now = new Date().toISOString();
  const changes = {
    status: "generated",
    last_prompt_generated_at: now,
    last_prompt_status: "ready",
    last_prompt_item_count: items.length,
    last_prompt_preview: text.slice(0, PREVIEW_LENGTH),
    last_operation_at: now,
  };
  await updateBatch(batch, changes);
  // The written changes are laid over the given batch, so the caller sees the new status without
  // reading it again.
  return { batch: { ...batch, ...changes }, items, text };
}
