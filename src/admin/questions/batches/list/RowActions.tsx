/*
 * Draws the buttons of one batch row and carries out what they stand for. `offeredActions` decides
 * which actions appear and in what order; a press then goes either to the prompt runner shared by
 * the rows or to this row's own import change. The first button stands out unless it only views.
 */
import { messageFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import type { QuestionBatch } from "../../api/questionBatches";
import { importStageOf } from "../../model/batchStatus";
import { importChange, isAgreedTo } from "../page/importControl";
import type { PromptAction } from "../prompt/usePromptActions";
import { useBatchList } from "./batchListContext";
import { offeredActions, type RowAction } from "./offeredActions";

const LABELS: Readonly<Record<RowAction, string>> = {
  generate: "生成",
  copy: "复制",
  view: "查看",
  startImport: "导入正式题库",
  pauseImport: "暂停导入",
  archiveBatch: "归档",
  archiveNow: "立即归档",
  unarchiveBatch: "取消归档",
  cancelAutoArchive: "取消自动归档",
};

/**
 * Narrows the type as well: what fails this test in `press` is an import operation and fits
 * `control.run`.
 */
const isPromptAction = (action: RowAction): action is PromptAction =>
  action === "generate" || action === "copy" || action === "view";

/**
 * Resuming a paused import is the same action as starting one, only under another label.
 */
const labelOf = (action: RowAction, batch: QuestionBatch) =>
  action === "startImport" && importStageOf(batch) === "paused" ? "继续导入" : LABELS[action];

export function RowActions({ batch }: { batch: QuestionBatch }) {
  const { board, importingId, busyPromptId, runPrompt } = useBatchList();
  const control = useAction(importChange, { failed: messageFirst("操作失败") });
  // Covers both kinds of work: a change started from this row, and a prompt being made for this
  // batch.
  const isBusy = control.busy || busyPromptId === batch.batch_id;

  const press = (action: RowAction) => {
    // Prompt actions end here and need no agreement. The others run only if `isAgreedTo` returns
    // true; otherwise the press has no effect.
    if (isPromptAction(action)) return runPrompt(action, batch);
    if (isAgreedTo(action)) control.run({ board, operation: action, batch });
  };

  return (
    <div className="flex w-35 flex-wrap gap-1">
      {offeredActions(batch, importingId).map((action, index) => (
        <Button
          key={action}
          size="sm"
          variant={index === 0 && action !== "view" ? "secondary" : "outline"}
          className="h-7 rounded-md px-2 text-xs shadow-none"
          aria-label={`${labelOf(action, batch)} ${batch.batch_id}`}
          data-harmless={action === "view" || undefined}
          busy={isBusy}
          // One prompt is made at a time, and a press on another would be lost.
          disabled={busyPromptId !== undefined && isPromptAction(action)}
          // Another button may soon stand in its place.
          onClick={singly(() => press(action), IMPATIENT_PRESS_MS)}
        >
          {labelOf(action, batch)}
        </Button>
      ))}
    </div>
  );
}
