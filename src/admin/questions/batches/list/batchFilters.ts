/*
 * Holds the filters of the batch list, the options to choose from and the function that applies
 * them. An empty string in a filter means no restriction, which is why the entry for everything
 * has the value "".
 */
import type { QuestionBatch } from "../../api/questionBatches";
import { BATCH_STATUS_LABELS, batchFilterStatus } from "../../model/batchStatus";

export interface BatchFilters {
  plan: string;
  type: string;
  status: string;
  onlyGeneratable: boolean;
  showsArchived: boolean;
}

export const NO_FILTERS: BatchFilters = {
  plan: "",
  type: "",
  status: "",
  onlyGeneratable: false,
  showsArchived: false,
};

const FILTER_STATUSES = [
  "not_generated",
  "generated",
  "queued",
  "importing",
  "import_interrupted",
  "imported",
  "partial_failed",
  "import_failed",
  "generation_failed",
  "archived",
];

/**
 * Each status above needs an entry in `BATCH_STATUS_LABELS`; a missing one would throw as soon as
 * the module loads.
 */
export const BATCH_STATUS_FILTER_OPTIONS = [
  { value: "", label: "全部状态" },
  ...FILTER_STATUSES.map((value) => ({ value, label: BATCH_STATUS_LABELS[value]!.label })),
];

const GENERATABLE = ["not_generated", "generated", "generation_failed"];

/**
 * `||` passes over an empty key too. Options and filter both use this function, so a chosen type
 * matches the batches it came from.
 */
export const typeKeyOf = (batch: QuestionBatch): string =>
  batch.question_type_stable_key || batch.template_id || "";

/**
 * A batch must pass every condition. Archived ones are therefore hidden even under the status
 * "archived" until `showsArchived` is on.
 */
export const filterBatches = (
  batches: readonly QuestionBatch[],
  { plan, type, status, onlyGeneratable, showsArchived }: BatchFilters,
): QuestionBatch[] =>
  batches.filter(
    (batch) =>
      (showsArchived || !batch.is_archived) &&
      (!onlyGeneratable || GENERATABLE.includes(batch.status ?? "")) &&
      (!plan || batch.plan_name === plan) &&
      (!type || typeKeyOf(batch) === type) &&
      (!status || batchFilterStatus(batch) === status),
  );

/** Every value that occurs, by character code, behind an entry for all of them. */
export const filterOptions = (all: string, values: readonly string[]) => [
  { value: "", label: all },
  ...[...new Set(values)]
    .filter(Boolean)
    .sort((a, b) => (a < b ? -1 : 1))
    .map((value) => ({ value, label: value })),
];
