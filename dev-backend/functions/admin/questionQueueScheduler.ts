/*
 * Imports queued question rows in small steps: a call picks one batch, handles up to 20 of its
 * rows and reports how many. nextBatch chooses the batch, importRow settles each row as failed,
 * skipped or imported, and storeQuestion writes the new question. Progress lives in the stored
 * batch and queue records, so repeated calls carry on from where the last one stopped.
 */
import { number, text, texts } from "../../readers";
import type { StoredRecord } from "../../records";
import type { World } from "../../world";
import type { FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const ROWS_PER_CALL = 20;
/**
 * Counts failures in total: after the first, retry_count is 1 and the row is still open; after the
 * second it is 2 and the row is closed.
 */
const RETRY_LIMIT = 2;

const isOpen = ({ status, retry_count }: StoredRecord) =>
  ["pending", "importing", "importing_retry"].includes(text(status)) ||
  (status === "failed" && number(retry_count) < RETRY_LIMIT);

/** The batch that is being imported, else the one that has waited longest. */
function nextBatch(world: World, now: Date): StoredRecord | undefined {
  const waiting = world
    .records("QuestionBatch")
    .filter({}, { orderBy: "last_operation_at" })
    .filter(
      (batch) =>
        batch.is_archived !== true &&
        batch.import_paused !== true &&
        ["queued", "importing", "rate_limited_waiting"].includes(text(batch.import_status)),
    );
  // A batch already started wins over queued ones, whatever its place in the order.
  const batch = waiting.find(({ import_status }) => import_status !== "queued") ?? waiting[0];
  // ISO times in UTC sort as text in time order. If the chosen batch must still wait, no other
  // batch is taken in its place, so queued ones wait too.
  return batch && text(batch.next_retry_at) > now.toISOString() ? undefined : batch;
}

/**
 * The correct answer goes first, followed by at most three distractors, giving no more than four
 * options. The prompt falls back from the sentence to the context and then to a general
 * instruction.
 */
function storeQuestion(world: World, row: StoredRecord): void {
  const correct_answer = text(row.correct_option);
  const word_id = text(row.word_id);
  world.records("ReinforcementQuestion").create({
    batch_id: row.batch_id,
    batch_item_code: row.batch_item_code,
    word_id,
    word_text: world.records("WordV2").get(word_id)?.word ?? "",
    sense_id: row.wordsense_id,
    question_type: row.template_id,
    prompt: text(row.sentence_with_blank) || text(row.context) || "请选择正确的答案。",
    correct_answer,
    options: [correct_answer, ...texts(row.distractor_pool).slice(0, 3)],
    applicable_review_ratings: [1, 2, 3, 4],
    source_type: "ai_generated",
    source_module: "question_batch_import",
    quality_status: "active",
  });
}

/**
 * A question counts as the same when word, template and correct option all match; differing
 * sentences or distractors do not make it new.
 */
const isInBank = (world: World, { word_id, template_id, correct_option }: StoredRecord) =>
  world.records("ReinforcementQuestion").find({
    word_id,
    question_type: template_id,
    correct_answer: correct_option,
  }) !== undefined;

/** Tests have a row fail with `dev_fails`. */
function importRow(world: World, row: StoredRecord): void {
  const end = (changes: object) => world.records("QuestionImportQueue").update(row.id, changes);
  if (row.dev_fails === true) {
    // The raised count is stored with the failure, since isOpen reads it to decide on another try.
    const retry_count = number(row.retry_count) + 1;
    end({ status: "failed", retry_count, error_message: "Simulated failure" });
  } else if (isInBank(world, row)) {
    end({ status: "skipped_duplicate" });
  } else {
    // The question is stored before the row is closed. If two rows in one batch match, the second
    // finds the first one's question and is skipped.
    storeQuestion(world, row);
    end({ status: "imported", error_message: "" });
  }
}

/** Tests have a batch run into a limit once, with `dev_limit_seconds`. */
export const questionQueueSchedulerFunctions: FunctionTable = {
  questionQueueScheduler: forAdministrators((_payload, { world, now }) => {
    const batch = nextBatch(world, now());
    if (!batch) return { processed: 0 };
    const update = (changes: object) => world.records("QuestionBatch").update(batch.id, changes);

    const limitSeconds = number(batch.dev_limit_seconds);
    // The limit is set back to 0 as it takes effect, so it happens once. With 30, the batch waits
    // until 30 seconds from now, and a later call then goes on to its rows.
    if (limitSeconds > 0) {
      update({
        import_status: "rate_limited_waiting",
        rate_limit_waiting: true,
        next_retry_at: new Date(now().getTime() + limitSeconds * 1000).toISOString(),
        dev_limit_seconds: 0,
      });
      return { processed: 0 };
    }

    const rows = world.records("QuestionImportQueue").filter({ batch_id: batch.batch_id });
    const open = rows.filter(isOpen);
    // An editor who starts a finished import again has its failed rows tried once more.
    const work = open.length > 0 ? open : rows.filter(({ status }) => status === "failed");
    // With 45 open rows and no failures, successive calls take 20, 20 and 5.
    const taken = work.slice(0, ROWS_PER_CALL);
    for (const row of taken) importRow(world, row);
    // Marking the batch as importing makes nextBatch prefer it on the next call, and clearing
    // next_retry_at ends an earlier wait.
    update({
      status: "importing",
      import_status: "importing",
      import_heartbeat_at: now().toISOString(),
      rate_limit_waiting: false,
      next_retry_at: null,
    });
    // Counts rows attempted, including failed and skipped ones.
    return { processed: taken.length };
  }),
};
