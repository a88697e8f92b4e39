/*
 * Shows one batch read-only in a dialog: its facts, the prompt with a copy button, a preview of
 * its items and the import counters. Everything is derived from the view at each render, and the
 * sheet keeps no state of its own. A view may lack its prompt, in which case facts and counters
 * still appear, with placeholder text for the prompt and copying disabled.
 */
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";
import type { QuestionBatch } from "../../api/questionBatches";
import { formatBatchItems } from "../../model/batchItems";
import { BATCH_STATUS_LABELS } from "../../model/batchStatus";
import { difficultyText, type BatchPrompt } from "./batchPrompt";

export interface PromptView {
  batch: QuestionBatch;
  /**
   * Absent when there is no prompt to show; the item count then comes from the batch.
   */
  prompt?: BatchPrompt;
  /**
   * Shown as an alert above the facts, which stay visible below it.
   */
  problem?: string;
}

/**
 * Limits only the preview: of 200 items 50 are listed, while the item count still says 200.
 */
const PREVIEWED_ITEMS = 50;

/**
 * Labels serve as React keys, and "batch_id" also selects the monospaced font, so renaming it
 * changes the look. Empty values become a dash, but an item count of zero is the string "0" and
 * stays visible. A prompt without items falls back to the batch's item_count, and a status without
 * a label is shown raw.
 */
const factsOf = ({ batch, prompt }: PromptView): [string, string | null | undefined][] => [
  ["batch_id", batch.batch_id],
  ["题型", batch.question_type_stable_key || batch.template_id],
  ["Prompt 版本", batch.prompt_version_id],
  ["Handler", batch.handler_key],
  ["Parser", batch.parser_key],
  ["Renderer", batch.renderer_key],
  ["Grader", batch.grader_key],
  ["item 数", String(prompt?.items.length || (batch.item_count ?? 0))],
  ["难度", difficultyText(batch)],
  ["生成粒度", batch.generation_granularity],
  ["状态", BATCH_STATUS_LABELS[batch.status ?? ""]?.label ?? batch.status],
];

/**
 * Missing counters read as 0, since these values are drawn without the dash. Progress compares
 * imported rows with the total only: 3 imported and 2 invalid of 5 stay at "3 / 5" although no row
 * is left. That differs from progress_percent in reconcileBatches, which counts refused rows as
 * done.
 */
const importFacts = (batch: QuestionBatch): [string, string | number][] => {
  const { queue_total, queue_imported_count } = batch;
  return [
    ["队列总数", queue_total ?? 0],
    ["已导入", queue_imported_count ?? 0],
    ["失败", batch.queue_failed_count ?? 0],
    ["无效", batch.queue_invalid_count ?? 0],
    ["重复", batch.queue_duplicate_count ?? 0],
    ["进度", `${queue_imported_count ?? 0} / ${queue_total ?? 0}`],
  ];
};

/**
 * The result of copyText decides the message. On failure the user is sent to the text box, which
 * is read-only but can still be selected from.
 */
async function copyPrompt(text: string) {
  if (await copyText(text)) void say("success", "Prompt 已复制");
  else void say("error", "复制失败，请在文本框中手动复制。");
}

interface PromptViewSheetProps {
  view: PromptView;
  open: boolean;
  /**
   * Handed to the dialog as its onOpenChange, so it is called without regard to the new state; the
   * parent has to turn open to false.
   */
  onClose: () => void;
}

/** A batch with its prompt, at the right edge over the page. */
export function PromptViewSheet({ view, open, onClose }: PromptViewSheetProps) {
  const { batch, prompt, problem } = view;
  return (
    <Dialog
      title="查看"
      closeLabel="关闭"
      open={open}
      onOpenChange={onClose}
      className="mr-0 h-dvh max-h-dvh w-full max-w-180 rounded-none"
    >
      <div className="space-y-6">
        {problem && <Alert variant="destructive">{problem}</Alert>}
        <dl className="grid grid-cols-2 gap-x-6 gap-y-3 text-sm sm:grid-cols-3">
          {factsOf(view).map(([label, value]) => (
            <div key={label} className="min-w-0">
              <dt className="text-muted-foreground">{label}</dt>
              <dd className={`font-medium break-words ${label === "batch_id" ? "font-mono" : ""}`}>
                {value || "—"}
              </dd>
            </div>
          ))}
        </dl>
        <section className="space-y-3">
          <SectionHead
            title="Prompt"
            actions={
              <Button
                variant="outline"
                size="sm"
                disabled={!prompt?.text}
                onClick={() => void copyPrompt(prompt?.text ?? "")}
              >
                复制 Prompt
              </Button>
            }
          />
          <Textarea
            readOnly
            aria-label="Prompt"
            rows={16}
            value={prompt?.text || "Prompt 暂不可用"}
            className="field-sizing-fixed max-h-none font-mono text-xs"
          />
        </section>
        <section className="space-y-3">
          <SectionHead title="batch_items 预览" />
          <Textarea
            readOnly
            aria-label="batch_items 预览"
            rows={10}
            value={formatBatchItems(prompt?.items.slice(0, PREVIEWED_ITEMS) ?? [])}
            className="field-sizing-fixed max-h-none font-mono text-xs"
          />
        </section>
        <section className="space-y-3">
          <SectionHead title="导入状态" />
          <ul className="flex flex-wrap gap-x-6 gap-y-2 text-sm tabular-nums">
            {importFacts(batch).map(([label, value]) => (
              <li key={label}>
                {label}：{value}
              </li>
            ))}
          </ul>
        </section>
      </div>
    </Dialog>
  );
}
