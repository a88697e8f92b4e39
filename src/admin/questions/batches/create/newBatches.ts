/*
 * Turns the batches of a plan into the records that describe new question batches. For each plan
 * batch, `newQuestionBatches` draws an id that is not yet taken, copies the templates and keys of
 * the type and its prompt version into the record, and works out the expected counts from the
 * choices. The taken ids and the time come from the caller, so the random end of the ids is all
 * that differs between two equal calls. `usableVersion` finds a version that can be passed in as
 * `version`.
 */
import type { BatchPlan, BatchPlanBatch } from "@/admin/content/api/batchPlans";
import type { NewQuestionBatch } from "../../api/questionBatches";
import type { QuestionPromptVersion, QuestionType } from "../../api/questionTypes";
import { defaultOptionDisplayTemplates, defaultStemTemplates } from "../../model/defaultTemplates";

export type Granularity = "sense" | "word";

/** What the batches of one creation have in common. */
export interface GenerationChoices {
  granularity: Granularity;
  /** Parts of speech of the senses; none means all. */
  senseKeys: readonly string[];
  /**
   * Goes into the record twice: as the number itself and as the only entry of `difficulty_ranks`.
   */
  difficulty: number;
  addedPrompt: string;
}

const ID_CHARACTERS = "0123456789abcdefghijklmnopqrstuvwxyz";
/**
 * `Math.random()` stays below 1, so the index runs from 0 to 35 and is never past the end.
 */
const randomCharacter = () => ID_CHARACTERS[Math.floor(Math.random() * ID_CHARACTERS.length)];

/** Such as "qb260314_k3f9". Items and answers belong to a batch by this id, so it is drawn until it is new. */
function drawBatchId(now: Date, taken: ReadonlySet<string>): string {
  // `getMonth` counts from 0, hence the + 1. 14 March 2026 gives 26, 3 and 14, padded and joined
  // to "260314".
  const day = [now.getFullYear() % 100, now.getMonth() + 1, now.getDate()]
    .map((part) => String(part).padStart(2, "0"))
    .join("");
  const id = `qb${day}_${Array.from({ length: 4 }, randomCharacter).join("")}`;
  // A collision draws all four characters again. The new id is not added to `taken` here; that is
  // left to the caller.
  return taken.has(id) ? drawBatchId(now, taken) : id;
}

/** The version that a type was published with last. */
export const usableVersion = (
  type: QuestionType,
  versions: readonly QuestionPromptVersion[],
): QuestionPromptVersion | undefined =>
  versions.find(({ id }) => id === type.current_prompt_version_id) ??
  versions.find(
    ({ question_type_id, status }) => question_type_id === type.id && status === "active",
  );

export interface BatchSource {
  plan: BatchPlan;
  type: QuestionType;
  version: QuestionPromptVersion;
  choices: GenerationChoices;
}

/** One record for each batch of the plan, in the plan's order. */
export function newQuestionBatches(
  { plan, type, version, choices }: BatchSource,
  planBatches: readonly BatchPlanBatch[],
  takenIds: readonly string[],
  now: Date,
): NewQuestionBatch[] {
  // A set of its own, so ids can be added below without changing the caller's list.
  const taken = new Set(takenIds);
  const time = now.toISOString();
  const planName = plan.name || "未命名方案";
  // A missing number or 0 counts as one question for each item.
  const perItem = type.questions_per_item || 1;
  const { granularity, senseKeys, difficulty, addedPrompt } = choices;

  return planBatches.map((batch) => {
    const batchId = drawBatchId(now, taken);
    // Without this, two batches of the same call could end up with one id.
    taken.add(batchId);
    // How many senses there are shows only when the items are made.
    const isCountKnown = granularity === "word" && senseKeys.length === 0;
    // A `word_count` of 0 or none falls back to the length of the word list. 20 words at 3
    // questions each give 20 items and 60 questions; an unknown count leaves all of these at 0.
    const itemCount = isCountKnown ? batch.word_count || batch.word_ids.length : 0;
    return {
      batch_id: batchId,
      batch_plan_id: plan.id,
      batch_plan_batch_id: batch.id,
      batch_plan_batch_index: batch.batch_no,
      plan_batch_no: batch.batch_no,
      batch_plan_name: planName,
      plan_name: planName,
      plan_total_batches: plan.total_batches ?? 0,
      batch_name: `第 ${batch.batch_no} 批`,
      template_id: type.stable_key,
      question_type_id: type.id,
      question_type_stable_key: type.stable_key,
      prompt_version_id: version.id,
      prompt_template_snapshot: version.prompt_template ?? "",
      stem_templates_snapshot: version.stem_templates?.length
        ? version.stem_templates
        : defaultStemTemplates(type),
      option_display_templates_snapshot: version.option_display_templates?.length
        ? version.option_display_templates
        : defaultOptionDisplayTemplates(),
      handler_key: type.handler_key ?? "",
      parser_key: type.parser_key ?? "",
      renderer_key: type.renderer_key ?? "",
      grader_key: type.grader_key ?? "",
      generation_mode: "manual",
      generation_granularity: granularity,
      pos_filter: senseKeys.join(",") || "all",
      sense_pos_filter: [...senseKeys],
      generation_difficulty: difficulty,
      difficulty_ranks: [difficulty],
      questions_per_item: perItem,
      question_count_per_item: perItem,
      batch_added_prompt: addedPrompt,
      created_at: time,
      item_count: itemCount,
      estimated_question_count: itemCount * perItem,
      expected_question_count: itemCount * perItem,
      generated_count: 0,
      imported_count: 0,
      status: "not_generated",
      import_status: "generated",
      is_archived: false,
      updated_at: time,
      last_operation_at: time,
    };
  });
}
