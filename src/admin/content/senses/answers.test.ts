/*
 * Follows one small batch through the text side of the work: the prompt lines, the parsing of an
 * answer, the checks made while pasting, and the preview with its CSV. The tests share a batch and
 * a fixed time, and each builds its own answer. The last one chains the steps, since ignoring and
 * editing return new results that the preview is then built from.
 */
import { describe, expect, test } from "vitest";
import { buildImportPreview, previewCsv } from "./importPreview";
import { editRow, ignoreRow, parseWordSenseAnswer } from "./parsedRows";
import { detectPastedLines } from "./pasteDetection";
import { buildWordSenseBatch } from "./senseBatch";
import { buildWordSensePrompt } from "./sensePrompt";

const NOW = new Date("2026-01-05T08:00:00Z");

/**
 * Only w1 has a word record. Its translation holds a line break and a pipe, both of which would
 * break a prompt of one line per word and pipes between columns.
 */
const batchOf = (ids: string[]) =>
  buildWordSenseBatch(
    { id: "p1", name: "方案", status: "available" },
    { id: "b1", batch_no: 2, word_ids: ids },
    [{ id: "w1", word: "bank", pos: "N.", translation: "n. 银行\r\nv. 存|钱", definition: null }],
    NOW,
  );
/**
 * The empty id takes no number: w1 becomes 001 and w2 becomes 002.
 */
const batch = batchOf(["w1", "", "w2"]);
const parse = (...lines: string[]) => parseWordSenseAnswer(lines.join("\r\n"), batch.mapping, NOW);

test("every word of a batch becomes one line of five columns, found or not", () => {
  const { prompt_text } = buildWordSensePrompt(batch, NOW);
  expect(prompt_text.split("\n").slice(-2)).toEqual(["001|bank|n|n. 银行 v. 存 钱|", "002|w2|||"]);
  // Numbers are padded to three digits but not cut to them, so 1000 follows 999.
  const many = batchOf(Array.from({ length: 1000 }, (_, index) => `w${index}`));
  expect([...many.mapping.keys()].slice(-2)).toEqual(["999", "1000"]);
});

describe("one line", () => {
  // The parser gives a row one status while the paste check counts each problem. The fifth line
  // lacks both meaning and frequency: two problems, but the status names the frequency.
  test.each([
    ["001 | Noun. | 银行 | a place | 2.0", "valid", 0],
    ["001|n|银行|a place|1|", "format_error", 1],
    ["1|vt|银行|a place|1", "unknown_code", 2],
    ["001|vt|银行|a place|9", "invalid_pos", 2],
    ["001|n||a place|", "invalid_frequency", 2],
    ["001|n||a place|1", "format_error", 1],
    ["001|n|一二三四五六七八九十一|a place|1", "low_quality", 0],
    ["编号|词性|中文义项|英文提示|频率等级", "unknown_code", 3],
  ])("%s is %s", (line, status, problems) => {
    expect(parse(line).rows[0]?.status).toBe(status);
    expect(detectPastedLines(line, batch.mapping).sample_errors).toHaveLength(problems);
  });
});

test("a check that finds something warns while there is a good line, and fails without one", () => {
  const good = "001|n|银行|a place|1";
  // The last line break makes a fourth, empty line. One of the two words is covered, hence 50.
  const mixed = detectPastedLines(`${good}\n${good}\n001|vt|x|y|1\n`, batch.mapping);
  expect(mixed.checks).toMatchObject({ code: "passed", pos: "warning", completeness: "warning" });
  expect(mixed).toMatchObject({ total_lines: 4, valid_lines: 2, duplicate_lines: 1 });
  expect(mixed.coverage_rate).toBe(50);
  expect(detectPastedLines("x", batch.mapping).checks.format).toBe("failed");
  expect(detectPastedLines(" \n", batch.mapping).checks.format).toBe("pending");
});

test("of two equal rows neither counts until one is ignored; an edit brings it back", () => {
  // The first and third lines are equal although case, spacing and frequency differ.
  const twice = parse("001|n|银行|a  Place|1", "", "001|n|银行|a place|2.0", "002|n|河岸");
  expect(twice.rows.map(({ status }) => status)).toEqual([
    "duplicate",
    "duplicate",
    "format_error",
  ]);
  const once = ignoreRow(twice, batch.mapping, 1);
  expect(once.rows.map(({ status }) => status)).toEqual(["ignored", "valid", "format_error"]);
  expect(once.frequencyStats).toEqual({ 1: 0, 2: 1, 3: 0, 4: 0 });
  const fields = { pos: "n", meaning_cn: '河"岸"', meaning_en: "=A1", frequency_level: "3" };
  const mended = editRow(once, batch.mapping, 4, fields);
  expect(mended.stats).toMatchObject({ total_lines: 4, valid_count: 2, coverage_rate: 100 });

  const preview = buildImportPreview(mended);
  expect(preview).toMatchObject({ importable_count: 2, skip_count: 1 });
  expect(previewCsv(preview.rows).split("\n").at(-1)).toBe(
    `"002","w2","n","河""岸""","'=A1","3","新增","valid"`,
  );
});
