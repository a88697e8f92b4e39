/*
 * Decides for each parsed row whether it would be written or skipped, and turns the decision into
 * counts and a CSV. buildImportPreview keeps all rows in their order, and previewCsv prints them
 * with the label of their action.
 */
import { readFrequencyRank } from "../api/answerFormat";
import type { ParsedSenseRow, WordSenseParseResult } from "./parsedRows";

export interface PreviewRow extends ParsedSenseRow {
  import_action: "create" | "skip";
}

export const ACTION_LABELS = { create: "新增", skip: "跳过" } as const;

export interface ImportPreview {
  rows: readonly PreviewRow[];
  importable_count: number;
  skip_count: number;
}

const isEligible = ({ ignored, status, frequency_level }: ParsedSenseRow) =>
  !ignored && status === "valid" && readFrequencyRank(frequency_level) !== undefined;

/**
 * The frequency is not part of the key, so rows that differ in it alone count as equal.
 */
const rowKey = ({ word_id, word, code, pos, meaning_cn, meaning_en }: ParsedSenseRow) =>
  [word_id || word || code, pos, meaning_cn.trim(), meaning_en.trim()].join("||");

/** Only rows without any remark are written, and of equal ones the first. */
export function buildImportPreview(parsed: WordSenseParseResult): ImportPreview {
  const seen = new Set<string>();
  const rows = parsed.rows.map((row): PreviewRow => {
    const key = rowKey(row);
    // A row that is not eligible leaves no key behind, so it does not block an equal one further
    // down.
    if (!isEligible(row) || seen.has(key)) return { ...row, import_action: "skip" };
    seen.add(key);
    return { ...row, import_action: "create" };
  });
  // Each row to create adds one new key, so the size of the set is their number: three eligible
  // rows with one repeat give 2 and 1.
  return { rows, importable_count: seen.size, skip_count: rows.length - seen.size };
}

const CSV_FIELDS = [
  "code",
  "word",
  "pos",
  "meaning_cn",
  "meaning_en",
  "frequency_level",
  "action",
  "status",
] as const;

/** A spreadsheet runs what begins like a formula, and these texts were written elsewhere. */
const quoted = (value: string) =>
  `"${value.replace(/^(?=[=+\-@\t\r])/, "'").replaceAll('"', '""')}"`;

export const previewCsv = (rows: readonly PreviewRow[]): string =>
  [
    CSV_FIELDS.join(","),
    ...rows.map((row) => {
      const fields = { ...row, action: ACTION_LABELS[row.import_action] };
      return CSV_FIELDS.map((field) => quoted(fields[field])).join(",");
    }),
  ].join("\n");
