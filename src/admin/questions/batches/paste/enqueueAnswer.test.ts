/*
 * Runs enqueueAnswer against a mocked API to check that pasting an answer again revives a batch
 * whose rows were stored but whose stage never left "generated".
 */
import { expect, test, vi } from "vitest";
import * as api from "../../api/questionBatches";
import { enqueueAnswer } from "./enqueueAnswer";

vi.mock("../../api/questionBatches");

test("lines whose first reply got lost are known the second time, and imported all the same", async () => {
  const batch_id = "qb_lost";
  const line = { id: "1", batch_id, code: "01" };
  vi.mocked(api.getQuestionBatchByBatchId).mockResolvedValue({
    ...line,
    status: "generated",
    import_status: "generated",
  });
  vi.mocked(api.listQuestionBatchItems).mockResolvedValue([line]);
  // The row of the first paste: pending, so its code is taken and the same line now counts as a
  // duplicate.
  vi.mocked(api.listQuestionImportQueue).mockResolvedValue([{ ...line, status: "pending" }]);
  vi.mocked(api.listActiveQuestionsForBatch).mockResolvedValue([]);
  // Must return a promise, since enqueueAnswer chains catch on it.
  vi.mocked(api.bulkCreateQuestionImportQueue).mockResolvedValue({});
  vi.mocked(api.updateBatch).mockResolvedValue({});

  const outcome = await enqueueAnswer(`BATCH|${batch_id}\n01|对|甲;;乙;;丙`);
  expect(outcome).toMatchObject({ queued: 0, duplicate: 1 });
  // Nothing new was queued, yet one pending row in a "generated" batch is enough to set the stage
  // to queued.
  expect(vi.mocked(api.updateBatch).mock.lastCall?.[1]).toMatchObject({ import_status: "queued" });
});
