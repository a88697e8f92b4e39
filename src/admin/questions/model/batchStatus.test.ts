/*
 * Pins down how a batch's fields become the label on screen and the filter entry it falls under,
 * and how a rate limit and its countdown are read. Each row of the table is put through both
 * batchStatusLabel and batchFilterStatus, so it also shows where the two part. All times hang on
 * one fixed now, never on the real clock.
 */
import { expect, test } from "vitest";
import type { QuestionBatch } from "../api/questionBatches";
import { batchFilterStatus, batchStatusLabel, isRateLimited, secondsUntil } from "./batchStatus";

const now = Date.parse("2026-03-14T10:00:00Z");
/**
 * 11.4 seconds ahead and not a whole number, so that rounding up shows: 11400 / 1000 = 11.4
 * becomes 12.
 */
const soon = new Date(now + 11_400).toISOString();

test.each<[Partial<QuestionBatch>, string, string]>([
  [
    { is_archived: true, import_status: "importing", archive_scheduled_at: soon },
    "已归档",
    "archived",
  ],
  [{ archive_scheduled_at: soon, status: "import_failed" }, "已导入，12 秒后归档", "imported"],
  // Another answer came in before the archive.
  [
    {
      batch_id: "now",
      archive_scheduled_at: soon,
      import_status: "importing",
      remaining_count: 3,
    },
    "导入中",
    "importing",
  ],
  [{ batch_id: "now", import_status: "importing" }, "导入中", "importing"],
  [{ batch_id: "now", import_status: "importing", next_retry_at: soon }, "限流等待中", "importing"],
  [{ import_status: "importing", remaining_count: 3 }, "等待连续导入", "importing"],
  [{ import_status: "queued", status: "queued", remaining_count: 3 }, "等待连续导入", "queued"],
  [{ import_status: "queued", status: "queued", remaining_count: 0 }, "已入队", "queued"],
  [{ import_status: "paused", status: "import_interrupted" }, "已暂停", "import_interrupted"],
  [
    {
      import_status: "queued",
      import_paused: true,
      status: "import_interrupted",
      remaining_count: 3,
    },
    "已暂停",
    "import_interrupted",
  ],
  // Nothing was imported, so the batch itself counts as failed; the import went through all the same.
  [
    { import_status: "completed_with_errors", status: "import_failed" },
    "部分失败",
    "partial_failed",
  ],
  [{ import_status: "generated", status: "generation_failed" }, "生成失败", "generation_failed"],
  [{ status: "failed" }, "导入失败", "import_failed"],
  [{ status: null }, "未生成", "not_generated"],
])("%j reads %s", (fields, label, filter) => {
  // The fields come last, so a row may replace batch_id. Rows that set it to "now" match the
  // importing id passed below; the others keep "b" and count as not in hand.
  const batch = { id: "1", batch_id: "b", ...fields };
  expect(batchStatusLabel(batch, "now", now).label).toBe(label);
  expect(batchFilterStatus(batch)).toBe(filter);
});

test("a limit is told by any of three fields, and lasts half a minute when nobody says how long", () => {
  const isLimited = (fields: object) => isRateLimited({ id: "1", batch_id: "b", ...fields }, now);
  expect(isLimited({ rate_limit_waiting: true })).toBe(true);
  expect(isLimited({ import_status: "rate_limited_waiting" })).toBe(true);
  expect(isLimited({ next_retry_at: soon })).toBe(true);
  // A retry time equal to now limits no longer, because the comparison is strict.
  expect(isLimited({ next_retry_at: new Date(now).toISOString() })).toBe(false);
  // Five seconds past gives -5, which is held at 0.
  expect(
    [soon, new Date(now - 5000).toISOString(), null].map((at) => secondsUntil(at, now)),
  ).toEqual([12, 0, 30]);
});
