import { withDeadline } from "@/api/deadline";
import { updateImportRun } from "../api/importRuns";
import { createSense, hasSameSense } from "../api/wordSenses";
import { isRetryable, readImportError } from "./importErrors";
import {
  countBy,
  type FailedRow,
  type FinalStatus,
  type ImportProblem,
  type WordSenseImportResult,
  type SenseEntry,
  skip,
  type SkippedRow,
} from "./importRecords";

const CREATE_DEADLINE_MS = 20_000;
/** Before the first retry of a sense, the second, and so on. */
const COOLDOWN_SECONDS = [5, 15, 30, 60];
/** After a limit that has just been lifted. */
const RETRY_SUCCESS_PAUSE_MS = 2000;
const MAX_FAILURES_IN_A_ROW = 10;

export interface WordSenseImportProgress {
  queue_status: "idle" | "running" | "cooling_down" | "retrying" | FinalStatus;
  phase: string;
  current: SenseEntry | null;
  imported_count: number;
  skipped_count: number;
  failed_count: number;
  remaining_count: number;
  retry_count: number;
  cooldown_remaining: number;
  last_error: ImportProblem | null;
  total: number;
}

export const IDLE_PROGRESS: WordSenseImportProgress = {
  queue_status: "idle",
  phase: "准备导入",
  current: null,
  imported_count: 0,
  skipped_count: 0,
  failed_count: 0,
  remaining_count: 0,
  retry_count: 0,
  cooldown_remaining: 0,
  last_error: null,
  total: 0,
};

type Halt = "paused" | "stopped";

export interface QueueControl {
  report: (progress: WordSenseImportProgress) => void;
  /** Read before each sense and each second of a cooldown. A call under way is never cut off. */
  haltAsked: () => Halt | null;
}

interface QueueRun {
  mode: WordSenseImportResult["mode"];
  startedAt: Date;
  entries: readonly SenseEntry[];
  /** What was left out before the queue. */
  skipped?: readonly SkippedRow[];
  /** The record of the history that tells how it ended. */
  historyId?: string | null | undefined;
  /** Looks for the same sense before each one, not only before a retry. */
  looksFirst?: boolean;
}

const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const distinct = (texts: readonly string[]) => [...new Set(texts.filter(Boolean))];

function endOfRun(result: WordSenseImportResult) {
  const { importedRows, skippedRows, failedRows } = result;
  const imported = importedRows.map(({ payload }) => payload);
  const ids = {
    imported: distinct(imported.map(({ word_id }) => word_id)),
    skipped: distinct(skippedRows.map(({ word_id }) => word_id)),
    failed: distinct(failedRows.map(({ word_id = "" }) => word_id)),
  };
  return {
    status: result.queue_status,
    import_mode: result.mode,
    imported_count: importedRows.length,
    skipped_count: skippedRows.length,
    failed_count: failedRows.length,
    unprocessed_count: result.unprocessedRows.length,
    failed_reason_counts: Object.fromEntries(countBy(failedRows, ({ error_type }) => error_type)),
    retry_count_total: result.retry_count_total,
    cooldown_count: result.retry_count_total,
    imported_word_count: ids.imported.length,
    skipped_word_count: ids.skipped.length,
    failed_word_count: ids.failed.length,
    imported_word_ids: ids.imported,
    skipped_word_ids: ids.skipped,
    failed_word_ids: ids.failed,
    sample_imported_words: distinct(imported.map(({ word }) => word)).slice(0, 20),
    sample_skipped_words: distinct(skippedRows.map(({ word }) => word)).slice(0, 20),
    finished_at: new Date().toISOString(),
    elapsed_ms: (result.duration_seconds ?? 0) * 1000,
    error_message: failedRows
      .slice(0, 3)
      .map(({ error_message }) => error_message)
      .join("；"),
  };
}

