/*
 * Drives a real board against a fake API and fake timers, and checks what it shows, what it writes
 * and when it asks. The variables stored and rows play the server: the mocks read them at each
 * call, and updateBatch writes back into stored. Each test sets them, opens the board and moves
 * the clock; the cleanup closes the board and expects no timer to be left.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import * as api from "../../api/questionBatches";
import type { QuestionBatch, QuestionImportQueue } from "../../api/questionBatches";
import { type BatchBoard, createBatchBoard } from "./batchBoard";

vi.mock("../../api/questionBatches");
vi.mock("@/platform/say");
const listQuestionBatches = vi.mocked(api.listQuestionBatches);
const listRows = vi.mocked(api.listQuestionImportQueueForBatches);
const updateBatch = vi.mocked(api.updateBatch);
const wakeWorker = vi.mocked(api.wakeImportWorker);

let stored: QuestionBatch[];
let rows: Record<string, string[]>;
let board: BatchBoard;
let close: () => void;

const batch = (batch_id: string, fields: Partial<QuestionBatch>): QuestionBatch => ({
  id: batch_id,
  batch_id,
  ...fields,
});
const queued = { status: "queued", import_status: "queued" };
const rowsOf = (ids: readonly string[]): QuestionImportQueue[] =>
  ids.flatMap((batch_id) =>
    (rows[batch_id] ?? []).map((status, index) => ({
      id: `${batch_id}${index}`,
      batch_id,
      status,
      retry_count: 2,
    })),
  );
/**
 * The async variant also lets promise callbacks run, so wait(0) settles replies that are ready
 * without moving the clock.
 */
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const shown = (id: string) => board.get().batches?.find(({ batch_id }) => batch_id === id);

/** A reply that comes when the test says so, with what was stored when it was asked for. */
function holdNextList() {
  let release = () => {};
  // Keeping the reference is enough for a snapshot, since stored is replaced and not changed in
  // place.
  const before = stored;
  listQuestionBatches.mockImplementationOnce(
    () => new Promise((resolve) => (release = () => resolve(before))),
  );
  // Wrapped, because release gets its real function only once the list is asked for.
  return () => release();
}

async function open() {
  board = createBatchBoard();
  close = board.open();
  await wait(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  stored = [];
  rows = {};
  listQuestionBatches.mockImplementation(async () => stored);
  // Cuts the reply at the limit, so that a full reply can occur here as well.
  listRows.mockImplementation(async (ids, limit) => rowsOf(ids).slice(0, limit));
  updateBatch.mockImplementation(async ({ id }, changes) => {
    const updated_at = new Date().toISOString();
    stored = stored.map((row) => (row.id === id ? { ...row, ...changes, updated_at } : row));
    return {};
  });
  wakeWorker.mockResolvedValue({});
});
afterEach(() => {
  close();
  // A poll or highlight timer that outlives the board would fail whichever test left it behind.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test("an import is followed to its end and leaves the list, and then nothing is asked for", async () => {
  stored = [batch("a", queued)];
  rows = { a: ["pending", "pending"] };
  wakeWorker.mockImplementation(async () => {
    rows = { a: ["imported", "imported"] };
  });
  await open();
  expect(shown("a")).toMatchObject({ remaining_count: 2, status: "queued" });
  // The first poll comes 10 s after the opening. It wakes the worker, whose mock finishes both
  // rows, and then reads the result.
  await wait(10);
  expect(wakeWorker).toHaveBeenCalledTimes(1);
  expect(shown("a")).toMatchObject({ import_status: "imported", queue_imported_count: 2 });
  // Completion at 10 s schedules the archive for 40 s, which is when this wait ends.
  await wait(30);
  expect(shown("a")?.is_archived).toBe(true);
  listQuestionBatches.mockClear();
  await wait(300);
  expect(listQuestionBatches).not.toHaveBeenCalled();
});

test("what could not be written is tried again, though nothing else is going on", async () => {
  stored = [batch("a", queued)];
  rows = { a: ["imported"] };
  updateBatch.mockRejectedValueOnce(new Error("offline"));
  await open();
  // The status follows from the rows, while import_status still has its stored value because the
  // write failed.
  expect(shown("a")).toMatchObject({ status: "imported", import_status: "queued" });
  // No row is pending, so only the failed write keeps a poll planned.
  await wait(10);
  expect(stored[0]).toMatchObject({ import_status: "imported" });
});

test("a reading without an answer ends, and says so", async () => {
  stored = [batch("a", queued)];
  rows = { a: ["imported"] };
  const never = new Promise<never>(() => {});
  // The count never settles, so only a deadline can end the loading. No list has come before,
  // hence the failure goes into problem.
  listRows.mockReturnValueOnce(never);
  await open();
  await wait(30);
  expect(board.get()).toMatchObject({ isLoading: false, problem: expect.any(String) });
  // Now it is the write that hangs; the list that was read must show nevertheless.
  updateBatch.mockReturnValueOnce(never);
  void board.load();
  await wait(30);
  expect(board.get()).toMatchObject({ isLoading: false, batches: [{ status: "imported" }] });
});

