/*
 * Turns the text of an answer into rows, one for each line that isn't empty, and judges every row
 * against the batch's mapping. A first parse, an edit and an ignore all end in the same validation
 * of the whole set, which counts copies, sets each status and derives the figures from the judged
 * rows. Nothing is changed in place: each call returns a new result that takes the place of the
 * old one. The result doesn't carry the mapping, so callers must hand in that of the same batch
 * each time.
 */
import {
  ANSWER_COLUMNS,
  answerColumns,
  answerLines,
  EMPTY_MEANING_MESSAGE,
  FREQUENCY_RANKS,
  type FrequencyRank,
  INVALID_FREQUENCY_MESSAGE,
  INVALID_POS_MESSAGE,
  isAnswerPos,
  normalizeAnswerPos,
  readFrequencyRank,
  WRONG_COLUMNS_MESSAGE,
} from "../api/answerFormat";
import type { WordSenseBatch } from "./senseBatch";

export const PARSED_ROW_STATUS_LABELS = {
  valid: "通过",
  low_quality: "低质量提示",
  duplicate: "重复数据",
  unknown_code: "未知编号",
  format_error: "格式错误",
  invalid_pos: "词性错误",
  invalid_frequency: "频率错误",
  ignored: "已忽略",
} as const;

export type RowStatus = keyof typeof PARSED_ROW_STATUS_LABELS;

/**
 * Statuses that `invalid_count` leaves out. An ignored row therefore counts as neither valid,
 * invalid nor a warning, though `total_lines` still includes it.
 */
const MILD_STATUSES: readonly RowStatus[] = ["valid", "low_quality", "ignored"];

/** What an editor may change in a row. */
export interface RowFields {
  pos: string;
  meaning_cn: string;
  meaning_en: string;
  frequency_level: string;
}

/** One line of an answer, which is one sense. */
export interface ParsedSenseRow extends RowFields {
  /**
   * Counted from 1 over all lines, empty ones included, so the numbers may have gaps. `changeRow`
   * finds its row by it, so it has to stay unique within a result.
   */
  line_number: number;
  raw_line: string;
  /**
   * Taken from the line as it was pasted. An edit doesn't update it, which is why `faultOf` passes
   * over it for edited rows.
   */
  column_count: number;
  code: string;
  /** Empty while the code belongs to no word of the batch. */
  word_id: string;
  word: string;
  status: RowStatus;
  error_reason: string;
  ignored: boolean;
  edited: boolean;
}

interface WordSenseParseStats {
  total_lines: number;
  valid_count: number;
  invalid_count: number;
  warning_count: number;
  duplicate_count: number;
  covered_code_count: number;
  expected_code_count: number;
  /** Percent. */
  coverage_rate: number;
  avg_senses_per_word: number;
}

export interface WordSenseParseResult {
  rows: readonly ParsedSenseRow[];
  /** All that somebody should look at, mere warnings included. */
  problemRows: readonly ParsedSenseRow[];
  stats: WordSenseParseStats;
  frequencyStats: Record<FrequencyRank, number>;
  parsedAt: Date;
  emptyLines: number;
}

type Mapping = WordSenseBatch["mapping"];

const MAX_HAN_CHARACTERS = 10;
const MAX_HINT_LENGTH = 120;

const plainText = (text: string) => text.trim().replace(/\s+/g, " ").toLowerCase();

/**
 * The frequency level is no part of the key, so two lines that differ only in their level are
 * still duplicates. Case and runs of spaces in the meanings make no difference either.
 */
const duplicateKey = ({ code, pos, meaning_cn, meaning_en }: ParsedSenseRow) =>
  [code, normalizeAnswerPos(pos), plainText(meaning_cn), plainText(meaning_en)].join("||");

