/*
 * Brings questions into the form in which the bank stores them and judges whether they may be
 * saved. validateReinforcementQuestion normalizes its input first, checks mostly the result and
 * returns it along with the verdict, so a caller can store exactly what was judged.
 * isDuplicateBankQuestion stands apart: it compares two questions as they are given and normalizes
 * neither. Nothing here reads from or writes to the bank.
 */
import { asText } from "@/api/readLike";
import {
  BLANK_REINFORCEMENT_QUESTION,
  type NormalizedQuestion,
  type ReinforcementQuestion,
} from "../api/bankQuestions";
import { BANK_QUESTION_TYPES, QUALITY_STATUSES, QUESTION_SOURCE_TYPES } from "./bankQuestionValues";

/** A stored row, or what was typed or generated. */
export type QuestionInput = Partial<ReinforcementQuestion>;

/** "<", perhaps "/", a letter, and on to the next ">". */
const TAG = "</?[a-z][^>]*>";
/**
 * A letter must follow "<" or "</" directly, so "a < b > c" is not a tag.
 */
export const HTML_TAGS = new RegExp(TAG, "gi");
/**
 * Without the global flag, because test() on a global expression goes on from its last match and
 * could overlook a tag in the next text.
 */
const HTML_TAG = new RegExp(TAG, "i");

const LEVELS: readonly [level: number, names: readonly string[]][] = [
  [1, ["beginner", "easy"]],
  [2, ["high_school"]],
  [3, ["intermediate", "college", "medium"]],
  [4, ["advanced", "test_prep", "hard"]],
];

/**
 * Names are tried before numbers. "HARD" gives 4, 9 is cut to 5, and 0 or an unknown word gives 1,
 * since both make the fallback apply.
 */
function toDifficultyLevel(value: unknown): number {
  const text = asText(value).trim().toLowerCase();
  const [named] = LEVELS.find(([, names]) => names.includes(text)) ?? [];
  return named ?? Math.min(5, Math.max(1, Number(text) || 1));
}

/**
 * Only a single text is split, at line breaks and "|"; an option that comes in a list may contain
 * them. "光| 桥\r\n灯" gives three options.
 */
export function parseQuestionOptions(value: unknown): string[] {
  const pieces = Array.isArray(value) ? value.map(asText) : asText(value).split(/[\r\n|]+/);
  return pieces.map((piece) => piece.trim()).filter(Boolean);
}

/**
 * Takes full-width commas and semicolons as well as plain ones.
 */
export const splitRatings = (text: string): string[] => text.split(/[\s,，;；|]+/).filter(Boolean);

function parseReviewRatings(value: unknown): number[] {
  const pieces = Array.isArray(value) ? value.map(asText) : splitRatings(asText(value));
  // Blank pieces go first, as Number("") would turn them into a rating of 0. Fractions and words
  // are dropped silently, while whole numbers out of range stay for the validation to report. Its
  // gap check relies on the sorting.
  return pieces
    .filter((piece) => piece.trim())
    .map(Number)
    .filter(Number.isInteger)
    .toSorted((a, b) => a - b);
}

const toCount = (value: unknown) => Number(value) || 0;

/** Fields that the bank does not know stay as they are, and so do null and blanks around texts. */
export function normalizeReinforcementQuestion(input: QuestionInput): NormalizedQuestion {
  // The order matters: defaults first, the input over them, the parsed fields last. A field given
  // as null or undefined replaces its default too.
  return {
    ...BLANK_REINFORCEMENT_QUESTION,
    ...(input as Partial<NormalizedQuestion>),
    options: parseQuestionOptions(input.options),
    applicable_review_ratings: parseReviewRatings(input.applicable_review_ratings),
    applicability_reason: asText(input.applicability_reason).trim(),
    difficulty_level: toDifficultyLevel(input.difficulty_level),
    usage_count: toCount(input.usage_count),
    correct_count: toCount(input.correct_count),
    wrong_count: toCount(input.wrong_count),
    correct_rate: toCount(input.correct_rate),
  };
}

export interface QuestionValidationResult {
  valid: boolean;
  errors: string[];
  /** They keep nothing from being saved. */
  warnings: string[];
  question: NormalizedQuestion;
}

const hasRepeats = (items: readonly unknown[]) => new Set(items).size < items.length;

export function validateReinforcementQuestion(input: QuestionInput): QuestionValidationResult {
  const question = normalizeReinforcementQuestion(input);
  const { options, applicable_review_ratings: ratings, correct_answer } = question;
  // These trimmed copies serve the checks alone. The question keeps its blanks, and so an answer
  // typed as " 光 " does not match the trimmed option "光".
  const [prompt, answer, explanation] = [question.prompt, correct_answer, question.explanation].map(
    (text) => asText(text).trim(),
  );
  const texts = [prompt, answer, explanation, question.applicability_reason, ...options];

  // All checks run, so the editor sees every error at once and in this order. The ratings' type is
  // tested on the input, because after parsing they are an array in any case: "1,2" is read well
  // and still refused.
  const checks: [fails: boolean, error: string][] = [
    [!prompt, "prompt 不能为空"],
    [!answer, "correct_answer 不能为空"],
    [!explanation, "explanation 不能为空"],
    [!BANK_QUESTION_TYPES.includes(question.question_type), "question_type 不合法"],
    [!QUALITY_STATUSES.includes(question.quality_status), "quality_status 不合法"],
    [!QUESTION_SOURCE_TYPES.includes(question.source_type), "source_type 不合法"],
    [options.length < 2, "options 至少需要 2 个"],
    [hasRepeats(options), "options 不得重复"],
    [options.length >= 2 && !options.includes(correct_answer), "correct_answer 必须在 options 中"],
    [!Array.isArray(input.applicable_review_ratings), "applicable_review_ratings 必须是数组"],
    [ratings.length === 0, "applicable_review_ratings 不能为空"],
    [hasRepeats(ratings), "applicable_review_ratings 不得重复"],
    [
      ratings.some((rating) => rating < 1 || rating > 4),
      "applicable_review_ratings 只能包含 1/2/3/4",
    ],
    [texts.some((text) => HTML_TAG.test(text ?? "")), "题目内容不得包含 HTML"],
    [
      texts.some((text) => /^(undefined|null)$/i.test(text ?? "")),
      "题目内容不得包含 undefined/null",
    ],
  ];
  const errors = checks.flatMap(([fails, error]) => (fails ? error : []));

  // Ratings are sorted, so the ends give the span: 1, 2, 4 span four levels with three ratings,
  // which leaves a gap.
  const span = (ratings.at(-1) ?? 0) - (ratings[0] ?? 0) + 1;
  const hasGap = ratings.length > 1 && span !== ratings.length;
  return {
    valid: errors.length === 0,
    errors,
    warnings: hasGap ? ["applicable_review_ratings 跨度不连续，请确认适用等级"] : [],
    question,
  };
}

/**
 * Compared strictly, so prompts that differ by a blank or a capital are two questions. The options
 * are not compared.
 */
const SAME_IN_DUPLICATES = [
  "word_id",
  "question_type",
  "prompt",
  "correct_answer",
  "exam_profile",
  "learner_level",
] as const;

/** Rejected questions and those under review keep nobody from asking the same again. */
export const isDuplicateBankQuestion = (existing: QuestionInput, candidate: QuestionInput) =>
  ["active", "draft"].includes(existing.quality_status ?? "") &&
  asText(existing.sense_id) === asText(candidate.sense_id) &&
  SAME_IN_DUPLICATES.every((field) => existing[field] === candidate[field]);
