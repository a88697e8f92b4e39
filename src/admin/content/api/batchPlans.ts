/*
 * Wraps the batch plan service: reads become query options, changes become write definitions.
 * Calls go through one helper that adds the action name and, for most actions, an example of the
 * reply. The query keys share one root, and the filtered lists have a branch of their own below
 * it, so a change can reach all of them by prefix. A generated or copied plan is put straight into
 * the lists in use, whereas a deletion hands over the key of the lists.
 */
import { queryOptions, type QueryClient } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";

/** How the words of a plan are chosen, ordered and cut. */
export interface BatchPlanFilters {
  name: string;
  vocabulary_scope: "all_words" | "vocabulary_lists";
  vocabulary_ids: readonly string[];
  wordsense_status: "has_wordsense" | "missing_wordsense" | "all";
  wordsense_sources: readonly string[];
  pos_filter: string;
  sort_mode: string;
  /** As the number field holds it; the service judges it. */
  batch_size: number | string;
}

/**
 * Serves both as the example of a reply and as the source of the BatchPlan type, so a field added
 * or removed here changes both.
 */
const batchPlan = {
  id: "",
  name: "",
  status: "",
  ...maybe({
    vocabulary_scope: "",
    wordsense_status: "",
    wordsense_sources: [""],
    pos_filter: "",
    sort_mode: "",
    batch_size: 0,
    total_words: 0,
    total_batches: 0,
    last_batch_count: 0,
    filters_summary: maybe({
      scope_labels: [""],
      source_labels: [""],
      pos_label: "",
      wordsense_status_label: "",
    }),
    created_at: "",
    created_date: "",
  }),
};
export type BatchPlan = typeof batchPlan;

const batchPlanBatch = {
  id: "",
  batch_no: 0,
  /** Fixed when the plan was made, and in its order. */
  word_ids: [""],
  ...maybe({ start_index: 0, end_index: 0, word_count: 0, preview_words: [{ id: "", word: "" }] }),
};
export type BatchPlanBatch = typeof batchPlanBatch;

const planStats = maybe({ total_words: 0, total_batches: 0, batch_size: 0, last_batch_count: 0 });
export type BatchPlanStats = Partial<typeof planStats>;

/**
 * The fields are spread after the action, so a field of that name would replace it.
 */
const callBatchPlanService = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("batchPlanService", { action, ...fields }, example);

const getBatchPlanMeta = () =>
  callBatchPlanService(
    "meta",
    {},
    { vocabularies: [{ id: "", name: "", count: 0 }], sources: [""], word_total: 0 },
  );

interface BatchPlanListFilters {
  search?: string;
  wordsense_status?: string;
  status: string;
  /** Counted from 1. */
  page: number;
}

const listBatchPlans = (filters: BatchPlanListFilters) =>
  callBatchPlanService("list", filters, { items: [batchPlan], total: 0, page: 0, page_size: 0 });

const previewBatchPlan = (filters: BatchPlanFilters) =>
  callBatchPlanService<BatchPlanStats>("preview", { filters }, planStats);

const generateBatchPlan = (filters: BatchPlanFilters) =>
  callBatchPlanService("generate", { filters }, { plan: batchPlan, stats: planStats });

const copyBatchPlan = (planId: string) =>
  callBatchPlanService("copy", { plan_id: planId }, { plan: batchPlan });

const deleteBatchPlan = (planId: string) => callBatchPlanService("delete", { plan_id: planId });

/** The plans whose batches can be worked on, in the service's order. */
async function listAvailableBatchPlans(limit = 500): Promise<BatchPlan[]> {
  const plans: BatchPlan[] = [];
  // Pages are read one after the other until the limit or the reported total is reached. With 45
  // plans in pages of 10, the count goes 10, 20, 30, 40, 45 and the loop ends after page 5.
  for (let page = 1; plans.length < limit; page += 1) {
    // Each page tells whether there is another.
    // oxlint-disable-next-line no-await-in-loop
    const { items = [], total } = await withDeadline(listBatchPlans({ status: "available", page }));
    plans.push(...items);
    // An empty page ends the loop even if the total promises more; otherwise the count would stand
    // still and the loop would never end. A missing total reads as 0 and ends it after this page.
    if (items.length === 0 || plans.length >= (total ?? 0)) break;
  }
  // The last page may have carried the count past the limit.
  return plans.slice(0, limit);
}

