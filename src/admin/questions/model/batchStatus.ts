import { readTime } from "@/i18n/readTime";
import type { QuestionBatch } from "../api/questionBatches";

export interface StatusLabel {
  label: string;
  tone: "outline" | "muted" | "secondary" | "info" | "warning" | "success" | "destructive";
}

/** In the order of a batch's life. */
export const BATCH_STATUS_LABELS: Readonly<Record<string, StatusLabel>> = {
  not_generated: { label: "未生成", tone: "outline" },
  generated: { label: "生成完成", tone: "info" },
  queued: { label: "已入队", tone: "secondary" },
  waiting_continuous: { label: "等待连续导入", tone: "secondary" },
  importing: { label: "导入中", tone: "warning" },
  import_interrupted: { label: "导入中断", tone: "warning" },
  imported: { label: "已导入", tone: "success" },
  partial_failed: { label: "部分失败", tone: "destructive" },
  generation_failed: { label: "生成失败", tone: "destructive" },
  import_failed: { label: "导入失败", tone: "destructive" },
  archived: { label: "已归档", tone: "muted" },
};

/** The time in milliseconds; not a number when there is none. */
export const timeOf = (time: string | null | undefined): number => readTime(time).getTime();

export const isRateLimited = (batch: QuestionBatch, now: number): boolean =>
  batch.rate_limit_waiting === true ||
  batch.import_status === "rate_limited_waiting" ||
  timeOf(batch.next_retry_at) > now;

/** Without a time, half a minute is a fair guess. */
export function secondsUntil(time: string | null | undefined, now: number): number {
  const until = timeOf(time);
  return Number.isNaN(until) ? 30 : Math.max(0, Math.ceil((until - now) / 1000));
}

const WORKED_ON = ["queued", "importing", "rate_limited_waiting"];

/** The import's stage. A pause outlasts what the worker, or another answer, writes after it. */
export const importStageOf = ({ import_paused, import_status }: QuestionBatch): string =>
  import_paused && WORKED_ON.includes(import_status ?? "") ? "paused" : (import_status ?? "");

/** The worker has it in hand, or waits with it for a limit to be lifted. */
export const isImporting = (batch: QuestionBatch): boolean =>
  !batch.is_archived && ["importing", "rate_limited_waiting"].includes(importStageOf(batch));

/** There are rows that the worker will come to by itself. */
export const hasPendingRows = (batch: QuestionBatch): boolean =>
  !batch.is_archived &&
  WORKED_ON.includes(importStageOf(batch)) &&
  (batch.remaining_count ?? 0) > 0;

/** It leaves the list by itself, unless another answer has come in since the import was done. */
export const isLeaving = (batch: QuestionBatch): boolean =>
  !batch.is_archived && Boolean(batch.archive_scheduled_at) && !batch.remaining_count;

/** The one batch that is being imported. */
export const findImporting = (batches: readonly QuestionBatch[]): QuestionBatch | undefined =>
  batches.find(isImporting);

/** How an import has ended or been stopped; these outdo the batch's own stage. */
const IMPORT_OUTCOMES: Readonly<Record<string, { label: StatusLabel; filter: string }>> = {
  paused: { label: { label: "已暂停", tone: "warning" }, filter: "import_interrupted" },
  completed_with_errors: {
    label: BATCH_STATUS_LABELS.partial_failed!,
    filter: "partial_failed",
  },
  imported: { label: BATCH_STATUS_LABELS.imported!, filter: "imported" },
  failed: { label: BATCH_STATUS_LABELS.import_failed!, filter: "import_failed" },
};

const stageOf = ({ status }: QuestionBatch): string =>
  status === "failed" ? "import_failed" : status || "not_generated";

export function batchStatusLabel(
  batch: QuestionBatch,
  importingId: string | undefined,
  now: number,
): StatusLabel {
  const labels = BATCH_STATUS_LABELS;
  if (batch.is_archived) return labels.archived!;
  if (isLeaving(batch)) {
    const seconds = secondsUntil(batch.archive_scheduled_at, now);
    return { label: `已导入，${seconds} 秒后归档`, tone: "success" };
  }
  const isInHand = batch.batch_id === importingId;
  if (isInHand && isRateLimited(batch, now)) return { label: "限流等待中", tone: "warning" };
  if (isInHand && isImporting(batch)) return labels.importing!;
  const outcome = IMPORT_OUTCOMES[importStageOf(batch)];
  if (outcome) return outcome.label;
  if (!isInHand && hasPendingRows(batch)) return labels.waiting_continuous!;
  return labels[stageOf(batch)] ?? labels.not_generated!;
}

/** The one entry of the status filter that a batch falls under. */
export function batchFilterStatus(batch: QuestionBatch): string {
  if (batch.is_archived) return "archived";
  if (isLeaving(batch)) return "imported";
  if (isImporting(batch)) return "importing";
  return IMPORT_OUTCOMES[importStageOf(batch)]?.filter ?? stageOf(batch);
}
