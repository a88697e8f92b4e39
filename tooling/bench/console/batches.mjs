import { print } from "../measure.mjs";
import { answerCalls, many, openConsole } from "./page.mjs";

const BATCHES = 500;
const WAITING_BATCHES = 20;
const QUEUED_ROWS = 50;
export const BATCH_ITEMS = 5000;
const POLL_MS = 10_000;
const SLOW_REPLY_MS = 300;
const ROUNDS = 4;

/** Five hundred batches, of which twenty wait for the import worker. Each has some rows in the queue. */
const questionBatches = many(BATCHES, (index) => {
  const import_status = index < WAITING_BATCHES ? "queued" : "imported";
  return {
    id: `batch-${index}`,
    batch_id: `qb_${index}`,
    plan_name: "方案",
    item_count: BATCH_ITEMS,
    status: import_status,
    import_status,
    updated_at: "2026-01-01T00:00:00Z",
  };
});
const rowsOf = (batch_id) =>
  many(QUEUED_ROWS, (index) => {
    const isWaiting =
      questionBatches.findIndex((batch) => batch.batch_id === batch_id) < WAITING_BATCHES;
    return { id: `${batch_id}-${index}`, batch_id, status: isWaiting ? "pending" : "imported" };
  });

/** What the backend answers about them, by action. */
export const answerAboutBatches = {
  listQuestionBatches: () => ({ rows: questionBatches }),
  listQuestionImportQueueForBatches: ({ batch_ids, limit }) => ({
    rows: batch_ids.flatMap(rowsOf).slice(0, limit),
  }),
  getQuestionBatchByBatchId: () => ({ row: questionBatches[0] }),
  listQuestionBatchItems: () => ({
    rows: many(BATCH_ITEMS, (index) => ({
      id: `item-${index}`,
      batch_id: "qb_0",
      code: `${index}`,
    })),
  }),
  updateQuestionBatch: () => ({ row: questionBatches[0] }),
};

/** Its clock is moved on by hand: ten seconds pass while a round is still being answered. */
export async function benchBatchRefresh(site) {
  const page = await openConsole(site);
  const rounds = [];
  let open = 0;
  let mostAtOnce = 0;
  await answerCalls(page, "questionQueueScheduler", () => ({}));
  await answerCalls(page, "questionBatchService", async ({ action, ...payload }) => {
    if (action === "listQuestionBatches") rounds.push({ requests: 0, rows: 0 });
    const round = rounds.at(-1);
    const reply = answerAboutBatches[action](payload);
    open += 1;
    mostAtOnce = Math.max(mostAtOnce, open);
    await new Promise((resolve) => setTimeout(resolve, rounds.length > 1 ? SLOW_REPLY_MS : 0));
    open -= 1;
    round.requests += 1;
    round.rows += reply.rows?.length ?? 0;
    return reply;
  });
  await page.clock.install();
  await page.goto("/admin/question-batch-import");
  await page.getByText("qb_0", { exact: true }).first().waitFor();
  while (rounds.length < ROUNDS) {
    await page.clock.fastForward(POLL_MS);
    await page.waitForTimeout(SLOW_REPLY_MS / 2);
  }
  await page.context().close();
  const [first, ...later] = rounds
    .slice(0, -1)
    .map(({ requests, rows }) => `${requests} requests, ${rows} rows`);
  print(
    "question batches",
    `first ${first}; then ${later.join("; ")}; at most ${mostAtOnce} at once`,
  );
}
