/*
 * Writes the rows of a preview as senses, in one of three modes that all end in runImportQueue.
 * Filling skips words that have senses, appending looks for each sense first, and replacing
 * deletes the old senses of the batch before it writes. A replacement stores old senses again for
 * words that got no new ones. Paused and failed rows are taken up by goOn, which first settles
 * what has become of those old senses. Two sets at module level carry across attempts which stored
 * senses are old ones, so restoring and resuming depend on lookAtSenses keeping them up to date.
 */
import { downloadText } from "@/admin/kit/downloadText";
import { withRetries } from "@/platform/retry";
import { createImportRun, updateImportRun } from "../api/importRuns";
import {
  deleteSensesOfWords,
  listSensesOfWords,
  recreateSenses,
  type StoredSense,
} from "../api/wordSenses";
import { readImportError } from "./importErrors";
import type { PreviewRow } from "./importPreview";
import { IDLE_PROGRESS, type QueueControl, runImportQueue } from "./importQueue";
import {
  dropRepeated,
  type ImportMode,
  type WordSenseImportResult,
  selectImportableRows,
  type SenseEntry,
  skip,
} from "./importRecords";
import { withBackup } from "./senseBackup";
import type { WordSenseBatch } from "./senseBatch";

/**
 * A word has one entry for each of its senses, so its id may occur several times; the set keeps it
 * once.
 */
const wordIdsOf = (entries: readonly SenseEntry[]) => [
  ...new Set(entries.map(({ payload }) => payload.word_id)),
];

/**
 * Shows the total while the stored senses are still being listed, before the queue sends reports
 * of its own.
 */
const reportStart = ({ report }: QueueControl, phase: string, total: number) =>
  report({ ...IDLE_PROGRESS, queue_status: "running", phase, total, remaining_count: total });

async function beginHistory(
  mode: ImportMode,
  batch: WordSenseBatch,
  rows: number,
  startedAt: Date,
) {
  const run = await createImportRun({
    import_run_id: `${mode}_${startedAt.getTime()}`,
    status: "running",
    import_mode: mode,
    replace_mode: mode === "replace",
    batch_label: batch.batch_id,
    batch_start_index: batch.start_index,
    batch_end_index: batch.end_index,
    vocabulary_name: batch.source_list_name,
    range_type: batch.range_type,
    pos_filter: batch.pos_filter,
    row_count: rows,
    started_at: startedAt.toISOString(),
  });
  // May be undefined; the queue accepts a run without a history id.
  return run?.id;
}

/** The ids under which old senses have been stored again. Each attempt that breaks off gives them others. */
const restoredIds = new Set<string>();
/** Words whose old senses are to be stored again, until they are seen there: the answer may get lost. */
const unseenWords = new Set<string>();

async function lookAtSenses(wordIds: readonly string[]): Promise<StoredSense[]> {
  const present = await listSensesOfWords(wordIds);
  // The ids must all be noted before any word is taken off. If a word has two restored senses,
  // removing it at the first would leave the second looking new. After that, senses with other ids
  // under this word count as new ones.
  for (const { id, word_id } of present) if (unseenWords.has(word_id)) restoredIds.add(id);
  for (const { word_id } of present) unseenWords.delete(word_id);
  return present;
}

/** Stores the old senses of words that have none now, and returns them as they are stored again. */
export function restoreLost(old: readonly StoredSense[]): Promise<StoredSense[]> {
  const wordIds = old.map(({ word_id }) => word_id);
  const restore = async () => {
    const covered = new Set((await lookAtSenses(wordIds)).map(({ word_id }) => word_id));
    // Looking first keeps a repeated attempt from storing senses twice. If a and b had old senses
    // and a has some again, only those of b are sent.
    const lost = old.filter(({ word_id }) => !covered.has(word_id));
    // Must come before the request: if it stores the senses and its answer is lost, the next look
    // still knows them as old.
    for (const { word_id } of lost) unseenWords.add(word_id);
    await recreateSenses(lost);
    // With those that an attempt before this one has stored.
    return (await lookAtSenses(wordIds)).filter(({ id }) => restoredIds.has(id));
  };
  return withRetries(restore, { retries: 3, pauseMs: 2000 });
}

