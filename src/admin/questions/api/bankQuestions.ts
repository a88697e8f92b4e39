import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { queryKeys } from "@/api/queryKeys";
import { maybe } from "@/api/readLike";

const PLAIN_FIELDS = {
  question_uid: "",
  word_id: "",
  word_text: "",
  sense_id: "",
  sense_text_snapshot: "",
  meaning_cn_snapshot: "",
  vocabulary_id: "",
  vocabulary_name: "",
  exam_profile: "general",
  learner_level: "intermediate",
  question_type: "en_to_cn",
  skill_type: "meaning",
  prompt: "",
  correct_answer: "",
  explanation: "",
  applicability_reason: "",
  generated_at: "",
  prompt_version: "",
  schema_version: "",
  generation_mode: "manual",
  generation_reason: "",
  revision_group_id: "",
  revision_number: 1,
  source_question_uid: "",
  replaced_by_question_uid: "",
  retired_at: "",
  retired_reason: "",
  source_type: "manual",
  source_module: "manual",
  generated_by: "admin",
  ai_provider: "",
  ai_model: "",
  quality_status: "draft",
  usage_count: 0,
  correct_count: 0,
  wrong_count: 0,
  correct_rate: 0,
};

export const BLANK_REINFORCEMENT_QUESTION = {
  ...PLAIN_FIELDS,
  difficulty_level: 1,
  options: ["", "", "", ""],
  applicable_review_ratings: [] as number[],
};

/** A question that may be stored. */
export type NormalizedQuestion = typeof BLANK_REINFORCEMENT_QUESTION;

const storedQuestion = { id: "", ...maybe({ ...PLAIN_FIELDS, updated_date: "" }) };

/** A question of the bank as it is stored. Some rows hold lists as text, and levels as words. */
export type ReinforcementQuestion = typeof storedQuestion & {
  difficulty_level?: unknown;
  options?: unknown;
  applicable_review_ratings?: unknown;
};

export const reinforcementQuestions = entityClient<ReinforcementQuestion>(
  "ReinforcementQuestion",
  storedQuestion,
);

/** The rows that were changed last. */
export const listReinforcementQuestions = () => reinforcementQuestions.list("-updated_date", 500);

/** The page filters these rows by itself: typing asks for nothing. */
export const reinforcementQuestionsQuery = () =>
  queryOptions({
    queryKey: queryKeys.reinforcementQuestions(),
    queryFn: listReinforcementQuestions,
  });