/** The first reason against a row; an edited one is no longer judged by the columns it came with. */
function faultOf(
  row: ParsedSenseRow,
  mapping: Mapping,
  copies: number,
): [RowStatus, string] | null {
  // Has to come first: with a column too few or too many, fields may sit in the wrong places, and
  // the later reasons would mislead.
  if (!row.edited && row.column_count !== ANSWER_COLUMNS) {
    return ["format_error", WRONG_COLUMNS_MESSAGE];
  }
  if (!mapping.has(row.code)) return ["unknown_code", "编号不在当前批次中"];
  // Expects a part of speech that `validateWordSenseRow` has already normalized.
  if (!isAnswerPos(row.pos)) return ["invalid_pos", INVALID_POS_MESSAGE];
  if (!readFrequencyRank(row.frequency_level)) {
    return ["invalid_frequency", INVALID_FREQUENCY_MESSAGE];
  }
  if (!row.meaning_cn.trim() || !row.meaning_en.trim()) {
    return ["format_error", EMPTY_MEANING_MESSAGE];
  }
  // `copies` includes the row itself, so 1 means unique. With two equal rows both are marked, the
  // first as well, and ignoring one of them clears the other.
  return copies > 1 ? ["duplicate", "code、pos、中文义项和英文提示完全相同"] : null;
}

function warningsOf({ meaning_cn, meaning_en }: ParsedSenseRow): string {
  // Counts only characters of this range, so punctuation, digits and Latin letters don't use up
  // the limit of ten.
  const han = meaning_cn.match(/[\u4E00-\u9FA5]/g) ?? [];
  return [
    han.length > MAX_HAN_CHARACTERS && "中文义项超过 10 个汉字",
    meaning_en.length > MAX_HINT_LENGTH && "英文提示超过 120 字符",
  ]
    .filter(Boolean)
    .join("；");
}

function validateWordSenseRow(
  given: ParsedSenseRow,
  mapping: Mapping,
  copies: number,
): ParsedSenseRow {
  // Returns before any check, so an ignored row keeps its fields just as they were.
  if (given.ignored) return { ...given, status: "ignored", error_reason: "用户已忽略" };
  const item = mapping.get(given.code);
  const row = {
    ...given,
    word_id: item?.word_id || given.word_id,
    word: item?.word || given.word,
    pos: normalizeAnswerPos(given.pos),
  };
  const { code, pos, meaning_cn, meaning_en, frequency_level } = row;
  const warnings = warningsOf(row);
  // Warnings matter only where no fault was found; a row with both shows the fault alone.
  const [status, error_reason] = faultOf(row, mapping, copies) ?? [
    warnings ? "low_quality" : "valid",
    warnings,
  ];
  // Rebuilt from the five fields, so after an edit it shows the new values. Columns beyond the
  // fifth drop out of it, while `column_count` still tells of them.
  return {
    ...row,
    raw_line: [code, pos, meaning_cn, meaning_en, frequency_level]
      .map((field) => field.trim())
      .join("|"),
    status,
    error_reason,
  };
}

function countRows(
  rows: readonly ParsedSenseRow[],
  emptyLines: number,
  mapping: Mapping,
): WordSenseParseStats {
  const count = (test: (row: ParsedSenseRow) => boolean) => rows.filter(test).length;
  const usable = rows.filter(isUsable);
  const covered = new Set(usable.map(({ code }) => code)).size;
  // If 80 usable rows cover 30 of 40 numbers, coverage is 75 percent and the average 80 / 30 is
  // rounded to 2.67. An empty mapping or no usable row gives 0 instead of a division by zero.
  return {
    total_lines: rows.length + emptyLines,
    valid_count: count(({ status }) => status === "valid"),
    invalid_count: count(({ status }) => !MILD_STATUSES.includes(status)),
    warning_count: count(({ status }) => status === "low_quality"),
    duplicate_count: count(({ status }) => status === "duplicate"),
    covered_code_count: covered,
    expected_code_count: mapping.size,
    coverage_rate: mapping.size ? Math.round((covered / mapping.size) * 100) : 0,
    avg_senses_per_word: covered ? Math.round((usable.length / covered) * 100) / 100 : 0,
  };
}

export const isUsable = ({ status }: ParsedSenseRow) =>
  status === "valid" || status === "low_quality";

