/*
 * Turns what is known about one word into finished choice questions without touching the network.
 * A word without an id or text ends the run at once with the single reason "missing_word".
 * Otherwise the types are taken in GENERATION_ORDER: each draft brings an answer and a pool of
 * wrong ones, and buildChoiceOptions makes the options from them. A type that gives no draft or
 * too few options is listed as skipped with its reason, so one poor type does not stop the rest.
 */
import type { QuestionInput } from "../model/bankQuestionRules";
import { cleanQuestionText, uniqueCleanTexts } from "./questionTexts";
import {
  GENERATION_ORDER,
  templateDrafts,
  type TemplateQuestionType,
  type WordMaterial,
} from "./templateDrafts";

/** A weak word is recognised first; relatives and usage are for those who nearly know it. */
const REVIEW_RATINGS: Record<TemplateQuestionType, number[]> = {
  en_to_cn: [1, 2],
  cn_to_en: [2, 3],
  sense_discrimination: [2, 3],
  synonym_choice: [3, 4],
  antonym_choice: [3, 4],
  word_family_choice: [3, 4],
  collocation_choice: [3, 4],
  example_meaning_choice: [1, 2, 3],
  word_structure_choice: [1, 2],
};

export interface TemplateSource extends WordMaterial {
  examProfile: string;
  learnerLevel: string;
  /** Empty for all. */
  questionTypes: readonly TemplateQuestionType[];
  maxQuestions: number;
}

export interface TemplateSkipEntry {
  question_type?: string;
  reason: string;
  errors?: string[];
}

/**
 * The answer goes in first, so the cut to four cannot drop it: a pool of ten gives the answer and
 * the first three usable candidates. The result is empty when no wrong option is left, or when
 * cleaning changes the answer so that it is no longer found among the options.
 */
function buildChoiceOptions(answer: string, candidates: readonly string[]): string[] {
  const options = uniqueCleanTexts([answer, ...candidates]).slice(0, 4);
  if (options.length < 2 || !options.includes(answer)) return [];
  for (let last = options.length - 1; last > 0; last -= 1) {
    // The partner may be the place itself; without the + 1 the last option could never stay last.
    const partner = Math.floor(Math.random() * (last + 1));
    [options[last], options[partner]] = [options[partner] ?? "", options[last] ?? ""];
  }
  return options;
}

/** Asks for nothing and saves nothing. */
export function generateTemplateQuestions(source: TemplateSource): {
  questions: QuestionInput[];
  skipped: TemplateSkipEntry[];
} {
  const { word, questionTypes, examProfile, learnerLevel } = source;
  const word_text = cleanQuestionText(word.word);
  if (!word.id || !word_text) return { questions: [], skipped: [{ reason: "missing_word" }] };

  const drafts = templateDrafts(source);
  const questions: QuestionInput[] = [];
  const skipped: TemplateSkipEntry[] = [];
  for (const question_type of GENERATION_ORDER) {
    if (questionTypes.length > 0 && !questionTypes.includes(question_type)) continue;
    const draft = drafts[question_type]();
    if (typeof draft === "string") {
      skipped.push({ question_type, reason: draft });
      continue;
    }
    const options = buildChoiceOptions(draft.answer, draft.pool);
    if (options.length === 0) {
      skipped.push({ question_type, reason: draft.poolReason });
      continue;
    }
    questions.push({
      word_id: String(word.id),
      word_text,
      exam_profile: examProfile,
      learner_level: learnerLevel,
      difficulty_level: 1,
      source_type: "template_generated",
      generated_by: "template",
      quality_status: "active",
      applicable_review_ratings: REVIEW_RATINGS[question_type],
      question_type,
      ...draft.fields,
      options,
      correct_answer: draft.answer,
    });
  }
  // The limit cuts the finished list, so types early in the order win, and a type cut off here is
  // not listed as skipped.
  return { questions: questions.slice(0, source.maxQuestions), skipped };
}
