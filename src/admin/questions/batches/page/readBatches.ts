import { withDeadline } from "@/api/deadline";
import { listQuestionBatches, updateBatch, type QuestionBatch } from "../../api/questionBatches";
import { archiveDue, completeImports, type FollowUp, keepOneImporting } from "./followUps";
import type { QueueCounter } from "./queueCounts";
import { reconcileBatches } from "./reconcileBatches";

interface Reading {
  counter: QueueCounter;
  /** The archive grows for ever: its rows are read only once somebody looks at it. */
  countsArchived: boolean;
  /** The batch that was being imported when the list was last shown. */
  importingId: string | undefined;
  /** An overtaken reading asks for nothing more, and writes nothing. */
  isWanted: () => boolean;
  /** An editor's own change of this batch is under way. */
  isHeld: (batch: QuestionBatch) => boolean;
}

interface Outcome {
  batches: QuestionBatch[];
  /** What could not be written. It is due again at the next reading. */
  failures: unknown[];
}

async function write(batches: QuestionBatch[], followUps: readonly FollowUp[]): Promise<Outcome> {
  const outcomes = await Promise.allSettled(
    followUps.map(({ batch, changes }) => withDeadline(updateBatch(batch, changes))),
  );
  const written = new Map(
    followUps
      .filter((_, index) => outcomes[index]?.status === "fulfilled")
      .map(({ batch, changes }) => [batch.id, changes]),
  );
  return {
    batches: batches.map((batch) => ({ ...batch, ...written.get(batch.id) })),
    failures: outcomes.flatMap((outcome) =>
      outcome.status === "rejected" ? [outcome.reason as unknown] : [],
    ),
  };
}

/** Reads the batches with their queue rows, and writes what follows from those. */
export async function readBatches(reading: Reading): Promise<Outcome | undefined> {
  const { counter, countsArchived, importingId, isWanted, isHeld } = reading;
  const listed = await withDeadline(listQuestionBatches());
  const counted = listed.filter(({ is_archived }) => countsArchived || !is_archived);
  const { tallies, uncounted } = await counter.count(counted, isWanted);

  const now = Date.now();
  const steps = [
    (batches: QuestionBatch[]) => completeImports(batches, now),
    (batches: QuestionBatch[]) => archiveDue(batches, now),
    (batches: QuestionBatch[]) => keepOneImporting(batches, importingId),
  ];
  const mayWrite = ({ batch }: FollowUp) => !uncounted.has(batch.batch_id) && !isHeld(batch);

  let outcome: Outcome = { batches: reconcileBatches(listed, tallies, now), failures: [] };
  for (const step of steps) {
    if (!isWanted()) return undefined;
    // oxlint-disable-next-line no-await-in-loop -- each step goes by what the last one has stored
    const next = await write(outcome.batches, step(outcome.batches).filter(mayWrite));
    outcome = { batches: next.batches, failures: [...outcome.failures, ...next.failures] };
  }
  return isWanted() ? outcome : undefined;
}
