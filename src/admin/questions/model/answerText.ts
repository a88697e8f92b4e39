/*
 * Reads the text of an answer into one judged row per line. parseAnswerText checks the header and
 * indexes the items; parseAnswerLine then splits each line by the fields of the handler and lets
 * findFault name the first fault. Duplicates are settled last, in parseAnswerText, because they
 * depend on the lines before. A bad line does not stop the reading: it stays among the rows and is
 * listed again in the errors.
 */
import type { QuestionBatchItem } from "../api/questionBatches";
import { normalizeItemCode } from "./batchItems";

export type AnswerItem = Pick<QuestionBatchItem, "code" | "word" | "pos"> &
  Partial<QuestionBatchItem>;

export type AnswerStatus =
  | "ok"
  | "format_error"
  | "missing_code"
  | "too_few_distractors"
  | "duplicate";

export interface AnswerError {
  lineNo: number;
  code: string;
  rawLine: string;
  reason: string;
}

/**
 * rawCode is the code as written, code its normalized form. Fields that the handler does not use
 * stay empty, and item is undefined just when the status is "missing_code".
 */
export interface AnswerRow {
  lineNo: number;
  rawCode: string;
  code: string;
  item: AnswerItem | undefined;
  rawLine: string;
  status: AnswerStatus;
  /** Empty for an accepted line. */
  reason: string;
  context: string;
  target_text: string;
  sentence_with_blank: string;
  correct_option: string;
  distractor_pool: string[];
}

export interface ParsedAnswer {
  batchId: string;
  rows: AnswerRow[];
  errors: AnswerError[];
}

const SENTENCE_BLANK = "______";
const FEWEST_DISTRACTORS = 3;

/**
 * The order here is the order within a line, and also what the format message shows to the editor.
 */
const FIXED_STEM = ["correct_option", "distractor_pool"] as const;
const ANSWER_FIELDS = {
  choice_with_context: ["context", "target_text", ...FIXED_STEM],
  sentence_cloze_choice: ["sentence_with_blank", ...FIXED_STEM],
} as const;

type AnswerField = (typeof ANSWER_FIELDS)[keyof typeof ANSWER_FIELDS][number];

/** What follows the code in an answer's lines, by the type's handler. */
export const answerFieldsOf = (handler: string | null | undefined): readonly AnswerField[] =>
  handler === "choice_with_context" || handler === "sentence_cloze_choice"
    ? ANSWER_FIELDS[handler]
    : FIXED_STEM;

/**
 * Empty parts do not count: "储存;;;;发行;;" holds two distractors.
 */
const splitDistractorPool = (pool: string): string[] =>
  pool
    .split(";;")
    .map((part) => part.trim())
    .filter(Boolean);

type ItemIndex = ReadonlyMap<string, AnswerItem>;

/**
 * Each item is entered under its stored and its normalized code, so one stored as "01-S1" is found
 * by "01S1" too. If two items share a key, the later one wins.
 */
const indexItems = (items: readonly AnswerItem[]): ItemIndex =>
  new Map(
    items.flatMap((item) => [
      [item.code, item],
      [normalizeItemCode(item.code), item],
    ]),
  );

/** Why a line with a known code is refused; nothing for a good one. */
function findFault(
  fields: readonly AnswerField[],
  given: readonly string[],
  row: AnswerRow,
): [AnswerStatus, string] | undefined {
  // Comes first because the other checks read fields by their place: a stray "|" inside a text
  // would shift all that follow it.
  if (given.length !== fields.length) {
    return ["format_error", `格式错误，应为 ${["code", ...fields].join("|")}`];
  }
  if (fields.includes("sentence_with_blank") && !row.sentence_with_blank.includes(SENTENCE_BLANK)) {
    return ["format_error", `sentence_with_blank 必须包含 ${SENTENCE_BLANK}`];
  }
  if (!row.correct_option) return ["format_error", "correct_option 为空"];
  // Checked before the overlap with the answer, so a short pool that also holds the answer is
  // reported as too short.
  if (row.distractor_pool.length < FEWEST_DISTRACTORS) {
    return ["too_few_distractors", "干扰项不足"];
  }
  if (row.distractor_pool.includes(row.correct_option)) {
    return ["format_error", "干扰项包含正确答案"];
  }
  return undefined;
}

function parseAnswerLine(
  line: string,
  lineNo: number,
  handler: string | null | undefined,
  items: ItemIndex,
): AnswerRow {
  // An empty field still counts: "01S2||储存;;发行;;提供" has its two fields and is refused for the
  // empty option, not for its format.
  const [rawCode = "", ...given] = line.split("|").map((field) => field.trim());
  const code = normalizeItemCode(rawCode);
  const fields = answerFieldsOf(handler);
  // A name that the handler lacks has index -1, which finds nothing and gives an empty text.
  const field = (name: AnswerField) => given[fields.indexOf(name)] ?? "";
  const row: AnswerRow = {
    lineNo,
    rawCode,
    code,
    item: items.get(code) ?? items.get(rawCode),
    rawLine: line,
    status: "ok",
    reason: "",
    context: field("context"),
    target_text: field("target_text"),
    sentence_with_blank: field("sentence_with_blank"),
    correct_option: field("correct_option"),
    distractor_pool: splitDistractorPool(field("distractor_pool")),
  };
  // An unknown code is reported before any fault in the fields, so "09S1|备有" is a missing code
  // although its pool is absent too.
  const [status, reason] = row.item
    ? (findFault(fields, given, row) ?? ["ok" as const, ""])
    : ["missing_code" as const, `code 不存在：${rawCode}`];
  return { ...row, status, reason };
}

/**
 * Reads an answer that begins with "BATCH|" and the batch's id. Of several good lines for an item the
 * first one counts, unless the item's code is taken already.
 */
export function parseAnswerText(
  text: string,
  handler: string | null | undefined,
  items: readonly AnswerItem[],
  takenCodes: readonly string[] = [],
): ParsedAnswer {
  // Trimming also removes the "\r" of Windows line ends. Blank lines go before the header is
  // looked for, so they may precede it.
  const [first = "", ...lines] = text
    .split("\n")
    .map((line) => line.trim())
    .filter(Boolean);
  if (!first.startsWith("BATCH|")) {
    const reason = "第一行不是 BATCH|batch_id";
    return { batchId: "", rows: [], errors: [{ lineNo: 1, code: "", rawLine: "", reason }] };
  }
  const index = indexItems(items);
  // A copy, so the caller's list is not changed. Taken codes are compared with normalized ones and
  // have to be given in that form.
  const claimed = new Set(takenCodes);
  const rows = lines.map((line, position): AnswerRow => {
    const row = parseAnswerLine(line, position + 2, handler, index);
    if (row.status !== "ok") return row;
    if (claimed.has(row.code)) {
      return {
        ...row,
        status: "duplicate",
        reason: "重复 code，本阶段每个 item 只允许 1 题",
      };
    }
    // Reached only by a good line, so a refused one leaves its code free for a later line.
    claimed.add(row.code);
    return row;
  });
  const errors = rows
    .filter(({ status }) => status !== "ok")
    .map(({ lineNo, code, rawLine, reason }) => ({ lineNo, code, rawLine, reason }));
  // The id is handed back without being compared with any batch; that is up to the caller. It is
  // empty if nothing follows the "|".
  return { batchId: first.split("|")[1]?.trim() ?? "", rows, errors };
}
