/*
 * Lets the admin choose an import mode, confirm, and start, pause, resume or stop the import
 * queue, while showing its progress. The queue itself lives in the senses object from the parent;
 * this panel reads its mode, progress and busyWith and calls its methods. Starting takes two
 * steps: the checkbox enables the button, which opens a dialog, and the dialog's confirmation
 * calls start with the preview. The import history is queried as well, so that the dialog can warn
 * of another unfinished run of the same batch.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { cn } from "@/ui/cn";
import { ConfirmDialog } from "@/ui/ConfirmDialog";
import { singly } from "@/ui/doublePress";
import { Progress } from "@/ui/Progress";
import { RadioGroup } from "@/ui/RadioGroup";
import { importHistoryQuery, isUnderWay } from "../api/importRuns";
import type { ImportPreview } from "./importPreview";
import type { WordSenseImportProgress } from "./importQueue";
import { WORD_SENSE_IMPORT_MODES } from "./importRecords";
import type { SenseImport } from "./useSenseImport";

/**
 * Dialog text for every mode other than "replace"; the panel picks between the two questions when
 * the dialog is rendered.
 */
const APPEND_QUESTION =
  "本次将以队列方式逐条写入 WordSense。遇到请求限制、超时或网络错误时会冷却后重试当前义项；不会删除或更新已有 WordSense，也不会修改 WordV2、VocabularyList 或 VocabularyWord。";
const REPLACE_QUESTION =
  "替换模式会先校验本次解析结果全部属于当前固定批次，且当前批次每个单词至少有 1 条新义项；校验通过后，只删除当前 BatchPlanBatch.word_ids 范围内的旧 WordSense，再写入新 WordSense。";

interface ImportQueueStatusBoxProps {
  progress: WordSenseImportProgress;
  isRunning: boolean;
}

/**
 * Purely a view of progress: it holds no state, so each new progress object from the queue is
 * shown as it comes.
 */
function ImportQueueStatusBox({ progress, isRunning }: ImportQueueStatusBoxProps) {
  const { queue_status, current, last_error } = progress;
  // Decides both the warning colours and the waiting message, so the two cannot disagree.
  const isCooling = queue_status === "cooling_down";
  // Stays empty while no sense is in hand; the fallback below then tells a run that is getting
  // ready from a queue at rest, by isRunning.
  const sense = current && `${current.payload.word} / ${current.payload.meaning_cn}`;
  return (
    <section
      aria-label="导入队列状态"
      className={cn(
        "rounded-xl border px-4 py-3 text-sm",
        isCooling ? "border-warning/40 bg-warning/8" : "border-border bg-muted/40",
      )}
    >
      <h3 className="mb-2 font-medium">导入队列状态</h3>
      <div className="grid gap-x-4 gap-y-1 tabular-nums sm:grid-cols-2">
        <p>当前状态：{queue_status}</p>
        <p className="truncate">正在处理：{sense ?? (isRunning ? "准备中" : "--")}</p>
        <p>成功：{progress.imported_count}</p>
        <p>跳过：{progress.skipped_count}</p>
        <p>失败：{progress.failed_count}</p>
        <p>剩余：{progress.remaining_count}</p>
        <p>当前重试次数：{progress.retry_count}</p>
        <p>冷却倒计时：{progress.cooldown_remaining} 秒</p>
      </div>
      {isCooling && (
        <p className="mt-2 text-warning">导入队列已暂停，正在等待当前 Provider 的请求限制恢复。</p>
      )}
      {last_error && (
        <div className="mt-2 text-destructive">
          <p>错误类型：{last_error.error_type}</p>
          <p className="break-words">错误信息：{last_error.error_message}</p>
        </div>
      )}
    </section>
  );
}

interface ImportQueuePanelProps {
  batchId: string;
  senses: SenseImport;
  preview: ImportPreview;
  /**
   * True when there is a run to go on with. It shows the resume button and turns the start button
   * into the secondary one.
   */
  isPaused: boolean;
  onBack: () => void;
}