test("an overtaken refresh neither shows nor writes, and the poll waits for one that is slow", async () => {
  // All rows are imported though the batch still says importing, so this reading would write a
  // completion if it were not overtaken.
  stored = [batch("a", { ...queued, import_status: "importing" })];
  rows = { a: ["imported"] };
  const releaseFirst = holdNextList();
  await open();
  stored = [batch("b", queued)];
  rows = { b: ["pending"] };
  await board.refresh();
  releaseFirst();
  await wait(0);
  expect(board.get()).toMatchObject({ isLoading: false, batches: [{ batch_id: "b" }] });
  expect(updateBatch).not.toHaveBeenCalled();

  const releaseSlow = holdNextList();
  void board.refresh();
  listQuestionBatches.mockClear();
  // Polls fall due at 10 and 20 s, and both give way to the reading that is still running. The one
  // at 30 s reads again.
  await wait(25);
  expect(listQuestionBatches).not.toHaveBeenCalled();
  releaseSlow();
  await wait(10);
  expect(listQuestionBatches).toHaveBeenCalled();
});

test("changes of the list do not put the poll off", async () => {
  stored = [batch("a", queued)];
  rows = { a: ["pending"] };
  await open();
  // Were each refresh to restart the 10 s, no poll would come in these eleven seconds and the
  // worker would stay asleep.
  for (let second = 0; second < 11; second += 1) {
    // oxlint-disable-next-line no-await-in-loop -- one after the other
    await wait(1);
    // oxlint-disable-next-line no-await-in-loop
    await board.refresh();
  }
  expect(wakeWorker).toHaveBeenCalledTimes(1);
});

test("a limit keeps the worker asleep until it is lifted; that of an archived batch does not", async () => {
  const limited = { import_status: "rate_limited_waiting", status: "importing" };
  const next_retry_at = new Date(Date.now() + 15_000).toISOString();
  stored = [
    batch("a", { ...limited, next_retry_at }),
    batch("old", { ...limited, is_archived: true }),
  ];
  rows = { a: ["pending"] };
  await open();
  // A limited list is polled every 30 s, but the limit lifts at 15 s and the poll is moved forward
  // to that moment, between the two checks.
  await wait(14);
  expect(wakeWorker).not.toHaveBeenCalled();
  await wait(2);
  expect(wakeWorker).toHaveBeenCalledTimes(1);
});

test("an import that is started again is not ended by the rows of the last one", async () => {
  stored = [batch("a", { status: "partial_failed", import_status: "completed_with_errors" })];
  rows = { a: ["imported", "failed"] };
  await open();
  let finish = () => {};
  // As long as this call is open the board holds the batch, so the refresh below must not complete
  // it from its old rows.
  wakeWorker.mockImplementation(() => new Promise((resolve) => (finish = () => resolve({}))));
  await board.change(shown("a")!, queued, true);
  expect(shown("a")).toMatchObject(queued);
  await board.refresh();
  expect(stored[0]).toMatchObject(queued);
  rows = { a: ["imported", "imported"] };
  // The end of the call releases the batch and reads it again; only then may its rows complete it.
  finish();
  await wait(0);
  expect(stored[0]).toMatchObject({ import_status: "imported" });
});

test("a full reply is asked for again in halves, a batch at rest only once, the archive on demand", async () => {
  stored = [
    batch("small", { import_status: "generated" }),
    batch("huge", { ...queued, queue_total: 9000, queue_imported_count: 9000 }),
    batch("last", queued),
    batch("old", { is_archived: true }),
  ];
  rows = {
    old: ["imported"],
    small: ["invalid"],
    huge: Array.from({ length: 6000 }, () => "imported"),
    last: ["imported"],
  };
  await open();
  expect(shown("small")).toMatchObject({ queue_invalid_count: 1 });
  // The batch keeps its stored 9000 and not the 6000 rows of the fake, and is not completed. Its
  // neighbours on both sides are still counted.
  expect(shown("huge")).toMatchObject({ queue_imported_count: 9000, import_status: "queued" });
  expect(shown("last")).toMatchObject({ import_status: "imported" });
  const before = shown("small");
  listRows.mockClear();
  await board.refresh();
  expect(listRows.mock.calls.flatMap(([ids]) => ids)).not.toContain("small");
  // The identity matters, not just equal content: an unchanged object spares its row a redraw.
  expect(shown("small")).toBe(before);
  expect(shown("old")).toMatchObject({ queue_imported_count: 0 });
  await board.showArchived();
  expect(shown("old")).toMatchObject({ queue_imported_count: 1 });
});
