import { expect, test } from "vitest";
import {
  buildWordFeedbackPayload,
  getFeedbackModuleLabel,
  MODULE_ZH_LABELS,
  moduleKeyFromZhLabel,
} from "./feedback";

test("a report's label leads to the module that can be edited, and to none for other blocks", () => {
  const keys = [...Object.keys(MODULE_ZH_LABELS), "senses", "toString", "", null].map(
    (label) => [label, moduleKeyFromZhLabel(label)] as const,
  );
  expect(keys.filter(([, key]) => key)).toEqual([
    ["核心含义", "senses"],
    ["结构拆解", "structure"],
    ["词族关联", "word_family"],
    ["搭配用法", "collocations"],
    ["近义词辨析", "synonyms"],
    ["反义词", "antonyms"],
    ["精选例句", "curated_examples"],
    ["词义演化", "semantic_evolution"],
  ]);
});

test("a module goes by its key, then by its label, then by what was given", () => {
  const nameOf = (module: Parameters<typeof getFeedbackModuleLabel>[0]) =>
    getFeedbackModuleLabel(module, (key) => key.replace("wordDetail.moduleNames.", ""));
  expect(nameOf({ moduleKey: "word_family", moduleZhLabel: "讨论区" })).toBe("wordFamily");
  expect(nameOf({ moduleKey: "other", moduleZhLabel: "讨论区" })).toBe("discussion");
  expect(nameOf({ moduleKey: "other", moduleZhLabel: "新板块" })).toBe("新板块");
  expect(nameOf({})).toBe("");
});

test("a report on other content names its target in place of the word", () => {
  const report = {
    wordId: "w1",
    wordText: "light",
    module: "音频",
    target: { type: "custom_passage", ref: "p1" },
    userEmail: undefined,
    description: " noise ",
  };
  expect(buildWordFeedbackPayload(report)).toEqual({
    target_type: "custom_passage",
    target_ref: "p1",
    target_label: null,
    module: "音频",
    feedback_type: "音频",
    description: "noise",
    content: "noise",
    user_email: "",
    status: "pending",
  });
  expect(buildWordFeedbackPayload({ ...report, description: " \n" })).toBeNull();
});
