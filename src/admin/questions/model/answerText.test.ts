/*
 * Checks both directions of the exchange: how the lines of an answer are judged, and how items and
 * a template become prompt text. The judging tests compare line number, code, status and reason of
 * each row, so the numbering of lines is covered too.
 */
import { expect, test } from "vitest";
import { parseAnswerText } from "./answerText";
import { fillPromptVariables, formatBatchItemLine, normalizeItemCode } from "./batchItems";

const items = ["01S1", "01S2", "02S1", "03S1"].map((code) => ({ code, word: "stock", pos: "n" }));
const POOL = "储存;;发行;;提供";

/**
 * Joined with carriage returns and a padded batch id, so each call also relies on the trimming.
 */
const judge = (lines: readonly string[], handler = "choice_fixed_stem", taken: string[] = []) =>
  parseAnswerText(["BATCH| qb1 ", ...lines].join("\r\n"), handler, items, taken).rows.map(
    ({ lineNo, code, status, reason }) => [lineNo, code, status, reason],
  );

test("the first good line for an item counts, and a refused one claims nothing", () => {
  const lines = [
    `01-S1|备有`,
    "",
    `01-S01|备有|${POOL}`,
    `01S1|库存|${POOL}`,
    `02S1|备有|${POOL}`,
    `09S1|备有`,
    `03S1|备有|储存;;;;发行;;`,
    `01S2|储存|${POOL}`,
    `01S2||${POOL}`,
  ];
  const duplicate = "重复 code，本阶段每个 item 只允许 1 题";
  // undefined selects the default handler, whose lines hold two fields after the code; 02S1 is
  // passed as taken and so refused at its first good line.
  expect(judge(lines, undefined, ["02S1"])).toEqual([
    [2, "01S1", "format_error", "格式错误，应为 code|correct_option|distractor_pool"],
    [3, "01S1", "ok", ""],
    [4, "01S1", "duplicate", duplicate],
    [5, "02S1", "duplicate", duplicate],
    [6, "09S1", "missing_code", "code 不存在：09S1"],
    [7, "03S1", "too_few_distractors", "干扰项不足"],
    [8, "01S2", "format_error", "干扰项包含正确答案"],
    [9, "01S2", "format_error", "correct_option 为空"],
  ]);
});

test("a type's handler decides what a line holds", () => {
  expect(judge([`01S1|The house was full.|house|观众|${POOL}`], "choice_with_context")).toEqual([
    [2, "01S1", "ok", ""],
  ]);
  // The second sentence has the word itself where the blank belongs.
  expect(
    judge(
      [`01S1|It ______ art.|houses|${POOL}`, `01S2|It houses art.|houses|${POOL}`],
      "sentence_cloze_choice",
    ),
  ).toEqual([
    [2, "01S1", "ok", ""],
    [3, "01S2", "format_error", "sentence_with_blank 必须包含 ______"],
  ]);
});

test("an answer without its batch has no lines", () => {
  // The only line is taken for the header, fails as such and is not judged as an answer.
  expect(parseAnswerText(`01S1|备有|${POOL}`, "", items)).toEqual({
    batchId: "",
    rows: [],
    errors: [{ lineNo: 1, code: "", rawLine: "", reason: "第一行不是 BATCH|batch_id" }],
  });
});

// Hyphenated codes lose the hyphen, the sense's leading zero and a "W" part; the others are merely
// trimmed, with case and digits kept.
test.each([
  ["01-S01", "01S1"],
  ["03-S02", "03S2"],
  ["12-W3", "12"],
  ["03-w1", "03"],
  [" 01s1 ", "01s1"],
  ["3S2", "3S2"],
])("the code %s reads %s", (written, read) => {
  expect(normalizeItemCode(written)).toBe(read);
});

test("an item stays one line, and no text of it has a meaning of its own", () => {
  // A line break or "|" inside a meaning would split the line or shift its fields, so both become
  // blanks. A null frequency is written as 0.
  const line = formatBatchItemLine({
    code: "01-S1",
    word: "cost",
    pos: "n",
    meaning_cn: "n. 价格\nv. 花费|值",
    meaning_en: "$& {{difficulty_rank}}",
    word_frequency: { collins: 5, bnc: null, frq: 300 },
  });
  expect(line).toBe("01S1|cost|n|n. 价格 v. 花费 值|$& {{difficulty_rank}}|5,0,300");
  const filled = fillPromptVariables(
    "{{batch_items}}\n{{questions_per_item}} {{batch_added_prompt}}",
    {
      batchId: "qb1",
      items: line,
      addedPrompt: "{{batch_id}}",
      questionsPerItem: 0,
      difficultyRanks: "2",
    },
  );
  // "$&" survives, though a plain replacement text would expand it. The marker inside the item's
  // meaning is filled with 2, the one in the added prompt stays, and 0 questions per item reads 1.
  expect(filled).toBe("01S1|cost|n|n. 价格 v. 花费 值|$& 2|5,0,300\n1 {{batch_id}}");
});
