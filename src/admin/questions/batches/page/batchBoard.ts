import { replaceEqualDeep } from "@tanstack/react-query";
import { messageFirst } from "@/admin/kit/errorText";
import { withDeadline } from "@/api/deadline";
import { createRuns } from "@/platform/latestOnly";
import { say } from "@/platform/say";
import { createStore } from "@/platform/store";
import { updateBatch, wakeImportWorker, type QuestionBatch } from "../../api/questionBatches";
import { findImporting } from "../../model/batchStatus";
import { canWakeWorker, nextPollAt } from "./pollPlan";
import { createQueueCounter } from "./queueCounts";
import { readBatches } from "./readBatches";

const HIGHLIGHT_MS = 2000;
/** A call that is lost must not keep the worker from being woken again. */
const WORKER_DEADLINE_MS = 120_000;

const failureText = messageFirst("刷新批次列表失败");

export interface BoardState {
  /** Nothing before the first list has come. */
  batches: readonly QuestionBatch[] | undefined;
  isLoading: boolean;
  /** Why there is no list. */
  problem: string | undefined;
  highlightedId: string | undefined;
}

/** A batch that has not changed stays the same object, so that its row is not drawn again. */
function keepEqual(before: readonly QuestionBatch[], batches: readonly QuestionBatch[]) {
  const known = new Map(before.map((batch) => [batch.id, batch]));
  return batches.map((batch) => replaceEqualDeep(known.get(batch.id), batch));
}

/** Follows the batches of a page, and does what the import worker leaves to it. */
export function createBatchBoard() {
  const { get, set, subscribe } = createStore<BoardState>({
    batches: undefined,
    isLoading: false,
    problem: undefined,
    highlightedId: undefined,
  });
  const patch = (changes: Partial<BoardState>) => set({ ...get(), ...changes });
  const shown = () => get().batches ?? [];

  const counter = createQueueCounter();
  const runs = createRuns();
  const held = new Set<string>();
  let isOpen = false;
  let running = 0;
  let hasUnwritten = false;
  let countsArchived = false;
  let polledAt: number | undefined;
  let pollTimer: ReturnType<typeof setTimeout> | undefined;
  let highlightTimer: ReturnType<typeof setTimeout> | undefined;
  let waking: Promise<unknown> | undefined;

  function show(batches: readonly QuestionBatch[]) {
    patch({ batches: keepEqual(shown(), batches), problem: undefined });
    planPoll();
  }

  async function read(): Promise<void> {
    if (!isOpen) return;
    const isWanted = runs.begin();
    running += 1;
    // One that overtakes a reading with its indicator on takes that over, and tells its failure.
    const tell = (error: unknown) => get().isLoading && void say("error", failureText(error));
    try {
      const importingId = findImporting(shown())?.batch_id;
      const isHeld = ({ id }: QuestionBatch) => held.has(id);
      const outcome = await readBatches({
        counter,
        countsArchived,
        importingId,
        isWanted,
        isHeld,
      });
      if (!outcome) return;
      hasUnwritten = outcome.failures.length > 0;
      show(outcome.batches);
      if (hasUnwritten) tell(outcome.failures[0]);
    } catch (error) {
      if (!isWanted()) return;
      if (get().batches) tell(error);
      else patch({ problem: failureText(error) });
    } finally {
      running -= 1;
      if (isWanted()) patch({ isLoading: false });
    }
  }

  /** With an indicator, and with a word about a failure. */
  function load(): Promise<void> {
    patch({ isLoading: true });
    return read();
  }

  /** One call at a time. Its failure is nobody's concern: the worker is woken again. */
  function wakeWorker(): Promise<unknown> {
    waking ??= withDeadline(wakeImportWorker(), WORKER_DEADLINE_MS)
      .catch(() => {})
      .finally(() => {
        waking = undefined;
      });
    return waking;
  }

  async function poll() {
    polledAt = Date.now();
    planPoll();
    if (running > 0) return;
    if (!waking && canWakeWorker(shown(), polledAt)) await wakeWorker();
    await read();
  }

  function planPoll() {
    clearTimeout(pollTimer);
    const now = Date.now();
    const next = isOpen ? nextPollAt(shown(), polledAt ?? now, hasUnwritten) : undefined;
    // Other lists move the next poll, but do not put it off.
    polledAt = next === undefined ? undefined : (polledAt ?? now);
    if (next !== undefined) pollTimer = setTimeout(() => void poll(), Math.max(0, next - now));
  }

  return {
    get,
    subscribe,
    open() {
      isOpen = true;
      void load();
      return () => {
        isOpen = false;
        runs.end();
        clearTimeout(pollTimer);
        clearTimeout(highlightTimer);
      };
    },
    load,
    /** Without an indicator, and without a word about a failure. */
    refresh: read,
    /** From now on the archive is looked at. */
    async showArchived() {
      if (countsArchived) return;
      countsArchived = true;
      await load();
    },
    /** Has the rows of a batch, or of all, counted anew, also of one at rest. */
    recount: counter.forget,
    highlight(batchId: string) {
      if (!isOpen) return;
      clearTimeout(highlightTimer);
      patch({ highlightedId: batchId });
      highlightTimer = setTimeout(() => patch({ highlightedId: undefined }), HIGHLIGHT_MS);
    },
    /** An editor's change of a batch. It shows at once; what follows from it comes with the next list. */
    async change(batch: QuestionBatch, changes: Partial<QuestionBatch>, wakes = false) {
      held.add(batch.id);
      try {
        await updateBatch(batch, { ...changes, last_operation_at: new Date().toISOString() });
      } catch (error) {
        held.delete(batch.id);
        // It may have been stored all the same.
        void read();
        throw error;
      }
      // What is being read may be from before.
      runs.end();
      patch({ isLoading: false });
      show(shown().map((entry) => (entry.id === batch.id ? { ...entry, ...changes } : entry)));
      void (async () => {
        if (wakes) {
          // A call that is under way may have passed this batch by.
          await waking;
          // Until the worker has seen it, its rows tell of the last import.
          await wakeWorker();
        }
        held.delete(batch.id);
        await read();
      })();
    },
  };
}

export type BatchBoard = ReturnType<typeof createBatchBoard>;
