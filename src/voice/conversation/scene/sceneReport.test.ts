// @vitest-environment node
import { expect, test } from "vitest";
import { learnerRecordingBudgetMs } from "./recordingBudget";
import { buildSceneReport, isSceneReportValid } from "./sceneReport";

/**
 * Taken from the builder's parameter, so that it follows whatever part of the state the report
 * reads.
 */
type ReportState = Parameters<typeof buildSceneReport>[0];

/** A dialogue with one learner's line for each result; null: the line has none. */
function played(results: ({ pronunciation: number; accuracy?: number } | null)[]) {
  const ids = results.map((_, index) => `turn_${index}`);
  const turns = ids.map((turn_id) => ({ turn_id, is_practice_turn: true }));
  // A null becomes a failed result, not a missing one, so the line still counts as finished.
  const assessmentResults = Object.fromEntries(
    results.map((scores, index) => [
      ids[index],
      scores ? { status: "scored", details: { ok: true, scores } } : { status: "failed" },
    ]),
  );
  // The cast lets the recordings be empty objects: for the counts it matters only that the turn
  // has an entry.
  return {
    script: { dialogues: [{ turns }] },
    capturedTurns: Object.fromEntries(ids.map((id) => [id, {}])),
    assessmentResults,
  } as unknown as ReportState;
}

// In the first case pronunciation is 80 / 2 = 40, but accuracy 90 / 1 = 90. In the second, 260 / 3
// = 86.66… is cut to 86.6.
test.each([
  [
    "a failed line counts as 0 in pronunciation only",
    [{ pronunciation: 80, accuracy: 90 }, null],
    40,
    90,
  ],
  [
    "averages are cut",
    [{ pronunciation: 80 }, { pronunciation: 90 }, { pronunciation: 90 }],
    86.6,
    null,
  ],
  [
    "and not by a binary fraction too much",
    [{ pronunciation: 70.1 }, { pronunciation: 70.3 }],
    70.2,
    null,
  ],
  ["there is none without a score", [null], null, null],
] as const)("%s", (_, results, pronunciation, accuracy) => {
  expect(buildSceneReport(played([...results])).averages).toMatchObject({
    pronunciation,
    accuracy,
  });
});

test("a report is valid when every line was recorded and assessed once", () => {
  const state = played([{ pronunciation: 80 }, null]);
  const report = buildSceneReport(state);
  const queue = { admissionBlocked: false, stopped: false, running: false, pendingCount: 0 };
  const items = (count: number) => Array.from({ length: count }, () => ({}) as never);
  const isValid = (count: number, counts: object) =>
    isSceneReportValid(report, { ...queue, items: items(count), counts });
  expect(isValid(2, { scored: 1, failed: 1 })).toBe(true);
  // Three items against two recorded lines.
  expect(isValid(3, { scored: 2, failed: 1 })).toBe(false);
  // The missing count of failed lines is read as 0, where the report has 1.
  expect(isValid(2, { scored: 2 })).toBe(false);
  // Recorded lines without a result count as queued. With no queue to compare, the gaps alone make
  // the report invalid.
  const unfinished = buildSceneReport({ ...state, assessmentResults: {} });
  expect(isSceneReportValid(unfinished, null)).toBe(false);
});

// The second and fourth texts both have six words, as dashes standing alone are not counted and a
// curly apostrophe does not split a word. The 1000 ms between them come from the silence setting
// alone, which may also be given as text.
test.each([
  ["", null, 7000],
  ["Don’t you think it’s – well – cold?", null, 9800],
  ["word ".repeat(20), null, 21_000],
  ["one two three four five six", "3000", 10_800],
])("%j may be recorded for %s ms of silence: %i", (text, silence, budgetMs) => {
  expect(learnerRecordingBudgetMs(text, silence)).toBe(budgetMs);
});
