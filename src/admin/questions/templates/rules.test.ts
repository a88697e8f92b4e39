/*
 * Pins down the pure rules behind the template editors: the next version number, which variables
 * are refused, which template a preview card gets and which options it offers.
 */
import { expect, test } from "vitest";
import { pickPreviewTemplate, previewOptions } from "./benchRules";
import { findUnsupportedPromptVariables, findUnsupportedStemVariables } from "./templateVariables";
import { nextPromptVersionNo } from "./versionRules";

// Parts compare as numbers, so v1.10.0 comes after v1.9.0, and the patch falls back to 0. Entries
// not of the form v1.2.3 are ignored, as if there were none.
test.each([
  [[], "v1.0.0"],
  [["v1.0.0", "v1.3.0", "v1.2.7"], "v1.4.0"],
  [["v2.0.0", "v1.9.0"], "v2.1.0"],
  [["v1.9.0", "v1.10.0"], "v1.11.0"],
  [["1.0", "v1.0", "v3.0.0-beta", null], "v1.0.0"],
])("after the versions %j comes %s", (numbers, next) => {
  expect(nextPromptVersionNo(numbers.map((version_no) => ({ version_no })))).toBe(next);
});

// Single braces are no prompt variable, spaces and case count, and a repeated variable is reported
// once.
test.each([
  ["{{batch_id}} {word} {{batch_items}}", []],
  ["{{ batch_id }} {{Batch_id}} {{batch_id}} {{ batch_id }}", ["{{ batch_id }}", "{{Batch_id}}"]],
])("a prompt with %s is refused for %j", (prompt, unsupported) => {
  expect(findUnsupportedPromptVariables(prompt)).toEqual(unsupported);
});

// Order follows first appearance. "constructor" is a name that plain objects inherit, so it would
// be found if the handlers were looked up in one instead of a `Map`.
test.each([
  ["{word} {context} {x} {context}", "choice_fixed_stem", ["{context}", "{x}"]],
  ["{word} {context} {target_text}", "choice_with_context", []],
  ["{{batch_id}} {sentence_with_blank}", "sentence_cloze_choice", ["{batch_id}"]],
  ["{word}", "constructor", ["{word}"]],
])("a stem with %s for %s is refused for %j", (stem, handler, unsupported) => {
  expect(findUnsupportedStemVariables(stem, handler)).toEqual(unsupported);
});

/**
 * Ids are the places in the list, so mode "0" names the first template.
 */
const templates = (...statuses: string[]) =>
  statuses.map((status, index) => ({ id: `${index}`, status }));

// With the active ones at 1 and 2, positions 0, 1 and 2 take them in turn as 1, 2, 1. A named
// template is used even when disabled.
test.each([
  [["disabled", "active", "active"], "random_active", ["1", "2", "1"]],
  [["disabled", "active", "active"], "first_active", ["1", "1", "1"]],
  [["disabled", "active", "active"], "0", ["0", "0", "0"]],
  [["disabled", "active", "active"], "gone", ["1", "1", "1"]],
  [["disabled", "draft"], "random_active", ["0", "0", "0"]],
])("of %j, chosen by %s, the cards get %j", (statuses, mode, ids) => {
  const given = templates(...statuses);
  expect(ids.map((_, position) => pickPreviewTemplate(given, mode, position)?.id)).toEqual(ids);
});

// The cut to four comes before the sorting, so "一" and "二" drop out and the right option is always
// among those shown.
test("a card offers the right option and the first three others, in Chinese order", () => {
  const row = { correct_option: "中", distractor_pool: ["啊", "八", "三", "一", "二"] };
  expect(previewOptions(row)).toEqual(["啊", "八", "三", "中"]);
});
