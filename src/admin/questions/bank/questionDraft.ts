/*
 * Carries a question between its stored form and the plain strings of an edit form. toDraft
 * normalizes the row and writes each editable field as text; applyDraft lays only the changed
 * fields back over the row, so untouched ones keep their stored form.
 */
import { asText } from "@/api/readLike";
import type { ReinforcementQuestion } from "../api/bankQuestions";
import {
  normalizeReinforcementQuestion,
  splitRatings,
  type QuestionInput,
} from "../model/bankQuestionRules";

/** What can be edited, as it is typed. */
const DRAFT_FIELDS = [
  "prompt",
  "options",
  "correct_answer",
  "applicable_review_ratings",
  "explanation",
  "applicability_reason",
  "question_type",
  "skill_type",
  "exam_profile",
  "learner_level",
  "difficulty_level",
  "quality_status",
  "source_type",
  "source_module",
  "generated_by",
  "word_id",
  "word_text",
  "sense_id",
  "sense_text_snapshot",
  "meaning_cn_snapshot",
  "vocabulary_id",
  "vocabulary_name",
] as const;
/**
 * Taken from the list above, so a field added there becomes part of the draft as well.
 */
export type DraftField = (typeof DRAFT_FIELDS)[number];
export type QuestionDraft = Record<DraftField, string>;

export function toDraft(row: QuestionInput): QuestionDraft {
  const question = normalizeReinforcementQuestion(row);
  const texts = DRAFT_FIELDS.map((field) => [field, asText(question[field])]);
  // The two lists come after the spread to replace their plain text: options stand one to a line,
  // and ratings such as [2, 3] become "2,3".
  return {
    ...(Object.fromEntries(texts) as QuestionDraft),
    options: question.options.join("\n"),
    applicable_review_ratings: question.applicable_review_ratings.join(","),
  };
}

/** The row with what was changed in it. An option with "|" in it is split only when it is edited. */
export const applyDraft = (
  row: Partial<ReinforcementQuestion>,
  changed: Partial<QuestionDraft>,
  ratings: string,
): QuestionInput => ({
  ...row,
  ...changed,
  applicable_review_ratings: splitRatings(ratings).map(Number),
});
