/*
 * Tests the template generator together with the helpers that clean meanings and choose wrong
 * answers. Tables of cases cover the helpers first, then one shared source with deliberate traps
 * runs through the whole generator. The generated questions must also pass the validation that the
 * editor applies before saving.
 */
import { expect, test } from "vitest";
import type { WordV2 } from "@/words/api/records";
import { validateReinforcementQuestion } from "../model/bankQuestionRules";
import { rankDistractorWords } from "./distractorWords";
import { generateTemplateQuestions, type TemplateSource } from "./generateTemplateQuestions";
import { cleanChineseMeaning, isCompatibleMeaning } from "./questionTexts";

// Covers what cleaning removes: parts of speech, bracketed remarks, markup, repeats and text
// without Chinese. Brackets around the first meaning are only opened, and （人名） stays because it
// marks a name. Of 光, 灯 and 火 just the first two remain, and an overlong explanation leaves
// nothing.
test.each([
  ["n. 苹果；苹果树 (apple tree)", "苹果；苹果树"],
  ["vt.点燃 [网络] 照亮", "点燃；照亮"],
  ["光（light）, 光、灯/火。", "光；灯"],
  ["(水果)苹果", "水果；苹果"],
  ["史密斯（人名）、桥（牌，戏）", "史密斯（人名）；桥"],
  ["<b>轻的</b>\nadj. not heavy", "轻的"],
  ["a kind of fruit", ""],
  ["一个长得根本放不进选项里的解释", ""],
])("the meaning in %j", (text, meaning) => {
  expect(cleanChineseMeaning(text)).toBe(meaning);
});

// A wrong answer must not be arguably right. Refused here are a meaning contained in the right one
// or containing one of its parts, the same characters in another order, and a text that is not
// Chinese.
test.each([
  ["桥梁", "n. 河岸", true],
  ["桥梁", "桥", false],
  ["桥梁；纽带", "大桥梁", false],
  ["高兴的", "兴高的", false],
  ["桥梁", "bridge", false],
])("beside %s, %s may be a wrong answer: %s", (correct, candidate, isWrong) => {
  expect(isCompatibleMeaning(correct, candidate)).toBe(isWrong);
});

const word = (text: string, translation: string, more: Partial<WordV2> = {}): WordV2 => ({
  id: `id_${text}`,
  word: text,
  translation,
  ...more,
});

// All candidates of a row score alike, so those that fit keep the order in which they were given.
// The refused ones are too near in spelling, the same word, or of another shape.
test.each([
  ["nation", ["national", "country", "Nation"], ["country"]],
  ["happy", ["happen", "happy hour", "USA", "happiness"], ["happen", "happiness"]],
  ["act", ["actor", "don't"], ["actor"]],
  ["USA", ["NATO", "Paris", "usage"], ["NATO"]],
  ["Paris", ["London", "NATO", "smith"], ["London", "smith"]],
])("the wrong answers that fit %s", (target, candidates, fitting) => {
  // Only "smith" gets the remark 人名, which makes it a proper noun despite its small letter and
  // lets it stand beside "Paris".
  const named = (text: string) => word(text, text === "smith" ? "人名" : "义");
  const ranked = rankDistractorWords(named(target), candidates.map(named));
  expect(ranked.map((other) => other.word)).toEqual(fitting);
});

// town scores 5 by the tag gk, compared without regard to case, and by n. river gets 1 each for
// collins and frq, and run gets 2 for v, so they tie at 2 and keep their given order. bridge
// scores 0.
test("the most similar words come first", () => {
  const target = word("light", "光", { tag: "cet4 gk", pos: "n:60/v:40", collins: 5, frq: 300 });
  const ranked = rankDistractorWords(target, [
    word("bridge", "桥"),
    word("river", "河", { collins: 4, frq: 2300 }),
    word("run", "跑", { pos: "v:100" }),
    word("town", "城镇", { tag: "GK", pos: "n:100" }),
  ]);
  expect(ranked.map((other) => other.word)).toEqual(["town", "river", "run", "bridge"]);
});

/**
 * Holds a trap for most kinds: the word itself among its synonyms and as its only antonym, an
 * example without a sentence, and a sentence with a semicolon. gleam and lantern share a meaning
 * with the target, so neither may turn up as a wrong answer. The empty questionTypes asks for
 * every kind.
 */
