/*
 * Checks that patchFilters keeps vocabulary scope and ids, and WordSense status and sources, in
 * agreement.
 */
import { expect, test } from "vitest";
import { DEFAULT_BATCH_PLAN_FILTERS, patchFilters } from "./planFilters";

test("fields of a plan that belong together change together", () => {
  const chosen = patchFilters(DEFAULT_BATCH_PLAN_FILTERS, { vocabulary_ids: ["a"] });
  expect(chosen.vocabulary_scope).toBe("vocabulary_lists");
  expect(patchFilters(chosen, { vocabulary_ids: [] }).vocabulary_scope).toBe("all_words");
  // Starts from chosen, which still holds ["a"], since patchFilters returns a new object.
  expect(patchFilters(chosen, { vocabulary_scope: "all_words" }).vocabulary_ids).toEqual([]);

  const sourced = patchFilters(patchFilters(chosen, { wordsense_status: "has_wordsense" }), {
    wordsense_sources: ["ai"],
  });
  // A patch of an unrelated field must leave the sources alone.
  expect(patchFilters(sourced, { name: "x" }).wordsense_sources).toEqual(["ai"]);
  expect(patchFilters(sourced, { wordsense_status: "all" }).wordsense_sources).toEqual([]);
});