export function ImportQueuePanel(props: ImportQueuePanelProps) {
  const { batchId, senses, preview, isPaused, onBack } = props;
  // Whether the confirmation dialog is open; kept apart from senses.isConfirmed, which is the
  // checkbox and belongs to the parent.
  const [isAsking, setAsking] = useState(false);
  const history = useQuery(importHistoryQuery());
  // The first run in the history with this batch's label that is still under way. Until the
  // history has loaded, or if it fails to load, this is undefined and the dialog gives no warning.
  // A match warns but does not block the confirmation.
  const other = history.data?.find((run) => run.batch_label === batchId && isUnderWay(run));
  const { mode, progress, busyWith } = senses;
  // Any kind of work locks the mode, the checkbox and the start, resume and back buttons. Only the
  // "run" kind brings up the progress bar with pause and stop, so a retry of failed rows locks the
  // form without showing them.
  const isBusy = busyWith !== undefined;
  const isRunning = busyWith === "run";
  // The bar is imported_count over total: 30 of 120 gives 25. A total of zero is caught first,
  // since 0 / 0 would hand NaN to the bar.
  const { imported_count, total, phase } = progress;
  return (
    <SettingsCard
      title="确认导入"
      description="真实导入已改为稳定队列：遇到限流、超时或网络错误会暂停冷却并重试当前义项，连续失败过多会自动暂停。"
    >
      <RadioGroup
        variant="card"
        aria-label="导入模式"
        options={WORD_SENSE_IMPORT_MODES}
        value={mode}
        onValueChange={senses.setMode}
        disabled={isBusy}
      />
      <ImportQueueStatusBox progress={progress} isRunning={isRunning} />
      {isRunning && (
        <div className="space-y-2">
          <Progress aria-label="导入进度" value={total ? (imported_count / total) * 100 : 0} />
          <p className="text-sm tabular-nums">
            {phase}：已成功 {imported_count} / {total}
          </p>
          <div className="flex gap-2.5">
            <Button variant="outline" onClick={singly(senses.pause)}>
              暂停导入
            </Button>
            <Button variant="outline" onClick={singly(senses.stop)}>
              停止导入
            </Button>
          </div>
        </div>
      )}
      <Checkbox
        label="我已确认以上信息，准备真实写入 WordSense 数据库。"
        checked={senses.isConfirmed}
        onCheckedChange={senses.setConfirmed}
        disabled={isBusy}
      />
      <div className="flex flex-wrap gap-2.5">
        {isPaused && !isRunning && (
          <Button disabled={isBusy} onClick={singly(senses.resume)}>
            继续导入
          </Button>
        )}
        <Button
          variant={isPaused ? "outline" : "default"}
          busy={isRunning}
          disabled={isBusy || !senses.isConfirmed || preview.importable_count === 0}
          onClick={() => {
            // Fetches the history afresh at each opening, because a run may have begun since the
            // panel was mounted. The dialog does not wait for the answer, so the warning can still
            // appear or vanish while it is open.
            void history.refetch();
            setAsking(true);
          }}
        >
          确认导入到数据库
        </Button>
        <Button variant="ghost" disabled={isBusy} onClick={onBack}>
          返回上一步：解析预览
        </Button>
      </div>
      <ConfirmDialog
        open={isAsking}
        onOpenChange={setAsking}
        title="确认启动导入队列？"
        description={mode === "replace" ? REPLACE_QUESTION : APPEND_QUESTION}
        cancelLabel="取消"
        confirmLabel="确认启动队列"
        destructive={mode === "replace"}
        onConfirm={() => {
          // Closes the dialog before the queue starts, so that the progress and the pause and stop
          // buttons are not hidden behind it.
          setAsking(false);
          senses.start(preview);
        }}
      >
        {other && (
          <Alert variant="warning">
            这一批在 {formatAdminLocaleTime(other.started_at)}{" "}
            开始的导入还没有结束。如果有人正在写入，会产生重复的义项。
          </Alert>
        )}
      </ConfirmDialog>
    </SettingsCard>
  );
}
