/*
 * Shows three cards of help for the batch page: the status labels, the steps of a generation and
 * some hints on the input format.
 */
import { Card, CardContent } from "@/ui/Card";
import { BATCH_STATUS_LABELS } from "../../model/batchStatus";

/**
 * The status lines come from the shared label table, so a label changed there changes here too.
 * Titles and lines also serve as React keys, so they have to be unique within their list.
 */
const HELP = [
  {
    title: "状态说明",
    lines: Object.values(BATCH_STATUS_LABELS).map(({ label }) => label),
  },
  {
    title: "生成流程说明",
    lines: [
      "从 QuestionType 选择题型",
      "创建 QuestionBatch 并保存 Prompt 快照",
      "实时生成 Prompt，不保存完整正文",
      "粘贴 AI 返回并按 Handler 解析",
      "开启连续导入后点击一次自动处理全部",
    ],
  },
  {
    title: "提示",
    lines: [
      "batch_items 使用 code|word|pos|meaning_cn|meaning_en|collins,bnc,frq。",
      "新 code 使用 01S1、01S2、001S1。",
      "difficulty_ranks 由 QuestionBatch 写入，不再要求 AI 输出。",
      "导入完成后 30 秒自动归档，可手动提前或取消。",
    ],
  },
];

export function BatchHelp() {
  return (
    <div className="grid gap-4 md:grid-cols-3">
      {HELP.map(({ title, lines }) => (
        <Card key={title}>
          <CardContent>
            <h2 className="mb-2 font-medium">{title}</h2>
            <ol className="list-decimal space-y-1 pl-5 text-sm text-muted-foreground">
              {lines.map((line) => (
                <li key={line} className="break-words">
                  {line}
                </li>
              ))}
            </ol>
          </CardContent>
        </Card>
      ))}
    </div>
  );
}
