/*
 * Checks how parts of speech are shortened and prompt fields are kept on one line.
 */
import { expect, test } from "vitest";
import { cleanPromptField, normalizeAnswerPos } from "./answerFormat";

// "constructor" exists on every plain object, so an unguarded alias lookup would find a function.
test.each([
  ["Adjective.", "adj"],
  [" INT ", "interj"],
  ["m", "num"],
  ["vt", "vt"],
  ["constructor", "constructor"],
  ["", ""],
])("the part of speech %j reads as %j", (written, read) => {
  expect(normalizeAnswerPos(written)).toBe(read);
});

test("no text breaks a prompt's line", () => {
  expect(cleanPromptField("n. 银行\r\nv. 存|钱\n")).toBe("n. 银行 v. 存 钱");
  expect(cleanPromptField(null)).toBe("");
});
