import { useRef, useState } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { write } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Textarea } from "@/ui/Textarea";
import {
  answeredBatchId,
  emptySummary,
  enqueueAnswer,
  EnqueueFailure,
  failureText,
  type ParseSummary,
} from "./enqueueAnswer";
import { ParseSummaryView } from "./ParseSummaryView";

const answerWrite = write(enqueueAnswer);

function failedSummary(text: string, error: unknown): ParseSummary {
  const known =
    error instanceof EnqueueFailure ? error.summary : emptySummary(answeredBatchId(text));
  const failure = { lineNo: 1, code: "", rawLine: "", reason: failureText(error) };
  return { ...known, status: "解析失败", errors: [failure, ...known.errors] };
}

function sayOutcome({ queued, invalid, duplicate, holdUp }: ParseSummary) {
  const refused = `无效 ${invalid} 条，重复 ${duplicate} 条。`;
  const added = `已加入导入队列：${queued} 条，${refused}${holdUp}`;
  if (queued > 0) void say(holdUp ? "warning" : "success", added);
  else void say("error", `没有新增有效行，${refused}`);
}

interface AnswerPastePanelProps {
  /** Lines of an answer are in the queue of this batch, or may be there after a failure. */
  onEnqueued: (batchId: string) => void;
}

/** Takes what an AI has answered to a batch's prompt. */
export function AnswerPastePanel({ onEnqueued }: AnswerPastePanelProps) {
  // Thousands of lines: React would copy them all at each key if it held the text.
  const area = useRef<HTMLTextAreaElement>(null);
  const [summary, setSummary] = useState<ParseSummary>();
  const { run, busy } = useAction(answerWrite, {
    failed: failureText,
    // Told from here, since an answer without a good line is no success.
    done: (outcome) => {
      sayOutcome(outcome);
      return null;
    },
    onDone: (outcome) => {
      setSummary(outcome);
      onEnqueued(outcome.batchId);
    },
    onFailed: (error, sent) => {
      setSummary(failedSummary(sent, error));
      if (error instanceof EnqueueFailure) onEnqueued(error.summary.batchId);
      return false;
    },
  });
  const clear = () => {
    if (area.current) area.current.value = "";
  };
  return (
    <SettingsCard title="2. 粘贴 AI 生成结果并加入导入队列">
      <Textarea
        ref={area}
        aria-label="AI 生成结果"
        rows={10}
        placeholder="第一行必须是 BATCH|batch_id；后续格式由题型 Handler 决定"
        spellCheck={false}
        className="field-sizing-fixed font-mono text-xs contain-strict"
      />
      <div className="flex flex-wrap gap-2.5">
        <Button once busy={busy} onClick={() => run(area.current?.value ?? "")}>
          {busy ? "正在解析..." : "解析并加入队列"}
        </Button>
        <Button variant="ghost" disabled={busy} onClick={clear}>
          清空内容
        </Button>
      </div>
      {summary && <ParseSummaryView summary={summary} />}
    </SettingsCard>
  );
}
