import { withDeadline } from "@/api/deadline";
import {
  listQuestionImportQueueForBatches,
  type QuestionBatch,
  type QuestionImportQueue,
} from "../../api/questionBatches";
import { type QueueTally, tallyQueueRows } from "../../model/queueTally";

const BATCHES_AT_ONCE = 20;
const MOST_ROWS = 5000;

/** No tally: the batch has no rows. "too many": they could not all be read. */
type Count = QueueTally | "too many" | undefined;

function countEach(ids: readonly string[], rows: readonly QuestionImportQueue[]) {
  const byBatch = new Map<string, QuestionImportQueue[]>(ids.map((id) => [id, []]));
  for (const row of rows) byBatch.get(row.batch_id)?.push(row);
  return [...byBatch].map(([id, own]): [string, Count] => [
    id,
    own.length > 0 ? tallyQueueRows(own) : undefined,
  ]);
}

/** A reply that is full has left rows out; fewer batches at a time then. */
async function countRows(ids: readonly string[]): Promise<[string, Count][]> {
  const rows = await withDeadline(listQuestionImportQueueForBatches(ids, MOST_ROWS));
  if (rows.length < MOST_ROWS) return countEach(ids, rows);
  if (ids.length === 1) return [[ids[0]!, "too many"]];
  const half = Math.ceil(ids.length / 2);
  return [...(await countRows(ids.slice(0, half))), ...(await countRows(ids.slice(half)))];
}

/** The worker touches no rows of these: only a write to the batch itself can bring new ones. */
const isAtRest = ({ is_archived, import_status }: QuestionBatch) =>
  is_archived === true ||
  ["", "generated", "imported", "completed_with_errors"].includes(import_status ?? "");

/** Counts the queue rows of batches, and remembers the counts of those that are at rest. */
export function createQueueCounter() {
  const kept = new Map<string, { writtenAt: string; count: Count }>();

  const isKnown = (batch: QuestionBatch) =>
    isAtRest(batch) && kept.get(batch.batch_id)?.writtenAt === (batch.updated_at ?? "");

  return {
    forget: (batchId?: string) => {
      if (batchId === undefined) kept.clear();
      else kept.delete(batchId);
    },
    async count(batches: readonly QuestionBatch[], isWanted: () => boolean) {
      const writtenAt = new Map(
        batches
          .filter((batch) => batch.batch_id && !isKnown(batch))
          .map((batch) => [batch.batch_id, batch.updated_at ?? ""]),
      );
      const asked = [...writtenAt.keys()];
      for (let start = 0; start < asked.length && isWanted(); start += BATCHES_AT_ONCE) {
        // oxlint-disable-next-line no-await-in-loop -- the backend is spared hundreds at once
        const counts = await countRows(asked.slice(start, start + BATCHES_AT_ONCE));
        for (const [id, count] of counts) {
          kept.set(id, { writtenAt: writtenAt.get(id) ?? "", count });
        }
      }
      const tallies = new Map<string, QueueTally>();
      const uncounted = new Set<string>();
      for (const { batch_id } of batches) {
        const count = kept.get(batch_id)?.count;
        if (count === "too many") uncounted.add(batch_id);
        else if (count) tallies.set(batch_id, count);
      }
      return { tallies, uncounted };
    },
  };
}

export type QueueCounter = ReturnType<typeof createQueueCounter>;
