/*
 * Fixed-clock tests of how queue rows become a batch's stage, and of what follows from that stage.
 * Rows written as short text are tallied by the real tallyQueueRows, reconcileBatches derives the
 * batch from them, and completeImports then gets that derived batch, as in readBatches. Times are
 * offsets from one constant instant, so heartbeat, retry and archive limits can be hit exactly.
 * The last tests call archiveDue and keepOneImporting directly with handmade batches.
 */
import { expect, test } from "vitest";
import type { QuestionBatch } from "../../api/questionBatches";
import { tallyQueueRows } from "../../model/queueTally";
import { archiveDue, completeImports, keepOneImporting } from "./followUps";
import { reconcileBatches } from "./reconcileBatches";

/**
 * Passed in wherever a time is needed, so no result depends on when the tests run.
 */
const now = Date.parse("2026-03-14T10:00:00Z");
/**
 * Negative seconds lie in the past: at(-5) is five seconds before now.
 */
const at = (seconds: number) => new Date(now + seconds * 1000).toISOString();

/** Rows as "3 imported, 1 failed"; a failed one is not tried again. */
const tally = (rows: string) =>
  tallyQueueRows(
    rows.split(", ").flatMap((part) => {
      // "4 imported" splits into the count "4" and the status "imported", which gives four rows
      // that differ in nothing.
      const [count, status = ""] = part.split(" ");
      return Array.from({ length: Number(count) }, () => ({ status, retry_count: 2 }));
    }),
  );

/**
 * Without rows the map stays empty, so reconcileBatches falls back on the counters in the fields.
 */
const reconcile = (fields: Partial<QuestionBatch>, rows?: string) => {
  const batch = { id: "1", batch_id: "b", ...fields };
  return reconcileBatches([batch], new Map(rows ? [["b", tally(rows)]] : []), now)[0]!;
};

const queued = { status: "queued", import_status: "queued" };
/**
 * A heartbeat five seconds old is well within the sixty seconds that count as alive.
 */
const importing = { status: "importing", import_status: "importing", import_heartbeat_at: at(-5) };

// Columns: name, batch fields, queue rows, expected stage, and the import_status that
// completeImports should write. Where the last is left out, no such change may come.
test.each<[string, Partial<QuestionBatch>, string, string, string?]>([
  [
    "all are in, once more",
    { ...importing, archive_scheduled_at: at(-60) },
    "4 imported, 1 skipped_duplicate, 1 invalid",
    "imported",
    "imported",
  ],
  ["some failed", queued, "4 imported, 1 failed", "partial_failed", "completed_with_errors"],
  ["all failed", queued, "3 failed, 1 invalid", "import_failed", "completed_with_errors"],
  ["no line was of use", { status: "generated" }, "2 invalid, 1 duplicate", "generated"],
  ["rows wait", { status: "generated" }, "1 pending, 4 imported", "queued"],
  ["a row in an unknown state", queued, "1 lost, 4 imported", "queued"],
  ["at work", importing, "1 importing, 4 imported", "importing"],
  [
    "no sign of life",
    { ...importing, import_heartbeat_at: at(-61) },
    "1 pending",
    "import_interrupted",
  ],
  [
    "a limit",
    { ...importing, import_heartbeat_at: null, next_retry_at: at(9) },
    "1 pending",
    "importing",
  ],
  ["paused", { ...queued, import_paused: true }, "1 pending", "import_interrupted"],
  ["already told", { import_status: "imported" }, "4 imported", "imported"],
  ["archived", { is_archived: true, status: "queued" }, "4 imported", "queued"],
])("%s", (_, fields, rows, status, import_status) => {
  const batch = reconcile(fields, rows);
  expect(batch.status).toBe(status);
  const [completion] = completeImports([batch], now);
  expect(completion?.changes.import_status).toBe(import_status);
  if (import_status) expect(completion?.changes.status).toBe(status);
  // Only a clean import is scheduled, thirty seconds from now. In the first case this replaces a
  // schedule already a minute past; completed_with_errors gets none.
  const isScheduled = import_status === "imported";
  expect(completion?.changes.archive_scheduled_at).toBe(isScheduled ? at(30) : undefined);
});

// Three of eight done is 37.5 percent, rounded to 38, and 8 - 3 leaves 5. The two pending make it
// queued.
test("without rows the batch's own counters hold", () => {
  expect(reconcile({ generated_count: 8, queued_count: 2, imported_count: 3 })).toMatchObject({
    queue_total: 8,
    queue_pending_count: 2,
    queue_imported_count: 3,
    remaining_count: 5,
    progress_percent: 38,
    status: "queued",
  });
});

// The due instant itself counts, one millisecond earlier does not. A paused batch with four rows
// left stays, although its time has come.
test("a scheduled archive waits for its time, and for an answer that came in since", () => {
  const done = { id: "1", batch_id: "b", import_status: "imported", archive_scheduled_at: at(0) };
  expect(archiveDue([done], now - 1)).toEqual([]);
  expect(archiveDue([done], now)[0]?.changes).toMatchObject({ is_archived: true });
  expect(archiveDue([{ ...done, import_status: "paused", remaining_count: 4 }], now)).toEqual([]);
});

// With no previous batch the first in the list keeps its place. A previous one wins over list
// order, but once "b" is paused, "a" may go on.
test("the batch that is being imported keeps its place, and gives it up when it is done", () => {
  const batches = ["a", "b", "c"].map((batch_id) => ({
    id: batch_id,
    batch_id,
    import_status: "importing",
    remaining_count: 4,
  }));
  const sentBack = (previous?: string, list: QuestionBatch[] = batches) =>
    keepOneImporting(list, previous).map(({ batch }) => batch.batch_id);
  expect(sentBack()).toEqual(["b", "c"]);
  expect(sentBack("b")).toEqual(["a", "c"]);
  expect(sentBack("b", [batches[0]!, { ...batches[1]!, import_status: "paused" }])).toEqual([]);
});
