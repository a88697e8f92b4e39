/*
 * Checks the rules of the batch list without drawing it: which actions a batch offers, which batch
 * is imported next, and what the filters let through. The batches are built by a small helper and
 * carry only the fields that matter to the case.
 */
import { expect, test } from "vitest";
import type { QuestionBatch } from "../../api/questionBatches";
import { filterBatches, filterOptions, NO_FILTERS } from "./batchFilters";
import { offeredActions } from "./offeredActions";
import { pickNextBatch } from "./pickNextBatch";

/**
 * `fields` comes last and may replace `batch_id`, while `id` keeps the first argument.
 */
const batch = (batch_id: string, fields: Partial<QuestionBatch> = {}): QuestionBatch => ({
  id: batch_id,
  batch_id,
  ...fields,
});
/**
 * A batch with all of its 9 lines still to be imported. Cases spread it first and then override
 * what they are about.
 */
const queued = { status: "queued", import_status: "queued", queue_total: 9, remaining_count: 9 };

// The first case is archived and scheduled at once, which pins down that being archived is checked
// first.
test.each<[Partial<QuestionBatch>, string]>([
  [{ is_archived: true, archive_scheduled_at: "2026-03-14T10:00:00Z" }, "unarchiveBatch view"],
  [{ archive_scheduled_at: "2026-03-14T10:00:00Z" }, "view archiveNow cancelAutoArchive"],
  [{ batch_id: "now", import_status: "importing" }, "pauseImport view"],
  [{ status: "not_generated", import_status: "generated" }, "generate view archiveBatch"],
  [{ status: "generation_failed", import_status: "generated" }, "copy view archiveBatch"],
  // The lines arrived, but the batch was never told so.
  [{ ...queued, import_status: "generated" }, "startImport view archiveBatch"],
  [queued, "view archiveBatch"],
  // Another answer came in during a pause.
  [{ ...queued, import_paused: true }, "startImport view archiveBatch"],
  [{ ...queued, remaining_count: 0 }, "startImport view archiveBatch"],
  [{ ...queued, import_status: "paused" }, "startImport view archiveBatch"],
  [
    { status: "partial_failed", import_status: "completed_with_errors", remaining_count: 0 },
    "startImport view archiveBatch",
  ],
  [{ status: "imported", import_status: "imported" }, "view archiveBatch"],
])("%j offers %s", (fields, actions) => {
  // "now" is the importing id in all cases, so only the batch with that `batch_id` offers a pause.
  // Joining the actions makes their order part of the test.
  expect(offeredActions(batch("b", fields), "now").join(" ")).toBe(actions);
});

test("the next batch follows plan, place in the plan, and age", () => {
  const at = (plan: string, place: number, day: number) => ({
    ...queued,
    batch_plan_id: plan,
    batch_plan_batch_index: place,
    created_at: `2026-03-0${day}T00:00:00Z`,
  });
  // "other plan" has a lower place and an earlier day, but its plan sorts later. Places compare as
  // numbers: as text, "10" would come before "2". "younger" shares the place of "next" and loses
  // by one day. The last four have place 1 in the first plan and would win if they were eligible.
  const batches = [
    batch("other plan", at("b", 1, 1)),
    batch("later place", at("a", 10, 1)),
    batch("younger", at("a", 2, 5)),
    batch("next", at("a", 2, 4)),
    batch("failed", { ...at("a", 1, 1), status: "partial_failed" }),
    batch("empty", { ...at("a", 1, 1), remaining_count: 0 }),
    batch("importing", { ...at("a", 1, 1), import_status: "importing" }),
    batch("archived", { ...at("a", 1, 1), is_archived: true }),
  ];
  expect(pickNextBatch(batches)?.batch_id).toBe("next");
  // Leaves just the four batches that cannot be next.
  expect(pickNextBatch(batches.slice(4))).toBeUndefined();
});

test("archived batches show only when asked for, whatever the other filters say", () => {
  const batches = [
    batch("old", { is_archived: true, plan_name: "乙", template_id: "t" }),
    batch("new", { plan_name: "甲", question_type_stable_key: "t", status: "not_generated" }),
    batch("done", { status: "imported" }),
  ];
  const ids = (filters: object) =>
    filterBatches(batches, { ...NO_FILTERS, ...filters }).map(({ batch_id }) => batch_id);
  expect(ids({ status: "archived" })).toEqual([]);
  expect(ids({ status: "archived", showsArchived: true })).toEqual(["old"]);
  // "old" has its type from `template_id` and "new" from the stable key; the filter treats both
  // alike.
  expect(ids({ type: "t", showsArchived: true })).toEqual(["old", "new"]);
  // "old" drops out because it is archived, "done" because it has been imported.
  expect(ids({ onlyGeneratable: true })).toEqual(["new"]);
  // By character code "B" (66) comes before "a" (97). The repeated "a" and the empty value are
  // dropped; the "" in front is the entry for all.
  expect(filterOptions("全部", ["b", "", "a", "B", "a"]).map(({ value }) => value)).toEqual([
    "",
    "B",
    "a",
    "b",
  ]);
});