/**
 * An empty id gives undefined without a call to the service.
 */
export const getBatchPlanDetail = async (planId: string) =>
  planId
    ? callBatchPlanService(
        "detail",
        { plan_id: planId },
        { plan: batchPlan, batches: [batchPlanBatch] },
      )
    : undefined;

const ALL_PLANS = ["batchPlans"];
/**
 * Matches by prefix every list whatever its filters, but not the "available", "detail" or "meta"
 * queries.
 */
const LISTS = [...ALL_PLANS, "list"];

export const availableBatchPlansQuery = () =>
  queryOptions({
    queryKey: [...ALL_PLANS, "available"],
    // Wrapped in a function because React Query passes its context as the first argument, which
    // would otherwise be taken for the limit.
    queryFn: () => listAvailableBatchPlans(),
    staleTime: 0,
    // Each of up to fifty pages has a deadline, and not all of them one.
    behavior: undefined,
  });

export const batchPlanDetailQuery = (planId: string) =>
  queryOptions({
    queryKey: [...ALL_PLANS, "detail", planId],
    // React Query does not accept undefined as a result, so a missing detail becomes null.
    queryFn: async () => (await getBatchPlanDetail(planId)) ?? null,
    enabled: Boolean(planId),
  });

export const batchPlanMetaQuery = () =>
  queryOptions({ queryKey: [...ALL_PLANS, "meta"], queryFn: getBatchPlanMeta });

/**
 * The filters are part of the key, so each combination of search, status and page has its own
 * cache entry.
 */
export const batchPlansQuery = (filters: Required<BatchPlanListFilters>) =>
  queryOptions({ queryKey: [...LISTS, filters], queryFn: () => listBatchPlans(filters) });

/** A new plan stands first in the list in sight, whatever that is filtered by. */
function showFirst(client: QueryClient, plan: BatchPlan | undefined): void {
  // Without a word about it, it may be there all the same.
  if (!plan) return void client.invalidateQueries({ queryKey: LISTS });
  // Edits only lists that are in use, and leaves one without data as it is. With a page size of 10
  // and ten items, the new plan comes first, the tenth item drops out and a total of 30 becomes
  // 31. A page size of 0 or none counts as 10.
  client.setQueriesData<Awaited<ReturnType<typeof listBatchPlans>>>(
    { queryKey: LISTS, type: "active" },
    (page) =>
      page && {
        ...page,
        items: [plan, ...(page.items ?? [])].slice(0, page.page_size || 10),
        total: (page.total ?? 0) + 1,
      },
  );
}

const makeAndShow =
  <Input, Reply extends { plan?: BatchPlan }>(make: (input: Input) => Promise<Reply>) =>
  async (input: Input, client: QueryClient): Promise<Reply> => {
    // Stays undefined if the call throws or the reply names no plan. In both cases showFirst has
    // the lists read again, since the service may have made the plan before the answer was lost.
    let plan: BatchPlan | undefined;
    try {
      const reply = await make(input);
      ({ plan } = reply);
      return reply;
    } finally {
      // Runs on success and failure alike; an error still reaches the caller afterwards.
      showFirst(client, plan);
    }
  };

export const batchPlanPreview = write(previewBatchPlan);
export const batchPlanGeneration = unhurriedWrite(makeAndShow(generateBatchPlan));
export const batchPlanCopy = write(makeAndShow(copyBatchPlan));

export const batchPlanDeletion = write(deleteBatchPlan, () => [LISTS]);
