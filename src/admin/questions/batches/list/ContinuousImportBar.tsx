/*
 * Shows the switch for continuous import and, while a batch is being imported, its place in the
 * plan, its progress and the batch that follows. It holds no state: the parent supplies both
 * batches and handles the switch.
 */
import { Checkbox } from "@/ui/Checkbox";
import { Spinner } from "@/ui/Spinner";
import type { QuestionBatch } from "../../api/questionBatches";
import { secondsUntil } from "../../model/batchStatus";
import { useClock } from "./useClock";

/**
 * A total of 0 is shown as "-" just like a missing one, so the third batch of an unknown number
 * reads "第 3 / - 批".
 */
const place = (batch: QuestionBatch) =>
  `第 ${batch.plan_batch_no ?? "-"} / ${batch.plan_total_batches || "-"} 批`;

interface ContinuousImportBarProps {
  isContinuous: boolean;
  onContinuous: (on: boolean) => void;
  importing: QuestionBatch | undefined;
  /**
   * Left out of the bar while the import waits for the rate limit.
   */
  next: QuestionBatch | undefined;
}

/** Follows the batch that is being imported. */
export function ContinuousImportBar(props: ContinuousImportBarProps) {
  const { isContinuous, onContinuous, importing, next } = props;
  const isLimited = importing?.import_status === "rate_limited_waiting";
  // The hook runs even with no batch importing, hence the `?.`; the result is shown only during a
  // rate limit.
  const seconds = useClock((now) => secondsUntil(importing?.next_retry_at, now));
  return (
    <section
      aria-label="连续导入进度"
      className="flex flex-wrap items-center gap-x-4 rounded-lg bg-secondary px-3 pb-1 text-sm text-secondary-foreground tabular-nums"
    >
      <Checkbox label="连续导入" checked={isContinuous} onCheckedChange={onContinuous} />
      {importing && (
        <>
          <span className="flex items-center gap-1.5">
            <Spinner />
            {isLimited ? `连续导入：限流等待中，预计 ${seconds} 秒后继续` : "连续导入：运行中"}
          </span>
          <span>当前批次：{place(importing)}</span>
          <span>
            当前进度：{importing.queue_imported_count ?? 0} / {importing.queue_total ?? 0}
          </span>
          {!isLimited && <span>{next ? `下一批：${place(next)}` : "没有更多待导入批次"}</span>}
        </>
      )}
    </section>
  );
}
