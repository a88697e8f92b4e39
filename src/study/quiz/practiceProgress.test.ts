import { expect, test } from "vitest";
import type { ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import {
  buildReinforcementAnswer,
  FIRST_QUESTION,
  getShownAnswer,
  goBack,
  goNext,
  summarizeAnswers,
} from "./practiceProgress";

const question = (question_id: string): ReinforcementPracticeQuestion => ({
  question_id,
  options: ["wrong", "right"],
  correct_answer: "right",
});

test("each question keeps one answer, at the place where it was last recorded", () => {
  const [first, second] = [question("q1"), question("q2")];
  let progress = goNext(FIRST_QUESTION, buildReinforcementAnswer(first, 1));
  progress = goNext(progress, buildReinforcementAnswer(second, null));
  progress = goBack(goBack(goBack(progress)));
  expect(progress.index).toBe(0);

  const recorded = getShownAnswer(progress, first);
  expect(recorded).toMatchObject({ selected_answer: "right", selected_option_ref: "b" });
  if (recorded) progress = goNext(progress, recorded);
  expect(progress.answers).toEqual([
    {
      question_id: "q2",
      question_snapshot_ref: "",
      selected_answer: null,
      selected_option_ref: "x",
      correct: false,
      skipped: true,
    },
    recorded,
  ]);
  expect(summarizeAnswers(progress.answers, { total_count: 5, correct_count: 0 })).toEqual({
    total_count: 5,
    correct_count: 0,
    wrong_count: 0,
    skipped_count: 1,
  });
});