/** Judges all rows anew: one row decides whether another is a duplicate. */
function validateWordSenseRows(
  given: readonly ParsedSenseRow[],
  mapping: Mapping,
  { emptyLines, parsedAt }: Pick<WordSenseParseResult, "emptyLines" | "parsedAt">,
): WordSenseParseResult {
  const copies = new Map<string, number>();
  const keys = given.map(duplicateKey);
  for (const [index, row] of given.entries()) {
    const key = keys[index] ?? "";
    // Ignored rows don't count as copies, or a row would remain a duplicate of one that has been
    // set aside.
    if (!row.ignored) copies.set(key, (copies.get(key) ?? 0) + 1);
  }
  const rows = given.map((row, index) =>
    validateWordSenseRow(row, mapping, copies.get(keys[index] ?? "") ?? 0),
  );
  const frequencyStats = { 1: 0, 2: 0, 3: 0, 4: 0 };
  // Rows with a fault stay out of the frequency figures, even if their level could be read.
  for (const row of rows.filter(isUsable)) {
    const rank = readFrequencyRank(row.frequency_level);
    if (rank) frequencyStats[rank] += 1;
  }
  return {
    rows,
    problemRows: rows.filter(({ status }) => status !== "valid" && status !== "ignored"),
    stats: countRows(rows, emptyLines, mapping),
    frequencyStats,
    parsedAt,
    emptyLines,
  };
}

export function parseWordSenseAnswer(
  answer: string,
  mapping: Mapping,
  now: Date,
): WordSenseParseResult {
  const lines = answerLines(answer);
  const rows = lines.flatMap((line, index): ParsedSenseRow[] => {
    // An empty line makes no row, but its index is used up, so the rows after it keep the line
    // numbers of the pasted text.
    if (!line) return [];
    const columns = answerColumns(line);
    // Missing columns become empty strings; extra ones are only noticed through `column_count`.
    const [code = "", pos = "", meaning_cn = "", meaning_en = "", frequency_level = ""] = columns;
    return [
      {
        line_number: index + 1,
        raw_line: line,
        column_count: columns.length,
        code,
        pos,
        meaning_cn,
        meaning_en,
        frequency_level,
        word_id: "",
        word: "",
        status: "valid",
        error_reason: "",
        ignored: false,
        edited: false,
      },
    ];
  });
  // The rows still hold placeholders such as the status "valid"; only this step fills in words,
  // statuses and reasons.
  return validateWordSenseRows(rows, mapping, {
    emptyLines: lines.length - rows.length,
    parsedAt: now,
  });
}

/**
 * Passing the old result as the third argument carries `emptyLines` and `parsedAt` over. A line
 * number that no row has changes nothing.
 */
const changeRow = (
  result: WordSenseParseResult,
  mapping: Mapping,
  line: number,
  changes: Partial<ParsedSenseRow>,
): WordSenseParseResult =>
  validateWordSenseRows(
    result.rows.map((row) => (row.line_number === line ? { ...row, ...changes } : row)),
    mapping,
    result,
  );

/**
 * An edit also brings an ignored row back, and from then on its original column count no longer
 * speaks against it.
 */
export const editRow = (
  result: WordSenseParseResult,
  mapping: Mapping,
  line: number,
  fields: RowFields,
) => changeRow(result, mapping, line, { ...fields, ignored: false, edited: true });

/**
 * The fields and the `edited` mark stay, so a later `editRow` can take the row up again.
 */
export const ignoreRow = (result: WordSenseParseResult, mapping: Mapping, line: number) =>
  changeRow(result, mapping, line, { ignored: true });

/** Each level's rows with its share in percent. */
export function frequencyShares({ frequencyStats }: WordSenseParseResult) {
  // Shares aren't rounded: 1 row of 8 gives 12.5. Without usable rows each share is 0.
  const total = FREQUENCY_RANKS.reduce((sum, rank) => sum + frequencyStats[rank], 0);
  return {
    total,
    levels: FREQUENCY_RANKS.map((rank) => ({
      rank,
      count: frequencyStats[rank],
      share: total ? (frequencyStats[rank] / total) * 100 : 0,
    })),
  };
}
