import { useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { readNumber } from "@/admin/kit/readNumber";
import { write } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { listBenchItems, type BenchBatch, type QuestionType } from "../api/questionTypes";
import { fillPromptVariables, formatBatchItems } from "../model/batchItems";
import type { BenchChoice } from "./BenchControls";

interface Reading {
  batchId: string;
  limit: number;
  /** What was chosen when it was asked for. */
  choice: BenchChoice;
  /** Makes the prompt from the items, if that is what was asked for. */
  fill?: (items: string) => string;
}

const benchReading = write(async ({ batchId, limit }: Reading) =>
  formatBatchItems(await listBenchItems(batchId, limit)),
);

const DEFAULT_ROWS = 5;

const isSameData = (a: BenchChoice, b: BenchChoice) =>
  a.source === b.source && a.batchId === b.batchId && a.count === b.count;

interface TestPromptInput {
  type: QuestionType | undefined;
  template: string;
  batches: readonly BenchBatch[] | undefined;
  choice: BenchChoice;
  onChoice: (choice: BenchChoice) => void;
  manualText: string;
}

/** The items that a prompt is tried with, and the prompt that they make. */
export function useTestPrompt(input: TestPromptInput) {
  const { type, template, batches, choice, onChoice, manualText } = input;
  const [items, setItems] = useState({ text: "", of: "" });
  const [prompt, setPrompt] = useState("");

  const batch = batches?.find(({ batch_id }) => batch_id === choice.batchId) ?? batches?.[0];
  const limit = Math.max(1, Math.trunc(readNumber(choice.count) ?? DEFAULT_ROWS));
  const nameOf = (batchId: string, rows: number) => `${batchId} ${rows}`;

  const reading = useAction(benchReading, {
    failed: messageFirst("读取批次 item 失败"),
    onDone: (text, asked) => {
      if (!isSameData(asked.choice, choice)) return;
      if (!text) void say("info", "该批次还没有 item，请先在“批量生成 & 导入”中为它生成 Prompt。");
      setItems({ text, of: nameOf(asked.batchId, asked.limit) });
      onChoice({ ...choice, batchId: asked.batchId });
      if (asked.fill) setPrompt(asked.fill(text));
    },
  });

  const fill = (text: string) =>
    fillPromptVariables(template, {
      batchId: choice.batchId || "TEST_BATCH",
      items: text,
      addedPrompt: choice.addedPrompt,
      questionsPerItem: type?.questions_per_item,
      difficultyRanks: "2",
    });

  /** "There are none" is said only when that is known. */
  const sayNotLoaded = () => say("error", "批次列表还没有加载，请稍后重试或点击页面上方的“刷新”。");
  const showManual = () => setItems({ text: manualText, of: "manual" });

  return {
    items: items.text,
    prompt,
    busy: reading.busy,
    /** Reads the items again, or takes those typed by hand. */
    refresh: () => {
      if (choice.source === "manual") showManual();
      else if (batch) reading.run({ batchId: batch.batch_id, limit, choice });
      else void (batches ? say("error", "没有可用批次") : sayNotLoaded());
    },
    generate: () => {
      if (choice.source === "manual") {
        showManual();
        setPrompt(fill(manualText));
      } else if (!batches) {
        void sayNotLoaded();
      } else if (!batch || (items.text && items.of === nameOf(batch.batch_id, limit))) {
        setPrompt(fill(batch ? items.text : ""));
      } else {
        // Items of another batch, or fewer than are wanted now, are no use.
        reading.run({ batchId: batch.batch_id, limit, choice, fill });
      }
    },
  };
}
