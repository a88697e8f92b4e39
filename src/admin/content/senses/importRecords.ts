import { type FrequencyRank, normalizeAnswerPos, readFrequencyRank } from "../api/answerFormat";
import type { NewSense, StoredSense } from "../api/wordSenses";
import type { PreviewRow } from "./importPreview";
import type { WordSenseBatch } from "./senseBatch";

export const WORD_SENSE_IMPORT_MODES = [
  {
    value: "fill_missing",
    label: "只填缺失：已启用",
    description: "只为没有任何 WordSense 的单词导入数据；已有 WordSense 的单词会整词跳过。",
  },
  {
    value: "safe_append",
    label: "安全追加模式：队列写入",
    description: "不删除旧数据，使用稳定队列写入本次解析结果，继续导入时按 sense 级别查重。",
  },
  {
    value: "replace",
    label: "替换模式：整词替换",
    description:
      "校验通过后，只删除当前 BatchPlanBatch.word_ids 范围内的旧 WordSense，再写入本次解析出的新 WordSense。",
  },
] as const;

export type ImportMode = (typeof WORD_SENSE_IMPORT_MODES)[number]["value"];

/** One sense on its way into the backend. */
export interface SenseEntry {
  code: string;
  payload: NewSense;
}

type SkipReason =
  | "invalid_row"
  | "missing_mapping"
  | "existing_wordsense"
  | "duplicate_in_batch"
  | "already_exists_same_sense";

export interface SkippedRow extends NewSense {
  code: string;
  skip_reason: SkipReason;
}

export type ImportErrorType =
  | "rate_limit"
  | "timeout"
  | "network_error"
  | "validation_error"
  | "create_failed";

export interface ImportProblem {
  error_type: ImportErrorType;
  error_message: string;
}

/** What an editor may download and look into. */
export interface FailedRow extends Partial<NewSense>, ImportProblem {
  code: string;
  /** None when the run failed as a whole. */
  payload: NewSense | null;
  retry_count: number;
  failed_at: string;
}

export type FinalStatus = "completed" | "partial" | "failed" | "paused" | "stopped";

export interface WordSenseImportResult {
  started_at: Date;
  mode: ImportMode | "retry_failed";
  queue_status: FinalStatus;
  /** None when the run never got to writing. */
  duration_seconds: number | null;
  importedRows: readonly SenseEntry[];
  skippedRows: readonly SkippedRow[];
  failedRows: readonly FailedRow[];
  unprocessedRows: readonly SenseEntry[];
  retry_count_total: number;
  deleted_count: number;
  /** Old senses of words that got no new one, stored again. A later run replaces them. */
  restored: readonly StoredSense[];
  /** The network has gone before they could be: a later run restores them first. */
  unrestored?: { problem: string; restore: () => Promise<readonly StoredSense[]> };
}

const LEVELS = { 1: "core", 2: "common", 3: "secondary", 4: "rare" } as const satisfies Record<
  FrequencyRank,
  string
>;

const wordSenseKey = ({ word_id, pos, meaning_cn, meaning_en }: NewSense) =>
  [word_id, pos, meaning_cn, meaning_en].join("||");

function toSense(row: PreviewRow, batch: WordSenseBatch): NewSense {
  const rank = readFrequencyRank(row.frequency_level) ?? 4;
  return {
    word_id: row.word_id,
    word: row.word,
    pos: normalizeAnswerPos(row.pos),
    meaning_cn: row.meaning_cn.trim(),
    meaning_en: row.meaning_en.trim(),
    frequency_rank: rank,
    frequency_level: LEVELS[rank],
    source: "batch_import",
    batch_id: batch.batch_id,
  };
}

export const skip = ({ code, payload }: SenseEntry, skip_reason: SkipReason): SkippedRow => ({
  code,
  ...payload,
  skip_reason,
});

interface Sorted {
  entries: SenseEntry[];
  skipped: SkippedRow[];
}

/** Rows with so much as a warning are never written. */
export function selectImportableRows(batch: WordSenseBatch, rows: readonly PreviewRow[]): Sorted {
  const sorted: Sorted = { entries: [], skipped: [] };
  for (const row of rows) {
    const entry = { code: row.code, payload: toSense(row, batch) };
    if (row.status !== "valid") sorted.skipped.push(skip(entry, "invalid_row"));
    else if (!batch.mapping.has(row.code)) sorted.skipped.push(skip(entry, "missing_mapping"));
    else sorted.entries.push(entry);
  }
  return sorted;
}

/** Two numbers of a batch may stand for the same word, and so bring the same sense twice. */
export function dropRepeated(entries: readonly SenseEntry[]): Sorted {
  const seen = new Set<string>();
  const sorted: Sorted = { entries: [], skipped: [] };
  for (const entry of entries) {
    const key = wordSenseKey(entry.payload);
    if (seen.has(key)) sorted.skipped.push(skip(entry, "duplicate_in_batch"));
    else sorted.entries.push(entry);
    seen.add(key);
  }
  return sorted;
}

export function countBy<T>(items: readonly T[], nameOf: (item: T) => string): [string, number][] {
  const counts = new Map<string, number>();
  for (const item of items) counts.set(nameOf(item), (counts.get(nameOf(item)) ?? 0) + 1);
  return [...counts];
}