const SOURCE: TemplateSource = {
  word: word("light", "n. 光；灯"),
  senses: [
    { id: "s1", meaning_cn: "光", meaning_en: "brightness" },
    { id: "s2", meaning_cn: "轻的" },
  ],
  advancedContent: {
    synonyms: [{ word: "Light" }, { word: "glow" }, { word: "shine" }],
    antonyms: [{ word: "light" }],
    word_family: ["lighten"],
    collocations: [{ sense_zh: "光", items: [{ phrase: "bright light" }] }],
    curated_examples: [
      { translation: "光" },
      { sentence: "Late; turn off the light.", meaning: "灯" },
    ],
    structure: { parts: [], logic_zh: "单个词根" },
  },
  examProfile: "cet4",
  learnerLevel: "college",
  questionTypes: [],
  maxQuestions: 20,
  distractorWords: [
    word("shine", "照耀"),
    word("gleam", "光"),
    word("lantern", "灯；光"),
    word("bridge", "桥", { advanced_content: { collocations: ["cross a bridge"] } }),
    word("river", "河", { advanced_content: { structure: { summary: "无词缀" } } }),
  ],
  distractorSenses: [{ word: "town", meaning_cn: "城镇" }],
};

test("every kind of question is generated in its order, with one right answer", () => {
  const { questions, skipped } = generateTemplateQuestions(SOURCE);
  // The wrong options are sorted here and in the expectation, so the test does not depend on where
  // the generator places them.
  const summary = questions.map(({ question_type, correct_answer, options }) => [
    question_type,
    correct_answer,
    (options as string[]).filter((option) => option !== correct_answer).toSorted(),
  ]);
  // shine is missing beside glow because it is a synonym as well and would be a second right
  // answer. A kind can do with a single wrong option, as the collocation and structure questions
  // show.
  expect(summary).toEqual([
    ["en_to_cn", "光", ["桥", "河", "照耀"].toSorted()],
    ["cn_to_en", "light", ["bridge", "river", "shine"]],
    ["sense_discrimination", "光", ["桥", "照耀", "轻的"].toSorted()],
    ["synonym_choice", "glow", ["bridge", "river"]],
    ["word_family_choice", "lighten", ["bridge", "river", "shine"]],
    ["collocation_choice", "bright light", ["cross a bridge"]],
    ["example_meaning_choice", "灯", ["桥", "河", "照耀"].toSorted()],
    ["word_structure_choice", "单个词根", ["无词缀"]],
  ]);
  // The sentence has to arrive whole: cut at the semicolon, it would lose the very word that is
  // asked about.
  expect(questions[6]?.prompt).toMatch(/\nLate; turn off the light\.$/);
  expect(skipped).toEqual([{ question_type: "antonym_choice", reason: "missing_antonyms" }]);
  expect(
    questions.map((question) => validateReinforcementQuestion(question).errors).flat(),
  ).toEqual([]);
});

test("questions beyond the limit are dropped, and what cannot be asked has a reason", () => {
  // The one skipped entry is again the antonym question. What falls to the limit is not reported
  // as skipped.
  const few = generateTemplateQuestions({ ...SOURCE, maxQuestions: 2 });
  expect(few.questions.map(({ question_type }) => question_type)).toEqual(["en_to_cn", "cn_to_en"]);
  expect(few.skipped).toHaveLength(1);

  // Without a translation, senses or advanced content no kind has anything to ask, so each of the
  // nine gives its reason, in the order of generation. Both translation kinds lack the same thing
  // and share one reason.
  const bare = { ...SOURCE, word: word("light", ""), senses: [], advancedContent: null };
  const { questions, skipped } = generateTemplateQuestions(bare);
  expect(questions).toEqual([]);
  expect(skipped.map(({ reason }) => reason)).toEqual([
    "missing_clean_meaning",
    "missing_clean_meaning",
    "insufficient_word_senses",
    "missing_synonyms",
    "missing_antonyms",
    "missing_word_family",
    "missing_collocations",
    "missing_traceable_example",
    "missing_structure",
  ]);
});
