import { createContext, use } from "react";
import type { BatchBoard } from "../page/batchBoard";
import type { PromptActions } from "../prompt/usePromptActions";

/** What the rows share. Their batches are no part of it: a row is drawn again when its own changes. */
interface BatchList {
  board: BatchBoard;
  importingId: string | undefined;
  busyPromptId: string | undefined;
  runPrompt: PromptActions["run"];
}

export const BatchListContext = createContext<BatchList | null>(null);

export function useBatchList(): BatchList {
  const list = use(BatchListContext);
  if (!list) throw new Error("A cell of the batch list stands outside of it");
  return list;
}
