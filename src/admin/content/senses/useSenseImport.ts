/*
 * Runs word sense imports on the wizard's state and gives its steps the values and buttons for
 * them. Starting, resuming and retrying all pass through begin, which builds the queue's control
 * and hands one job to a shared action. The outcome comes back through onDone or onFailed, which
 * write it into the wizard. Pausing and stopping only leave a mark in a ref, and the queue learns
 * of it when it calls haltAsked. Apart from that, an effect restores what an interrupted
 * replacement left in backups.
 */
import { useEffect, useRef, type Dispatch, type SetStateAction } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { unhurriedWrite } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { useIsShown } from "@/ui/useIsShown";
import { IMPORTS, restoreLost, resumeImportQueue, retryFailedRows } from "./importModes";
import type { ImportPreview } from "./importPreview";
import { IDLE_PROGRESS, type QueueControl, type WordSenseImportProgress } from "./importQueue";
import type { ImportMode, WordSenseImportResult } from "./importRecords";
import { recoverBackups } from "./senseBackup";
import type { Wizard } from "./wizard";

interface ImportJob {
  /**
   * Decides what the job may touch: a "retry" leaves the wizard's progress and its paused run
   * alone, while a "run" replaces both.
   */
  kind: "run" | "retry";
  start: (control: QueueControl) => Promise<WordSenseImportResult>;
  control: QueueControl;
}

const senseImport = unhurriedWrite(
  ({ start, control }: ImportJob) => start(control),
  () => [["wordSenses"], ["wordSenseImportRuns"]],
);

const senseRecovery = unhurriedWrite(
  () => recoverBackups(restoreLost),
  () => [["wordSenses"]],
);

/** A run that broke off before its queue began, told as any other result. */
const brokenOff = (mode: ImportMode, error_message: string): WordSenseImportResult => ({
  started_at: new Date(),
  mode,
  queue_status: "failed",
  duration_seconds: null,
  importedRows: [],
  skippedRows: [],
  failedRows: [
    {
      code: "",
      payload: null,
      error_type: "create_failed",
      error_message,
      retry_count: 0,
      failed_at: new Date().toISOString(),
    },
  ],
  unprocessedRows: [],
  retry_count_total: 0,
  deleted_count: 0,
  restored: [],
});

/**
 * The order matters: senses that could not be restored outweigh whatever the queue's status says,
 * and a paused or stopped run must not be told as a completed one.
 */
function sayOutcome(result: WordSenseImportResult): void {
  const { queue_status, failedRows, importedRows, unrestored } = result;
  if (unrestored) return void say("error", unrestored.problem);
  if (queue_status === "paused") return void say("info", "导入已暂停，可稍后继续。");
  if (queue_status === "stopped") return void say("info", "导入已停止，已写入数据不会回滚。");
  void say("success", failedRows.length ? "导入队列完成，部分义项失败。" : "导入队列完成。");
  if (importedRows.length > 0) {
    void say("info", "导入完成。可点击“刷新系统统计”查看最新 WordSense 总量。");
  }
}

const failedWith = messageFirst("导入失败");

/**
 * The one run of the page, whichever step is in sight. It ends with the page: nobody could stop a
 * queue that goes on behind another one.
 */
export function useSenseImport(wizard: Wizard, setWizard: Dispatch<SetStateAction<Wizard>>) {
  const { batch, mode, isConfirmed, progress, paused, result } = wizard;
  const change = (changes: Partial<Wizard>) => setWizard((current) => ({ ...current, ...changes }));
  const setMode = (next: ImportMode) => change({ mode: next });
  const setConfirmed = (next: boolean) => change({ isConfirmed: next });
  const setProgress = (next: WordSenseImportProgress) => change({ progress: next });
  // A ref and not state, since the control made in begin outlives many renders and has to see a
  // button pressed after it was made.
  const asked = useRef<"paused" | "stopped" | null>(null);
  const isShown = useIsShown();

  const action = useAction(senseImport, {
    done: (result, { kind }) => {
      if (kind === "run") sayOutcome(result);
      return kind === "retry"
        ? `失败行重试完成：成功 ${result.importedRows.length}，失败 ${result.failedRows.length}`
        : null;
    },
    failed: (error, { kind }) =>
      kind === "retry" ? messageFirst("失败行重试失败")(error) : failedWith(error),
    onDone: (result, { kind }) => {
      setConfirmed(false);
      const isPaused = result.queue_status === "paused";
      // A run that pauses is kept twice, as result and as paused. Retrying its failed rows then
      // replaces result only, so resuming still finds the rows that the queue had not reached.
      setWizard((current) => ({
        ...current,
        result,
        paused: kind === "retry" ? current.paused : isPaused ? result : null,
      }));
    },
    onFailed: (error, { kind }) => {
      setConfirmed(false);
      // The result from before the retry stays in the wizard, so its failed rows can be tried
      // again.
      if (kind === "retry") return false;
      // A run that threw has no result, so one is made with a single failed row, which agrees with
      // the failed_count of 1 below. The wizard's paused run is untouched: a resume that breaks
      // off can be asked for again.
      const result = brokenOff(mode, failedWith(error));
      setProgress({ ...IDLE_PROGRESS, queue_status: "failed", phase: "failed", failed_count: 1 });
      setWizard((current) => ({ ...current, result }));
      return false;
    },
  });

  const { run: recover } = useAction(senseRecovery, {
    done: (restored) => {
      // Counts words and not senses: three restored senses with the word ids a, a and b are told
      // as 2.
      const words = new Set(restored.map(({ word_id }) => word_id)).size;
      return words > 0 ? `上次的替换中断了，已恢复 ${words} 个单词原有的 WordSense。` : null;
    },
    failed: () => "上次的替换中断了，部分单词原有的 WordSense 还没有恢复。请刷新页面重试。",
  });
  useEffect(() => recover(), [recover]);

  const begin = (kind: ImportJob["kind"], start: ImportJob["start"], phase: string) => {
    // Forgets what was asked of the run before; a leftover "stopped" would halt the new queue at
    // its first look.
    asked.current = null;
    if (kind === "run") setProgress({ ...IDLE_PROGRESS, queue_status: "running", phase });
    const control: QueueControl = {
      report: kind === "run" ? setProgress : () => undefined,
      // Once the page is no longer shown the answer is "stopped", even if a pause was asked for.
      haltAsked: () => (isShown.current ? asked.current : "stopped"),
    };
    action.run({ kind, start, control });
  };

  return {
    mode,
    setMode,
    isConfirmed,
    setConfirmed,
    progress,
    busyWith: action.busyWith?.kind,
    start: ({ rows }: ImportPreview) => {
      if (batch) begin("run", (control) => IMPORTS[mode](batch, rows, control), "准备导入");
    },
    resume: () => {
      if (paused) begin("run", (control) => resumeImportQueue(paused, control), "继续导入");
    },
    retry: () => {
      if (result) begin("retry", (control) => retryFailedRows(result, control), "");
    },
    /** A stop outdoes a pause. */
    pause: () => {
      // Sets the mark only while it is empty, so a pause pressed after a stop changes nothing.
      asked.current ??= "paused";
    },
    stop: () => {
      asked.current = "stopped";
    },
  };
}

export type SenseImport = ReturnType<typeof useSenseImport>;
