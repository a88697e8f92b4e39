/*
 * Checks pasted text line by line and sums up the outcome, without building rows from it. Each
 * distinct line is judged once, and its faults feed the line counts, the state of the five checks
 * and a short list of samples. The verdicts are kept for each mapping until the next call, so
 * after a small change only lines with new text are judged.
 */
import {
  ANSWER_COLUMNS,
  ANSWER_FORMAT,
  answerColumns,
  answerLines,
  EMPTY_MEANING_MESSAGE,
  INVALID_FREQUENCY_MESSAGE,
  INVALID_POS_MESSAGE,
  isAnswerPos,
  normalizeAnswerPos,
  POS_KEYS_TEXT,
  readFrequencyRank,
  WRONG_COLUMNS_MESSAGE,
} from "../api/answerFormat";
import type { WordSenseBatch } from "./senseBatch";

type Check = "format" | "code" | "pos" | "frequency" | "completeness";
type CheckState = "pending" | "passed" | "warning" | "failed";

/** What a pasted answer looks like before it is taken apart. */
export interface PasteDetection {
  total_lines: number;
  valid_lines: number;
  /**
   * Empty lines count neither here nor in `valid_lines`, only in `total_lines`.
   */
  invalid_lines: number;
  /** Further copies of a line; each may be valid in itself. */
  duplicate_lines: number;
  covered_codes: number;
  expected_codes: number;
  /** Percent. */
  coverage_rate: number;
  checks: Record<Check, CheckState>;
  sample_errors: readonly { line: number; reason: string }[];
}

export const PASTE_CHECKS: readonly { key: Check; title: string; description: string }[] = [
  { key: "format", title: "格式检测", description: `检测是否符合 5 列格式（${ANSWER_FORMAT}）` },
  { key: "code", title: "编号检测", description: "检测编号是否在当前批次范围内" },
  { key: "pos", title: "词性检测", description: `检测词性是否为有效值：${POS_KEYS_TEXT}` },
  { key: "frequency", title: "频率等级检测", description: "检测频率等级是否为 1-4 的整数" },
  { key: "completeness", title: "完整性检测", description: "检测是否存在空行、缺列或格式错误" },
];

const MAX_SAMPLES = 8;

interface Verdict {
  code: string;
  /** The reasons against the line, by check. */
  faults: readonly (readonly [Check, string])[];
}

function judgeLine(line: string, mapping: WordSenseBatch["mapping"]): Verdict {
  const columns = answerColumns(line);
  const [code = "", pos = "", meaning, hint, level = ""] = columns;
  // Stops at this one fault, because the fields of such a line can't be told apart reliably.
  // Otherwise all four remaining checks run, and one line may fail several.
  if (columns.length !== ANSWER_COLUMNS)
    return { code, faults: [["format", WRONG_COLUMNS_MESSAGE]] };
  const faults: [Check, string][] = [];
  if (!mapping.has(code)) faults.push(["code", `未知编号：${code || "(空)"}`]);
  if (!isAnswerPos(normalizeAnswerPos(pos))) faults.push(["pos", INVALID_POS_MESSAGE]);
  if (!meaning || !hint) faults.push(["completeness", EMPTY_MEANING_MESSAGE]);
  if (!readFrequencyRank(level)) faults.push(["frequency", INVALID_FREQUENCY_MESSAGE]);
  return { code, faults };
}

/** The lines of the last text: a key changes one of thousands. */
const lastVerdicts = new WeakMap<WordSenseBatch["mapping"], ReadonlyMap<string, Verdict>>();

export function detectPastedLines(
  answer: string,
  mapping: WordSenseBatch["mapping"],
): PasteDetection {
  // Text of nothing but white space counts as no lines at all, which leaves every check pending.
  const lines = answer.trim() ? answerLines(answer) : [];
  const known = lastVerdicts.get(mapping);
  // Built afresh for each call and then stored in place of the old map, so verdicts of lines that
  // have gone don't pile up.
  const verdicts = new Map<string, Verdict>();
  const covered = new Set<string>();
  const failed = new Set<Check>();
  const samples: { line: number; reason: string }[] = [];
  let valid = 0;
  let invalid = 0;

  for (const [index, line] of lines.entries()) {
    if (!line) {
      failed.add("completeness");
      continue;
    }
    // A verdict depends only on the line's text and the mapping, never on its position, so it can
    // be reused. This holds as long as a mapping isn't altered after its first use.
    const verdict = verdicts.get(line) ?? known?.get(line) ?? judgeLine(line, mapping);
    verdicts.set(line, verdict);
    for (const [check, reason] of verdict.faults) {
      failed.add(check);
      // A wrong column count also fails the completeness check, which `judgeLine` itself reports
      // only for empty meanings.
      if (check === "format") failed.add("completeness");
      // Samples are counted by fault, not by line: a line with three faults takes three of the
      // eight places.
      if (samples.length < MAX_SAMPLES) samples.push({ line: index + 1, reason });
    }
    if (verdict.faults.length > 0) {
      invalid += 1;
    } else {
      valid += 1;
      covered.add(verdict.code);
    }
  }
  lastVerdicts.set(mapping, verdicts);

  const stateOf = (check: Check): CheckState => {
    if (valid + invalid === 0) return "pending";
    if (!failed.has(check)) return "passed";
    // One valid line is enough to soften a failed check to a warning.
    return valid > 0 ? "warning" : "failed";
  };
  // `verdicts` holds one entry for each distinct line, so the lines A, A, B, A give 4 - 2 = 2
  // further copies.
  return {
    total_lines: lines.length,
    valid_lines: valid,
    invalid_lines: invalid,
    duplicate_lines: valid + invalid - verdicts.size,
    covered_codes: covered.size,
    expected_codes: mapping.size,
    coverage_rate: mapping.size ? Math.round((covered.size / mapping.size) * 100) : 0,
    checks: {
      format: stateOf("format"),
      code: stateOf("code"),
      pos: stateOf("pos"),
      frequency: stateOf("frequency"),
      completeness: stateOf("completeness"),
    },
    sample_errors: samples,
  };
}
