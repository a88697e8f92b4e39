import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { entityClient } from "@/api/entities";
import { maybe } from "@/api/readLike";
import { readTime } from "@/i18n/readTime";

const importRun = maybe({
  id: "",
  import_run_id: "",
  status: "",
  import_mode: "",
  replace_mode: false,
  batch_label: "",
  batch_start_index: 0,
  batch_end_index: 0,
  vocabulary_name: "",
  range_type: "",
  pos_filter: "",
  row_count: 0,
  started_at: "",
  finished_at: "",
  created_date: "",
  elapsed_ms: 0,
  imported_count: 0,
  skipped_count: 0,
  failed_count: 0,
  unprocessed_count: 0,
});
export type WordSenseImportRun = typeof importRun;

const client = entityClient<WordSenseImportRun>("WordSenseImportRun", importRun);

const UPDATE_DEADLINE_MS = 20_000;

const READ = 50;
const SHOWN = 10;

const endOf = ({ finished_at, created_date }: WordSenseImportRun) =>
  readTime(finished_at || created_date).getTime() || 0;

/** The latest runs by the time they ended, which a long one may have done after a later one. */
export const importHistoryQuery = () =>
  queryOptions({
    queryKey: ["wordSenseImportRuns"],
    queryFn: async () => {
      const runs = await client.list("-created_date", READ).catch((error: unknown) => {
        // The panel only says that there is nothing.
        console.error("[WordSenseStats] import history failed", error);
        throw error;
      });
      return runs.toSorted((a, b) => endOf(b) - endOf(a)).slice(0, SHOWN);
    },
    staleTime: 0,
  });

const LATELY_MS = 2 * 60 * 60 * 1000;

/** Has begun lately without telling its end: somebody writes, or has closed the page. */
export const isUnderWay = ({ status, started_at }: WordSenseImportRun) =>
  status === "running" && Date.now() - readTime(started_at).getTime() < LATELY_MS;

export const createImportRun = (run: WordSenseImportRun) => client.create(run);

/** The history is no reason to lose a result over, nor to wait for one: a failure is only noted. */
export async function updateImportRun(
  runId: string | null | undefined,
  changes: Record<string, unknown>,
): Promise<void> {
  if (!runId) return;
  try {
    await withDeadline(client.update(runId, changes), UPDATE_DEADLINE_MS);
  } catch (error) {
    console.warn("[WordSense import queue] history update failed", error);
  }
}
