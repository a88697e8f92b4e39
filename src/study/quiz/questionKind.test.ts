import { expect, test } from "vitest";
import { getQuestionTypeBadge, promptRevealsAnswer, resolveQuestionKind } from "./questionKind";

test.each([
  [{ semantic_kind: "Meaning_Choice_CN_v1", skill_type: "cn_to_en" }, "en_to_cn"],
  [{ effective_question_type: { semantic_kind: "meaning_to_word_choice" } }, "cn_to_en"],
  [{ semantic_kind: "spelling", template_id: "en_to_en_definition_choice" }, "en_to_en_definition"],
  [{ effective_question_type: { display_name: "**中文选英文**" } }, "cn_to_en"],
  [{ question_type: "choice", question_type_display: "Word to  Meaning" }, "en_to_cn"],
  [{ semantic_kind: "spelling", skill_type: "dictation" }, "spelling"],
  [{ semantic_kind: "constructor" }, "constructor"],
  [{}, ""],
])("the kind of %j", (question, kind) => {
  expect(resolveQuestionKind(question)).toBe(kind);
});

test.each([
  [{ prompt: "哪个词是 **Light**？", correct_answer: "light" }, true],
  [{ prompt: "“光”是 lighten 吗？", word: "LIGHT", correct_option: "lamp" }, true],
  [{ prompt: "哪个词的意思是“光”？", correct_answer: "light", word_text: "light" }, false],
  [{ prompt: "哪个词的意思是“光”？", correct_answer: " ** " }, false],
  [{ prompt: "What is light?", correct_answer: "light", semantic_kind: "en_to_cn" }, false],
])("whether %j reveals its answer", (question, reveals) => {
  expect(promptRevealsAnswer({ semantic_kind: "cn_to_en", ...question })).toBe(reveals);
});

test.each([
  [{ question_type_display: " 句中\n词义 ", skill_type: "meaning" }, "句中 词义"],
  [{ effective_question_type: { stable_key: "Single_Choice" } }, ""],
])("the badge of %j", (question, badge) => {
  expect(getQuestionTypeBadge(question)).toBe(badge);
});
