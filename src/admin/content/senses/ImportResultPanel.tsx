/*
 * Shows the outcome of an import: counts and times, a sentence on how the run ended, restored
 * words, the reasons for skips and failures, and the failed rows themselves. The whole view is
 * derived from the result prop; the one piece of local state is whether the failure details are
 * unfolded. Retrying and choosing another batch are passed up to the parent through callbacks.
 */
import { useState } from "react";
import { Link } from "react-router";
import { downloadText } from "@/admin/kit/downloadText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { FactStrip } from "./FactStrip";
import { countBy, type WordSenseImportResult } from "./importRecords";

/**
 * Picks one sentence, and the order of the tests matters: the queue's status comes before the row
 * counts. A run paused with 3 failed rows is therefore described as paused, not as finished with
 * failures.
 */
function importResultSummary(result: WordSenseImportResult): string {
  if (result.queue_status === "paused") {
    return "连续失败过多或用户暂停，导入队列已暂停。可点击“继续导入”从未处理队列继续。";
  }
  if (result.queue_status === "stopped") {
    return "导入已停止。已写入数据不会回滚，未处理数据已保留在本次结果中。";
  }
  // Reached when the status is neither paused nor stopped, so the texts from here on speak of a
  // queue that has ended.
  if (result.failedRows.length > 0) {
    return "导入队列已结束，部分义项最终失败，请查看失败详情。";
  }
  // No failures are left at this point; a run in which every row was skipped ends with the second
  // text.
  return result.importedRows.length > 0
    ? "导入队列已完成，WordSense 已写入数据库。"
    : "导入队列已完成，没有新增记录。";
}

interface ReasonCountChipsProps {
  title: string;
  /**
   * Pairs of a reason and its count. The reason serves as the React key, so each may occur once in
   * the list.
   */
  counts: readonly (readonly [string, number])[];
}

/**
 * Renders nothing for an empty list, which lets the panel place both groups of chips without
 * checking first.
 */
function ReasonCountChips({ title, counts }: ReasonCountChipsProps) {
  if (counts.length === 0) return null;
  return (
    <div className="flex flex-wrap items-center gap-1.5 text-sm">
      <span className="text-muted-foreground">{title}</span>
      {counts.map(([reason, count]) => (
        <Badge key={reason} variant="outline">
          {reason}: {count}
        </Badge>
      ))}
    </div>
  );
}

interface ImportResultPanelProps {
  result: WordSenseImportResult;
  /**
   * Work of any kind is going on, which disables the buttons for retrying and for choosing a
   * batch.
   */
  isBusy: boolean;
  /**
   * Changes the label of the retry button; disabling it is left to isBusy, so the parent should
   * set both during a retry.
   */
  isRetrying: boolean;
  /** There is a run to go on with. */
  isPaused: boolean;
  onRetry: () => void;
  onChooseBatch: () => void;
}

/**
 * Mounted while there is at least one failed row. If a retry clears them all, the section goes
 * away, and its details are folded again should failures come back. The retry button needs a
 * failed row that still has a payload, since a row without one holds nothing to send again.
 */
function FailedRows(props: ImportResultPanelProps) {
  const { result, isBusy, isRetrying, isPaused, onRetry } = props;
  const [isOpen, setOpen] = useState(false);
  const { failedRows } = result;
  // A function rather than a value, so the rows are serialised for a download or while the details
  // are open, not on each render of a folded section. Both uses give the same text.
  const json = () => JSON.stringify(failedRows, null, 2);
  return (
    <section className="space-y-3 rounded-xl border border-destructive/25 bg-destructive/5 px-4 py-3">
      <h3 className="text-sm font-medium">失败详情</h3>
      {isPaused && <p className="text-sm">“继续导入”不包括这些失败的义项，请先重试或下载。</p>}
      <div className="flex flex-wrap gap-2">
        <Button variant="outline" size="sm" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          查看失败详情
        </Button>
        <Button
          variant="outline"
          size="sm"
          onClick={() =>
            downloadText(`wordsense_failed_rows_${Date.now()}.json`, json(), {
              type: "application/json",
            })
          }
        >
          下载失败行
        </Button>
        <Button
          variant="outline"
          size="sm"
          disabled={isBusy || !failedRows.some(({ payload }) => payload)}
          onClick={onRetry}
        >
          {isRetrying ? "重试中..." : "仅重试失败行"}
        </Button>
      </div>
      {isOpen && <pre className="max-h-80 overflow-auto text-xs">{json()}</pre>}
    </section>
  );
}

export function ImportResultPanel(props: ImportResultPanelProps) {
  const { result, isBusy, onChooseBatch } = props;
  const { skippedRows, failedRows, restored, unrestored, duration_seconds } = result;
  // Counts words, not senses: restored entries with the word_ids 7, 7 and 9 make 2 words. Zero
  // hides the notice about restored words.
  const restoredWords = new Set(restored.map(({ word_id }) => word_id)).size;
  return (
    <SettingsCard title="导入结果（真实）">
      <FactStrip
        facts={[
          ["开始时间", formatAdminLocaleTime(result.started_at.getTime())],
          ["删除旧义项", result.deleted_count],
          ["成功导入", result.importedRows.length],
          ["跳过", skippedRows.length],
          ["失败", failedRows.length],
          ["未处理", result.unprocessedRows.length],
          ["耗时", duration_seconds === null ? "--" : `${duration_seconds} 秒`],
          ["状态", result.queue_status],
        ]}
      />
      <p className="text-sm">{importResultSummary(result)}</p>
      {unrestored && <Alert variant="destructive">{unrestored.problem}</Alert>}
      {restoredWords > 0 && (
        <Alert variant="warning">
          {restoredWords} 个单词没有写入任何新义项，已恢复它们原有的 WordSense。
        </Alert>
      )}
      <ReasonCountChips
        title="跳过原因"
        counts={countBy(skippedRows, ({ skip_reason }) => skip_reason)}
      />
      <ReasonCountChips
        title="失败原因"
        counts={countBy(failedRows, ({ error_type }) => error_type)}
      />
      {failedRows.length > 0 && <FailedRows {...props} />}
      <div className="flex flex-wrap gap-2">
        <Button variant="outline" size="sm" disabled={isBusy} onClick={onChooseBatch}>
          返回选择批次
        </Button>
        <Button variant="outline" size="sm" disabled={isBusy} onClick={onChooseBatch}>
          重新选择固定批次
        </Button>
        <Button asChild variant="outline" size="sm">
          <Link to="/words">查看 WordSense 管理</Link>
        </Button>
      </div>
    </SettingsCard>
  );
}
