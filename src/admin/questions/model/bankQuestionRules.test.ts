/*
 * Checks the rules of the question bank: which errors a question gets, how typed values are
 * brought into stored form, and what counts as a duplicate. The tables start from one good
 * question and change a few fields at a time, so an expected error can be traced to its change.
 */
import { expect, test } from "vitest";
import { BLANK_REINFORCEMENT_QUESTION } from "../api/bankQuestions";
import {
  isDuplicateBankQuestion,
  normalizeReinforcementQuestion,
  validateReinforcementQuestion,
  type QuestionInput,
} from "./bankQuestionRules";

const RATINGS = "applicable_review_ratings";
/**
 * Has to pass each check itself, or the other cases would list errors that are not theirs.
 */
const GOOD: QuestionInput = {
  prompt: "light?",
  options: ["光", "桥"],
  correct_answer: "光",
  explanation: "light 是光。",
  applicable_review_ratings: [1, 2],
};

test.each<[string, QuestionInput, string[]]>([
  ["a good question", {}, []],
  [
    "a blank one",
    BLANK_REINFORCEMENT_QUESTION,
    [
      "prompt 不能为空",
      "correct_answer 不能为空",
      "explanation 不能为空",
      "options 至少需要 2 个",
      `${RATINGS} 不能为空`,
    ],
  ],
  [
    "values of no list",
    { question_type: "spelling", quality_status: null, source_type: "" },
    ["question_type 不合法", "quality_status 不合法", "source_type 不合法"],
  ],
  ["options as one text", { options: "光| 桥\r\n灯" }, []],
  ["repeated options", { options: ["光", " 光 ", "桥"] }, ["options 不得重复"]],
  ["an answer with blanks", { correct_answer: " 光 " }, ["correct_answer 必须在 options 中"]],
  ["ratings as text", { applicable_review_ratings: "1,2" }, [`${RATINGS} 必须是数组`]],
  ["repeated ratings", { applicable_review_ratings: [1, 1] }, [`${RATINGS} 不得重复`]],
  ["an unknown rating", { applicable_review_ratings: [0] }, [`${RATINGS} 只能包含 1/2/3/4`]],
  ["no whole rating", { applicable_review_ratings: ["", 1.5] }, [`${RATINGS} 不能为空`]],
  ["a tag", { prompt: "x<y>z" }, ["题目内容不得包含 HTML"]],
  ["a tag in an option", { options: ["光", "<B>桥</b>"] }, ["题目内容不得包含 HTML"]],
  ["comparisons", { prompt: "1 < 2, a < b > c" }, []],
  ["a lost value", { explanation: " Null " }, ["题目内容不得包含 undefined/null"]],
])("the bank's verdict on %s", (_name, changes, errors) => {
  // The whole list is compared, so the order of the checks matters too. The blank question gets no
  // error about its answer not being among the options, since that check waits for two options.
  expect(validateReinforcementQuestion({ ...GOOD, ...changes }).errors).toEqual(errors);
});

test("what is stored is in order, whatever it was typed like", () => {
  // Names count in any case, 9 is cut to 5, and 0, blanks and unknown words become 1. A fraction
  // such as 2.5 is kept.
  const levels = ["HARD", "college", 9, 0, "", "soon", "2.5", null];
  expect(
    levels.map(
      (level) => normalizeReinforcementQuestion({ difficulty_level: level }).difficulty_level,
    ),
  ).toEqual([4, 3, 5, 1, 1, 1, 2.5, 1]);

  const { question, warnings } = validateReinforcementQuestion({
    ...GOOD,
    applicable_review_ratings: ["3", 1],
  });
  // The text "3" becomes a number and moves behind 1. As 2 is skipped there is a warning, yet no
  // error is expected from it.
  expect(question.applicable_review_ratings).toEqual([1, 3]);
  expect(warnings).toHaveLength(1);
});

// A null sense equals none given, and other options do not make another question.
test.each<[string, QuestionInput, boolean]>([
  ["the same question", { sense_id: null, options: ["x"] }, true],
  ["a rejected one", { quality_status: "rejected" }, false],
  ["one for another sense", { sense_id: "s" }, false],
  ["one for another level", { learner_level: "college" }, false],
])("%s in the bank", (_name, changes, isDuplicate) => {
  const question = normalizeReinforcementQuestion(GOOD);
  // The changes go to the existing question, whose status is the one that counts.
  expect(isDuplicateBankQuestion({ ...question, ...changes }, question)).toBe(isDuplicate);
});
