import type {
  ReinforcementAnswer,
  ReinforcementPracticeQuestion,
  ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { getOptionSlotRef } from "./optionSlot";
import { getCorrectOption, getQuestionId, getShownOptions } from "./practiceQuestion";

export interface PracticeProgress {
  index: number;
  /** One for each question, in the order in which they were last recorded. */
  answers: readonly ReinforcementAnswer[];
  /** Given on the current question and not recorded yet. */
  pending: ReinforcementAnswer | null;
}

export const FIRST_QUESTION: PracticeProgress = { index: 0, answers: [], pending: null };

/** Without an option the question is skipped. */
export function buildReinforcementAnswer(
  question: ReinforcementPracticeQuestion,
  optionIndex: number | null,
): ReinforcementAnswer {
  const skipped = optionIndex === null;
  const selected = skipped ? null : (getShownOptions(question)[optionIndex] ?? "");
  return {
    question_id: getQuestionId(question),
    question_snapshot_ref: question.question_snapshot_ref || "",
    selected_answer: selected,
    selected_option_ref: skipped ? "x" : getOptionSlotRef(optionIndex),
    correct: selected === getCorrectOption(question),
    skipped,
  };
}

export const getShownAnswer = (
  { answers, pending }: PracticeProgress,
  question: ReinforcementPracticeQuestion,
): ReinforcementAnswer | null =>
  pending ?? answers.find((answer) => answer.question_id === getQuestionId(question)) ?? null;

export const upsertAnswer = (
  answers: readonly ReinforcementAnswer[],
  answer: ReinforcementAnswer,
): readonly ReinforcementAnswer[] => [
  ...answers.filter((other) => other.question_id !== answer.question_id),
  answer,
];

export const goNext = (
  { index, answers }: PracticeProgress,
  answer: ReinforcementAnswer,
): PracticeProgress => ({
  index: index + 1,
  answers: upsertAnswer(answers, answer),
  pending: null,
});

export const goBack = ({ index, answers }: PracticeProgress): PracticeProgress => ({
  index: Math.max(0, index - 1),
  answers,
  pending: null,
});

export function countAnswers(answers: readonly ReinforcementAnswer[]): ReinforcementResultSummary {
  const correct_count = answers.filter(({ correct }) => correct).length;
  const skipped_count = answers.filter(({ skipped }) => skipped).length;
  return {
    total_count: answers.length,
    correct_count,
    wrong_count: answers.length - correct_count - skipped_count,
    skipped_count,
  };
}
