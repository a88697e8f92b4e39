/*
 * Holds the starting filters of a new batch plan and the pure helpers that change them.
 */
import type { BatchPlanFilters } from "../api/batchPlans";

export const DEFAULT_BATCH_PLAN_FILTERS: BatchPlanFilters = {
  name: "",
  vocabulary_scope: "all_words",
  vocabulary_ids: [],
  wordsense_status: "all",
  wordsense_sources: [],
  pos_filter: "all",
  sort_mode: "alphabetical",
  batch_size: 100,
};

export const toggle = (list: readonly string[], item: string): readonly string[] =>
  list.includes(item) ? list.filter((other) => other !== item) : [...list, item];

/** A change of the form, with what follows from it for the fields that belong together. */
export function patchFilters(
  filters: BatchPlanFilters,
  patch: Partial<BatchPlanFilters>,
): BatchPlanFilters {
  const next = { ...filters, ...patch };
  if (patch.vocabulary_scope === "all_words") next.vocabulary_ids = [];
  // The length is read from next, so a patch with both all_words and ids ends as all_words without
  // ids.
  if (patch.vocabulary_ids) {
    next.vocabulary_scope = next.vocabulary_ids.length > 0 ? "vocabulary_lists" : "all_words";
  }
  // Tests the merged status, so sources patched in under another status are dropped too.
  if (next.wordsense_status !== "has_wordsense") next.wordsense_sources = [];
  return next;
}
