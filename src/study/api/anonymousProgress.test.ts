// @vitest-environment jsdom
import { expect, test } from "vitest";
import { readAnonChallengeProgress } from "./anonymousProgress";

const questions = [{ question_id: "q1" }, { question_id: "q2" }];
const progress = {
  anonToken: "token",
  questions,
  totalCount: 2,
  currentIndex: 1,
  phase: "active",
  claimedEmail: null,
} as const;

test.each([
  ["the position reached", {}, progress],
  ["a finished attempt", { currentIndex: null }, { ...progress, currentIndex: null }],
  ["a record without a count", { totalCount: 0 }, progress],
  ["no position", { currentIndex: undefined }, null],
  ["a position behind the end", { currentIndex: 2 }, null],
  ["a position between two questions", { currentIndex: 0.5 }, null],
  ["a position that is a text", { currentIndex: "length" }, null],
  ["no questions", { questions: [], currentIndex: 0 }, null],
  ["a damaged question", { questions: [null, ...questions] }, null],
  ["no list", { questions: { 1: "q2" } }, null],
  ["no token", { anonToken: "" }, null],
])("%s", (_case, changes, expected) => {
  localStorage.setItem("quillmere:anonChallenge:set", JSON.stringify({ ...progress, ...changes }));
  expect(readAnonChallengeProgress("set")).toEqual(expected);
});
