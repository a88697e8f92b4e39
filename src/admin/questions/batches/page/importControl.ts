/*
 * Turns an editor's action on a batch into the fields to write. A table maps each operation to its
 * changes, with an optional question and message; the caller asks isAgreedTo first, and
 * importChange then writes through the board.
 */
import { write } from "@/api/write";
import { say } from "@/platform/say";
import type { QuestionBatch } from "../../api/questionBatches";
import type { BatchBoard } from "./batchBoard";

interface Operation {
  /**
   * A function, so that timestamps are taken when the operation runs and not when the module
   * loads.
   */
  changes: (batch: QuestionBatch) => Partial<QuestionBatch>;
  question?: string;
  done?: readonly ["success" | "info", string];
}

const UNSCHEDULED = { archive_scheduled_at: null };

const archived = (archive_reason: string) => ({
  ...UNSCHEDULED,
  is_archived: true,
  archived_at: new Date().toISOString(),
  archive_reason,
});

/** What an editor does to the import of a batch. */
const OPERATIONS = {
  startImport: {
    // Traces of an earlier limit are cleared too, as a retry time still ahead could keep the
    // worker from being woken.
    changes: () => ({
      status: "queued",
      import_status: "queued",
      import_paused: false,
      rate_limit_waiting: false,
      next_retry_at: null,
    }),
    done: ["success", "已加入后台导入队列，服务器将持续导入（可关闭页面）"],
  },
  pauseImport: {
    changes: () => ({
      import_paused: true,
      import_status: "paused",
      status: "import_interrupted",
    }),
    done: ["info", "已暂停导入，可稍后点击继续导入。"],
  },
  archiveBatch: {
    question: "归档不会删除题目和队列数据，只会从默认列表隐藏。",
    // An empty status is filled in as well as a missing one.
    changes: ({ status, import_status }) => ({
      ...archived("manual"),
      status: status || "generated",
      import_status: import_status || "generated",
    }),
  },
  archiveNow: {
    changes: () => archived("manual_after_import"),
    done: ["success", "已立即归档"],
  },
  unarchiveBatch: {
    changes: () => ({
      ...UNSCHEDULED,
      is_archived: false,
      archived_at: null,
      archive_reason: "",
    }),
  },
  cancelAutoArchive: {
    // The batch stays imported, so completion does not schedule it anew.
    changes: () => ({ ...UNSCHEDULED, archive_reason: "" }),
    done: ["info", "已取消自动归档"],
  },
} satisfies Record<string, Operation>;

export type ImportOperation = keyof typeof OPERATIONS;

interface ImportChange {
  board: BatchBoard;
  operation: ImportOperation;
  batch: QuestionBatch;
}

/** False when the editor has second thoughts. */
export function isAgreedTo(operation: ImportOperation): boolean {
  // The wider type makes question readable for operations that have none.
  const { question }: Operation = OPERATIONS[operation];
  return !question || window.confirm(question);
}

export const importChange = write(async ({ board, operation, batch }: ImportChange) => {
  const { changes, done }: Operation = OPERATIONS[operation];
  const isStart = operation === "startImport";
  // A failed write throws here, so neither message nor highlight follows. Only a start wakes the
  // worker.
  await board.change(batch, changes(batch), isStart);
  if (done) void say(...done);
  if (isStart) board.highlight(batch.batch_id);
});
