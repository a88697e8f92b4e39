import type {
  ReinforcementAnswer,
  ReinforcementPracticeQuestion,
  ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { getOptionSlotRef } from "@/study/questions/optionSlot";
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

/** The backend's numbers; each one that it leaves out is counted here. */
export function summarizeAnswers(
  answers: readonly ReinforcementAnswer[],
  summary: Partial<ReinforcementResultSummary> | null | undefined,
): ReinforcementResultSummary {
  const correct = answers.filter((answer) => answer.correct).length;
  const skipped = answers.filter((answer) => answer.skipped).length;
  return {
    total_count: summary?.total_count ?? answers.length,
    correct_count: summary?.correct_count ?? correct,
    wrong_count: summary?.wrong_count ?? answers.length - correct - skipped,
    skipped_count: summary?.skipped_count ?? skipped,
  };
}