/** Keeps in a file what could not be restored, and says so. */
function leaveUnrestored(old: readonly StoredSense[]): string {
  // Another page may restore them meanwhile.
  for (const { word_id } of old) unseenWords.add(word_id);
  const file = `wordsense_backup_${Date.now()}.json`;
  downloadText(file, JSON.stringify(old, null, 2), { type: "application/json" });
  return `部分单词原有的 WordSense 未能恢复，已保存到文件 ${file}。重新打开本页会再次恢复。`;
}

/** Deletes old senses for a run that writes new ones. A word that gets none keeps its old ones. */
const replacing = (
  old: readonly StoredSense[],
  run: () => Promise<WordSenseImportResult>,
): Promise<WordSenseImportResult> =>
  withBackup(old, async (forget) => {
    // The restore function reads this when called, not when made. Until the run has ended it means
    // all old senses, afterwards those of words without new ones.
    let missing = old;
    const restore = async () => {
      const restored = await restoreLost(missing);
      // Reached only when restoring has succeeded; otherwise the backup is not told to forget.
      await forget();
      return restored;
    };
    let result: WordSenseImportResult;
    try {
      // An error here does not tell whether the senses are gone, so the catch looks and restores
      // what is missing.
      await deleteSensesOfWords(old.map(({ word_id }) => word_id));
      result = await run();
    } catch (error) {
      // If restoring fails too, the caller gets the error that names the saved file, with the
      // failed restoring as its cause. Otherwise the first error goes on.
      await restore().catch((cause: unknown) => {
        throw new Error(leaveUnrestored(old), { cause });
      });
      throw error;
    }
    // What was skipped had been written already, by a request whose answer got lost.
    const written = new Set([
      ...wordIdsOf(result.importedRows),
      ...result.skippedRows.map(({ word_id }) => word_id),
    ]);
    // With a, b and c in the batch and a pause after the first sense of b, only the old senses of
    // c come back. One written sense is enough for a word to count as replaced.
    missing = old.filter(({ word_id }) => !written.has(word_id));
    const ended = { ...result, deleted_count: old.length };
    try {
      return { ...ended, restored: await restore() };
    } catch {
      // New senses have been written by now, so this failure must not hide the result. The restore
      // function travels with it, and goOn calls it again.
      return { ...ended, unrestored: { problem: leaveUnrestored(missing), restore } };
    }
  });

/**
 * Throws before anything is deleted, and returns the entries when nothing stands against the
 * replacement. A single row left out is enough to refuse, and so is one word without a new sense:
 * rows for a and b do not replace a batch of a, b and c.
 */
function checkReplacement(batch: WordSenseBatch, rows: readonly PreviewRow[]): SenseEntry[] {
  const refuse = (reason: string) => new Error(`替换校验失败：${reason}。未删除旧 WordSense。`);
  const { entries, skipped } = selectImportableRows(batch, rows);
  if (skipped.length > 0) {
    throw refuse(`存在 ${skipped.length} 条无效、未映射或不属于当前批次的记录`);
  }
  const covered = new Set(wordIdsOf(entries));
  const missing = new Set(batch.fixed_word_ids.filter((id) => !covered.has(id)));
  if (missing.size > 0) throw refuse(`当前批次还有 ${missing.size} 个单词没有任何新 WordSense`);
  const [repeated] = dropRepeated(entries).skipped;
  if (repeated) {
    const { word, pos, meaning_cn } = repeated;
    throw refuse(`${word} 存在重复义项（${pos} / ${meaning_cn}）`);
  }
  return entries;
}

type Import = (
  batch: WordSenseBatch,
  rows: readonly PreviewRow[],
  control: QueueControl,
) => Promise<WordSenseImportResult>;

const importFillMissing: Import = async (batch, rows, control) => {
  const startedAt = new Date();
  const selected = selectImportableRows(batch, rows);
  reportStart(control, "检查已有 WordSense", selected.entries.length);
  const existing = await listSensesOfWords(wordIdsOf(selected.entries));
  const covered = new Set(existing.map(({ word_id }) => word_id));
  const isCovered = ({ payload }: SenseEntry) => covered.has(payload.word_id);
  // Covered words go first and repeats are sought among the rest, so an entry left out is listed
  // under one reason. Coverage is settled before writing, which lets a word without senses receive
  // several new ones.
  const kept = dropRepeated(selected.entries.filter((entry) => !isCovered(entry)));
  const skipped = [
    ...selected.skipped,
    ...selected.entries.filter(isCovered).map((entry) => skip(entry, "existing_wordsense")),
    ...kept.skipped,
  ];
  const historyId = await beginHistory("fill_missing", batch, kept.entries.length, startedAt);
  const run = {
    mode: "fill_missing",
    startedAt,
    entries: kept.entries,
    skipped,
    historyId,
  } as const;
  return runImportQueue(run, control);
};