/** Writes the senses one by one. What one of them meets with is told in the result, never thrown. */
export async function runImportQueue(
  run: QueueRun,
  control: QueueControl,
): Promise<WordSenseImportResult> {
  const { entries, looksFirst = false } = run;
  const imported: SenseEntry[] = [];
  const skipped: SkippedRow[] = [...(run.skipped ?? [])];
  const failed: FailedRow[] = [];
  let retries = 0;
  let failuresInARow = 0;
  let place = 0;
  let lastError: ImportProblem | null = null;

  const report = (
    queue_status: WordSenseImportProgress["queue_status"],
    phase: string,
    now: Partial<WordSenseImportProgress> = {},
  ) =>
    control.report({
      ...IDLE_PROGRESS,
      queue_status,
      phase,
      imported_count: imported.length,
      skipped_count: skipped.length,
      failed_count: failed.length,
      remaining_count: Math.max(0, entries.length - place),
      total: entries.length,
      last_error: lastError,
      ...now,
    });

  async function coolDown(current: SenseEntry, retry_count: number): Promise<Halt | null> {
    // By the clock: in a page out of sight, a timer of one second may take a minute.
    const end = Date.now() + (COOLDOWN_SECONDS[retry_count - 1] ?? 0) * 1000;
    const secondsLeft = () => Math.round((end - Date.now()) / 1000);
    for (let seconds = secondsLeft(); seconds > 0; seconds = secondsLeft()) {
      report(
        "cooling_down",
        `检测到请求限制或超时，正在暂停导入队列。将在 ${seconds} 秒后重试当前义项。`,
        { current, retry_count, cooldown_remaining: seconds },
      );
      const halt = control.haltAsked();
      if (halt) return halt;
      // oxlint-disable-next-line no-await-in-loop -- counts the seconds
      await sleep(1000);
    }
    return null;
  }

  async function write(entry: SenseEntry, isRetry: boolean): Promise<void> {
    // A request that timed out may have been carried out all the same.
    const mayExist = looksFirst || isRetry;
    if (mayExist && (await withDeadline(hasSameSense(entry.payload), CREATE_DEADLINE_MS))) {
      skipped.push(skip(entry, "already_exists_same_sense"));
      return;
    }
    await withDeadline(createSense(entry.payload), CREATE_DEADLINE_MS);
    imported.push(entry);
    if (isRetry) await sleep(RETRY_SUCCESS_PAUSE_MS);
  }

  /** Null when the sense is settled, written or not. */
  async function settle(entry: SenseEntry, retry_count = 0): Promise<Halt | null> {
    const isRetry = retry_count > 0;
    report(isRetry ? "retrying" : "running", isRetry ? "重试当前义项" : "正在写入 WordSense", {
      current: entry,
      retry_count,
    });
    try {
      await write(entry, isRetry);
      failuresInARow = 0;
      lastError = null;
      return null;
    } catch (error) {
      const problem = readImportError(error);
      lastError = problem;
      if (!isRetryable(problem) || retry_count === COOLDOWN_SECONDS.length) {
        const { code, payload } = entry;
        const failed_at = new Date().toISOString();
        failed.push({ code, ...payload, payload, ...problem, retry_count, failed_at });
        failuresInARow += 1;
        return null;
      }
    }
    retries += 1;
    return (await coolDown(entry, retry_count + 1)) ?? settle(entry, retry_count + 1);
  }

  let halt: Halt | null = null;
  for (; place < entries.length; place += 1) {
    const entry = entries[place]!;
    // oxlint-disable-next-line no-await-in-loop -- one after the other is the point of a queue
    halt = control.haltAsked() ?? (await settle(entry));
    if (halt) break;
    if (failuresInARow === MAX_FAILURES_IN_A_ROW) {
      // The last one has failed for good; the queue goes on behind it.
      place += 1;
      halt = "paused";
      break;
    }
  }

  const ended = failed.length === 0 ? "completed" : imported.length > 0 ? "partial" : "failed";
  const result: WordSenseImportResult = {
    started_at: run.startedAt,
    mode: run.mode,
    queue_status: halt ?? ended,
    duration_seconds: Math.max(1, Math.round((Date.now() - run.startedAt.getTime()) / 1000)),
    importedRows: imported,
    skippedRows: skipped,
    failedRows: failed,
    unprocessedRows: entries.slice(place),
    retry_count_total: retries,
    deleted_count: 0,
    restored: [],
  };
  await updateImportRun(run.historyId, endOfRun(result));
  report(result.queue_status, phaseAtEnd(result, failuresInARow));
  return result;
}

function phaseAtEnd({ queue_status }: WordSenseImportResult, failuresInARow: number): string {
  if (queue_status === "completed") return "真实导入完成";
  return failuresInARow === MAX_FAILURES_IN_A_ROW
    ? "连续失败过多，导入已暂停。请稍后点击“继续导入”。"
    : queue_status;
}
