/*
 * Gives a page the ways to generate, copy or view a batch's prompt. The hook hands a request to
 * useAction, which runs perform through promptWrite; the outcome then becomes a message, an open
 * panel or a call of onChanged. Viewing does not mark the batch and does not call onChanged.
 */
import { useCallback, useState, type ReactNode } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { unhurriedWrite } from "@/api/write";
import { copyText } from "@/platform/share";
import { useAction } from "@/session/useAction";
import { updateBatch, type QuestionBatch } from "../../api/questionBatches";
import { buildPrompt } from "./batchPrompt";
import { PromptViewSheet, type PromptView } from "./PromptViewSheet";

export type PromptAction = "generate" | "copy" | "view";

interface Request {
  action: PromptAction;
  batch: QuestionBatch;
}

export interface PromptActions {
  /** The batch whose prompt is being made; one at a time. */
  busyBatchId: string | undefined;
  /** The same function for the page's whole life. */
  run: (action: PromptAction, batch: QuestionBatch) => void;
  /** The panel with the last result. */
  sheet: ReactNode;
}

const failureText = messageFirst("生成 Prompt 失败");

async function perform({ action, batch }: Request) {
  try {
    const prompt = await buildPrompt(batch, { mark: action !== "view" });
    // The batch is marked as generated by now, so a refused clipboard fails the action but not the
    // prompt.
    if (action === "copy" && !(await copyText(prompt.text))) throw new Error("clipboard refused");
    return prompt;
  } catch (error) {
    // Only a failed generation is recorded on the batch; after a failed copy or view its status is
    // left alone.
    if (action === "generate") {
      // What has failed first is what the editor needs to know.
      await updateBatch(batch, {
        status: "generation_failed",
        last_error: failureText(error),
        last_operation_at: new Date().toISOString(),
      }).catch(() => {});
    }
    // Passed on so that the hook's failure handlers run as well.
    throw error;
  }
}

const promptWrite = unhurriedWrite(perform);

const DONE = { generate: "Prompt 已生成", copy: "Prompt 已复制", view: null };

/** `onChanged` is told which batch has changed, after its prompt was made or could not be made. */
export function usePromptActions(
  onChanged: (batchId: string, outcome: "done" | "failed") => Promise<void>,
): PromptActions {
  // Empty until there is something to show, so no panel is rendered before that. Closing resets
  // only the open flag and keeps the view.
  const [view, setView] = useState<PromptView>();
  const [isOpen, setOpen] = useState(false);
  const show = (next: PromptView) => {
    setView(next);
    setOpen(true);
  };
  const { run: start, busyWith } = useAction(promptWrite, {
    done: (_prompt, { action }) => DONE[action],
    failed: (error, { action }) =>
      action === "copy" ? "复制失败，请点击查看后手动复制。" : failureText(error),
    onDone: (prompt, { action, batch }) => {
      // The panel gets the batch that buildPrompt returned, with its new status, not the one the
      // request was made with.
      if (action !== "copy") show({ batch: prompt.batch, prompt });
      if (action !== "view") void onChanged(batch.batch_id, "done");
    },
    onFailed: (error, { action, batch }) => {
      if (action === "view") show({ batch, problem: failureText(error) });
      else void onChanged(batch.batch_id, "failed");
      return action === "view";
    },
  });
  // Keeps its identity for as long as start does.
  const run = useCallback<PromptActions["run"]>(
    (action, batch) => start({ action, batch }),
    [start],
  );
  return {
    busyBatchId: busyWith?.batch.batch_id,
    run,
    sheet: view && <PromptViewSheet view={view} open={isOpen} onClose={() => setOpen(false)} />,
  };
}
