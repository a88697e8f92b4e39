/*
 * Draws the two cells of a batch row that change while an import runs: the status badge and the
 * progress. Texts that depend on the time are computed inside `useClock`, and the importing id
 * from the list context decides which row carries the note about the running import.
 */
import { Badge } from "@/ui/Badge";
import { Progress } from "@/ui/Progress";
import type { QuestionBatch } from "../../api/questionBatches";
import { batchStatusLabel, isRateLimited, secondsUntil } from "../../model/batchStatus";
import { useBatchList } from "./batchListContext";
import { useClock } from "./useClock";

interface CellProps {
  batch: QuestionBatch;
}

export function StatusCell({ batch }: CellProps) {
  const { importingId } = useBatchList();
  const label = useClock((now) => batchStatusLabel(batch, importingId, now).label);
  const tone = useClock((now) => batchStatusLabel(batch, importingId, now).tone);
  // A label such as "state，countdown" is cut at the comma so that the countdown can wrap as one
  // piece in the narrow badge. Without a comma `countdown` is undefined and the state stands
  // alone.
  const [state, countdown] = label.split("，");
  return (
    <Badge variant={tone} className="max-w-24 flex-wrap gap-0">
      {countdown ? `${state}，` : state}
      {countdown && <span>{countdown}</span>}
    </Badge>
  );
}

function ImportingNote({ batch }: CellProps) {
  const { next_retry_at } = batch;
  const isLimited = useClock((now) => isRateLimited(batch, now));
  // Called before the early return below, because hooks must run in the same order on each draw.
  const seconds = useClock((now) => secondsUntil(next_retry_at, now));
  if (!isLimited) return "系统正在限速导入中";
  return (
    <span className="text-destructive">
      {next_retry_at ? `系统受到限速，等待 ${seconds} 秒后继续` : "系统受到限速，稍后自动继续"}
    </span>
  );
}

export function ProgressCell({ batch }: CellProps) {
  const { importingId } = useBatchList();
  // A total of 9 with 4 remaining reads 5 / 9. A missing total counts as 0 and brings up the note
  // that nothing is queued.
  const total = batch.queue_total ?? 0;
  const percent = batch.progress_percent ?? 0;
  return (
    <div className="w-32 space-y-1 text-xs text-muted-foreground">
      <p>
        {total - (batch.remaining_count ?? 0)} / {total}，{percent}%
      </p>
      <Progress value={percent} className="h-1.5" aria-label={`${batch.batch_id} 导入进度`} />
      {total === 0 && <p>尚未加入导入队列</p>}
      {total > 0 && batch.batch_id === importingId && (
        <p>
          <ImportingNote batch={batch} />
        </p>
      )}
    </div>
  );
}
