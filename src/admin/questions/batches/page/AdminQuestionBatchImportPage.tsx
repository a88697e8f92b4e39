/*
 * Draws the admin page on which question batches are created, filled with pasted answers and
 * imported. One board holds the list and polls for it; the page subscribes to its state and passes
 * the board to the list panel through a context. The forms on the left and the prompt actions
 * report back with a batch id, upon which the board reads the list again and can highlight that
 * batch.
 */
import { useQueryClient } from "@tanstack/react-query";
import { RotateCw } from "lucide-react";
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { availableBatchPlansQuery } from "@/admin/content/api/batchPlans";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { Button } from "@/ui/Button";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Page } from "@/ui/Page";
import { activeQuestionTypesQuery, promptVersionsQuery } from "../../api/questionTypes";
import { findImporting } from "../../model/batchStatus";
import { GenerationTaskForm } from "../create/GenerationTaskForm";
import { BatchListContext } from "../list/batchListContext";
import { BatchListPanel } from "../list/BatchListPanel";
import { AnswerPastePanel } from "../paste/AnswerPastePanel";
import { usePromptActions } from "../prompt/usePromptActions";
import { createBatchBoard } from "./batchBoard";
import { BatchHelp } from "./BatchHelp";
import { SplitPanes } from "./SplitPanes";

export default function AdminQuestionBatchImportPage() {
  const client = useQueryClient();
  // The function itself is handed over, so React calls it for the first state only and later
  // renders keep the same board with its timers.
  const [board] = useState(createBatchBoard);
  const { batches, isLoading, problem, highlightedId } = useSyncExternalStore(
    board.subscribe,
    board.get,
  );
  // The function that open returns becomes the cleanup: leaving the page stops the timers and
  // discards a reading under way.
  useEffect(() => board.open(), [board]);

  const showChanged = useCallback(
    (batchId: string) => {
      board.highlight(batchId);
      return board.refresh();
    },
    [board],
  );
  // Only a finished action highlights its batch; after another outcome the list is merely read
  // again.
  const prompts = usePromptActions(
    useCallback(
      (batchId, outcome) => (outcome === "done" ? showChanged(batchId) : board.refresh()),
      [board, showChanged],
    ),
  );

  const importingId = batches && findImporting(batches)?.batch_id;
  const { busyBatchId: busyPromptId, run: runPrompt } = prompts;
  // Kept stable so that a board update such as a new highlight does not redraw all readers of the
  // context.
  const list = useMemo(
    () => ({ board, importingId, busyPromptId, runPrompt }),
    [board, importingId, busyPromptId, runPrompt],
  );

  const reload = () => {
    for (const query of [
      availableBatchPlansQuery(),
      activeQuestionTypesQuery(),
      promptVersionsQuery(),
    ]) {
      void client.invalidateQueries({ queryKey: query.queryKey });
    }
    // Counts must be forgotten before the load starts, or batches at rest would keep their
    // remembered ones.
    board.recount();
    void board.load();
  };

  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title="题库管理 / 批量生成 & 导入"
        description="从正式 QuestionType / QuestionPromptVersion 模板库创建批次，实时生成 Prompt 并导入题库。"
        actions={
          <Button variant="outline" busy={isLoading} onClick={reload}>
            <RotateCw aria-hidden />
            刷新
          </Button>
        }
      >
        <div className="space-y-6">
          <SplitPanes
            left={
              <div className="space-y-4">
                <GenerationTaskForm
                  isBusy={isLoading}
                  takenBatchIds={() => (board.get().batches ?? []).map(({ batch_id }) => batch_id)}
                  onCreated={async (batchId) => {
                    // The new batch is in the list only after this load, and a highlight lasts
                    // just two seconds, so it has to wait.
                    await board.load();
                    if (batchId) board.highlight(batchId);
                  }}
                />
                <AnswerPastePanel
                  onEnqueued={(batchId) => {
                    // Pasted rows may go to a batch at rest, whose remembered counts the refresh
                    // would otherwise reuse.
                    board.recount(batchId);
                    void showChanged(batchId);
                  }}
                />
              </div>
            }
            right={
              <BatchListContext value={list}>
                {problem && !batches ? (
                  <LoadErrorNotice busy={isLoading} onRetry={reload}>
                    {problem}
                  </LoadErrorNotice>
                ) : (
                  <BatchListPanel batches={batches} highlightedId={highlightedId} />
                )}
              </BatchListContext>
            }
          />
          <BatchHelp />
        </div>
        {prompts.sheet}
      </Page>
    </ContentAdminFrame>
  );
}
