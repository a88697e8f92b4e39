import { expect, test } from "vitest";
import { diagnoseSnapshot } from "./cacheDiagnostics";

const NOW = Date.parse("2026-07-08T00:00:00Z");
const WEEK = 7 * 24 * 60 * 60 * 1000;

const query = (queryKey: unknown, data: unknown, age = 0) => ({
  queryKey,
  state: { data, dataUpdatedAt: NOW - age },
});

test("what must not be stored is found wherever it hides, and old advanced content counts as stale", () => {
  const quiz = { a: [{ answers: [1] }, { answers: [2], note: "speechSynthesis failed" }] };
  const found = diagnoseSnapshot(
    {
      timestamp: NOW,
      buster: "old",
      clientState: {
        queries: [
          query(["word", "light"], quiz),
          query(["words", ["x"]], [{ advanced_content: null }, { advanced_content: {} }]),
          query(["advanced", "light"], { advanced_content: {} }, WEEK),
          query(["advanced", "run"], {}, WEEK + 1),
          query("odd", {}),
        ],
      },
    },
    NOW,
  );
  expect(found).toMatchObject({
    exists: true,
    queryCount: 5,
    countsByType: { word: 1, words: 1, advanced: 2, dueReviewQueue: 0 },
    unexpectedKeys: ["odd"],
    forbiddenContent: [{ queryKey: ["word", "light"], forbidden: ["answers", "speechSynthesis"] }],
    storedBuster: "old",
    lastUpdated: "2026-07-08T00:00:00.000Z",
    advanced: {
      count: 2,
      staleCount: 1,
      misplaced: { words: 2 },
      violations: [{ queryKey: ["words", ["x"]], advancedContentCount: 2 }],
    },
  });
});

test("without an entry there is nothing to tell, and a damaged one is an error", () => {
  expect(diagnoseSnapshot(undefined)).toMatchObject({
    exists: false,
    queryCount: 0,
    estimatedSizeBytes: 2,
    lastUpdated: null,
  });
  expect(() => diagnoseSnapshot({ buster: "x" })).toThrow("Invalid persisted cache shape");
});
