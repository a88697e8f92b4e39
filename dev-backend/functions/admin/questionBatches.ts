/*
 * Gives administrators access to question batches, their items and the import queue, and adds the
 * queue scheduler's function to the same table. The repeated list and create actions come from two
 * factories that take an entity name, so these handlers differ in entity and sort field. Rows
 * created here are what the scheduler later works through.
 */
import { fields, list, number, text, texts } from "../../readers";
import type { World } from "../../world";
import { byAction, type FunctionHandler, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";
import { questionQueueSchedulerFunctions } from "./questionQueueScheduler";

/**
 * Creates rows one by one in the order given and returns them in that order. Nothing here undoes
 * earlier rows if a later one fails.
 */
const bulkCreate =
  (entity: string): FunctionHandler =>
  ({ rows }, { world }) => ({
    rows: list(rows).map((row) => world.records(entity).create(fields(row))),
  });

const rowsOfBatch =
  (entity: string, orderBy: string): FunctionHandler =>
  ({ batch_id, limit }, { world }) => ({
    rows: world
      .records(entity)
      .filter({ batch_id: text(batch_id) }, { orderBy, limit: number(limit, 200) }),
  });

/**
 * Looks up by batch_id, the field that items and queue rows refer to, not by the record's own id.
 */
const findBatch = (world: World, batchId: unknown) =>
  world.records("QuestionBatch").find({ batch_id: text(batchId) });

export const questionBatchesFunctions: FunctionTable = {
  ...questionQueueSchedulerFunctions,
  questionBatchService: forAdministrators(
    byAction({
      listQuestionBatches: ({ limit }, { world }) => ({
        rows: world
          .records("QuestionBatch")
          .filter({}, { orderBy: "-created_at", limit: number(limit, 200) }),
      }),
      getQuestionBatchByBatchId: ({ batch_id }, { world }) => ({
        row: findBatch(world, batch_id) ?? null,
      }),
      bulkCreateQuestionBatches: bulkCreate("QuestionBatch"),
      updateQuestionBatch: ({ id, data }, { world }) => {
        // Here the record's own id is needed. A missing batch is reported in the response body
        // instead of being thrown.
        const row = world.records("QuestionBatch").update(text(id), fields(data));
        return row ? { row } : { ok: false, error: "question_batch_not_found" };
      },
      listQuestionBatchItems: rowsOfBatch("QuestionBatchItem", "code"),
      bulkCreateQuestionBatchItems: bulkCreate("QuestionBatchItem"),
      listQuestionImportQueue: rowsOfBatch("QuestionImportQueue", "source_line_no"),
      // The limit, 200 by default, covers all requested batches together, not each one.
      listQuestionImportQueueForBatches: ({ batch_ids, limit }, { world }) => ({
        rows: world
          .records("QuestionImportQueue")
          .filter({ batch_id: { $in: texts(batch_ids) } }, { limit: number(limit, 200) }),
      }),
      bulkCreateQuestionImportQueue: bulkCreate("QuestionImportQueue"),
      listActiveQuestionsForBatch: rowsOfBatch("ReinforcementQuestion", "created_date"),
    }),
  ),
};