const importSafeAppend: Import = async (batch, rows, control) => {
  const startedAt = new Date();
  const selected = selectImportableRows(batch, rows);
  const { entries, skipped: repeated } = dropRepeated(selected.entries);
  const skipped = [...selected.skipped, ...repeated];
  const historyId = await beginHistory("safe_append", batch, entries.length, startedAt);
  const run = { mode: "safe_append", startedAt, entries, skipped, historyId } as const;
  // Makes the queue ask for the same sense before each write, at the cost of one more request, so
  // that a stored sense is skipped instead of doubled.
  return runImportQueue({ ...run, looksFirst: true }, control);
};

const importReplace: Import = async (batch, rows, control) => {
  const startedAt = new Date();
  // Stands outside the try: a refused replacement has no history record to mark as failed.
  const entries = checkReplacement(batch, rows);
  reportStart(control, "替换校验通过，正在删除当前批次旧 WordSense", entries.length);
  // Has to be read before the deletion, since this list is what gets backed up and restored.
  const old = await listSensesOfWords(batch.fixed_word_ids);
  // Before anything is deleted: without a record the run would not begin.
  const historyId = await beginHistory("replace", batch, entries.length, startedAt);
  try {
    const run = { mode: "replace", startedAt, entries, historyId } as const;
    // The await matters: without it a rejection would pass by the catch, and finally would run
    // before the import has ended.
    return await replacing(old, () => runImportQueue(run, control));
  } catch (error) {
    const { error_message } = readImportError(error);
    const finished_at = new Date().toISOString();
    await updateImportRun(historyId, { status: "failed", error_message, finished_at });
    throw error;
  } finally {
    await updateImportRun(historyId, {
      deleted_count: old.length,
      deleted_word_count: new Set(old.map(({ word_id }) => word_id)).size,
      deleted_sample: old
        .slice(0, 20)
        .map(({ word_id, word }) => ({ word_id, word, old_sense_count: 1 })),
    });
  }
};

export const IMPORTS: Readonly<Record<ImportMode, Import>> = {
  fill_missing: importFillMissing,
  safe_append: importSafeAppend,
  replace: importReplace,
};

/** Those restored senses that these entries are still to replace. */
async function stillOld(restored: readonly StoredSense[], entries: readonly SenseEntry[]) {
  // Deletion goes by word, so a word that already has a new sense is left out whole; deleting its
  // old sense would take the new one along. Restored words without an entry still to write keep
  // their senses.
  const wanted = new Set(wordIdsOf(entries));
  const words = restored.map(({ word_id }) => word_id).filter((id) => wanted.has(id));
  const present = await lookAtSenses(words);
  const isNew = ({ id }: StoredSense) => !restoredIds.has(id);
  const renewed = new Set(present.filter(isNew).map(({ word_id }) => word_id));
  return present.filter(({ word_id }) => !renewed.has(word_id));
}

async function goOn(
  { restored, unrestored }: WordSenseImportResult,
  mode: WordSenseImportResult["mode"],
  entries: readonly SenseEntry[],
  control: QueueControl,
): Promise<WordSenseImportResult> {
  // The sense at which the earlier run broke off may have been stored, so each one is looked for
  // first.
  const run = { mode, startedAt: new Date(), entries, looksFirst: true };
  // An earlier restoring that failed is tried again here, and if it fails once more nothing is
  // written. Runs that replaced nothing have an empty list, and so nothing to delete.
  const old = await stillOld(unrestored ? await unrestored.restore() : restored, entries);
  return replacing(old, () => runImportQueue(run, control));
}

/** Writes what a paused run has left. */
export const resumeImportQueue = (paused: WordSenseImportResult, control: QueueControl) =>
  goOn(paused, paused.mode, paused.unprocessedRows, control);

/**
 * Takes the failed rows alone, not the unprocessed ones. A row without a payload has nothing to
 * send and is dropped.
 */
export const retryFailedRows = (result: WordSenseImportResult, control: QueueControl) =>
  goOn(
    result,
    "retry_failed",
    result.failedRows.flatMap(({ code, payload }) => (payload ? [{ code, payload }] : [])),
    control,
  );
