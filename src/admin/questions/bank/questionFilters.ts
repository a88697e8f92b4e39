/*
 * Narrows the loaded questions in memory by a keyword and by exact field values. A row must pass
 * the keyword and all of the filters that are set.
 */
import { asText } from "@/api/readLike";
import type { ReinforcementQuestion } from "../api/bankQuestions";

/** Empty ones let everything pass. */
export const NO_QUESTION_FILTERS = {
  keyword: "",
  word_text: "",
  exam_profile: "",
  learner_level: "",
  question_type: "",
  skill_type: "",
  source_type: "",
  quality_status: "",
  ai_provider: "",
};
export type QuestionFilters = typeof NO_QUESTION_FILTERS;

const SEARCHED_FIELDS = ["word_text", "prompt", "correct_answer"] as const;

export function filterQuestions(
  rows: readonly ReinforcementQuestion[],
  { keyword, ...exact }: QuestionFilters,
): ReinforcementQuestion[] {
  // A blank keyword becomes "", which every text contains, so it excludes nothing.
  const wanted = keyword.trim().toLowerCase();
  // Unset filters are dropped first; compared as they are, "" would keep only rows whose field is
  // empty. Unlike the keyword, these compare case and whole text.
  const values = Object.entries(exact).filter(([, value]) => value) as [
    keyof typeof exact,
    string,
  ][];
  return rows.filter(
    (row) =>
      SEARCHED_FIELDS.some((field) => asText(row[field]).toLowerCase().includes(wanted)) &&
      values.every(([field, value]) => asText(row[field]) === value),
  );
}
