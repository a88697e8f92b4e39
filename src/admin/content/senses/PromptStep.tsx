/*
 * Presents the finished prompt of a batch so that the admin can copy or download it, and shows the
 * answer format and the number mapping beside it. Batch and prompt come in as props and are only
 * read here; a rebuild goes through the parent, which supplies the new prompt. The panels keep no
 * state but whether their own dialog is open. Moving on to pasting is possible at any time,
 * whether or not the prompt was copied.
 */
import { useState } from "react";
import { downloadText } from "@/admin/kit/downloadText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { SectionHead } from "@/ui/SectionHead";
import { StatTile } from "@/ui/StatTile";
import { Textarea } from "@/ui/Textarea";
import { ANSWER_FORMAT } from "../api/answerFormat";
import { FactStrip } from "./FactStrip";
import { MappingDialog } from "./MappingDialog";
import { Notes } from "./Notes";
import { FORMAT_RULES, FULL_RULES, SAMPLE_LINES } from "./promptTexts";
import { batchFacts, lastNumber, rangeText, sampleWords, type WordSenseBatch } from "./senseBatch";
import { ESTIMATED_SENSES_PER_WORD, type WordSensePromptResult } from "./sensePrompt";

/**
 * onRebuild takes no arguments and returns nothing: the parent decides what to build from, and the
 * result arrives as a new prompt prop.
 */
interface PromptStepProps {
  batch: WordSenseBatch;
  prompt: WordSensePromptResult;
  onRebuild: () => void;
  onNext: () => void;
}

const STAGES = ["数据已生成", "Prompt 已生成", "结果待粘贴", "等待解析", "等待导入"];
/**
 * Counts from the start of STAGES: indexes 0 and 1 get the success badge, the other three stay
 * muted. It is fixed because batch and prompt both exist by the time this step renders. Reordering
 * STAGES changes which ones appear done.
 */
const DONE_STAGES = 2;
/**
 * Caps the rows that the summary panel hands to its mapping dialog: a batch of 200 gives the first
 * 80, a batch of 50 gives all 50. The dialog in PromptCard gets the whole list.
 */
const SUMMARY_ROWS = 80;

/**
 * The text area is read-only, and copying and downloading both take prompt_text from the prop, so
 * what leaves the page is exactly what is shown. The batch id in the file name tells downloads of
 * different batches apart.
 */
function PromptCard({ batch, prompt, onRebuild }: Omit<PromptStepProps, "onNext">) {
  const [isMapping, setMapping] = useState(false);
  // Success is announced only when copyText resolves to a truthy value; otherwise this function
  // says nothing. The click handler discards the promise with `void`, as nothing waits for it.
  const copy = async () => {
    if (await copyText(prompt.prompt_text)) {
      void say("success", "Prompt 已复制，可以粘贴到 AI 聊天窗口。");
    }
  };
  return (
    <SettingsCard
      title="批量 Prompt（最小格式输入给 AI）"
      actions={
        <span className="text-sm whitespace-nowrap text-muted-foreground tabular-nums">
          共 {prompt.input_line_count} 行
        </span>
      }
    >
      <Textarea
        readOnly
        aria-label="Prompt"
        rows={42}
        value={prompt.prompt_text}
        className="field-sizing-fixed max-h-none font-mono text-xs"
      />
      <div className="flex flex-wrap gap-2.5">
        <Button onClick={() => void copy()}>复制 Prompt</Button>
        <Button
          variant="outline"
          onClick={() => downloadText(`wordsense_prompt_${batch.batch_id}.txt`, prompt.prompt_text)}
        >
          下载 Prompt (.txt)
        </Button>
        <Button
          variant="outline"
          onClick={() => {
            // The message follows directly after the call and does not wait for a result. It holds
            // as long as onRebuild does its work before returning; an asynchronous rebuild would
            // need to be awaited here first.
            onRebuild();
            void say("success", "Prompt 已重新生成");
          }}
        >
          重新生成 Prompt
        </Button>
        <Button variant="ghost" onClick={() => setMapping(true)}>
          查看映射关系
        </Button>
      </div>
      <Alert variant="warning" title="重要提示：">
        请将以上 Prompt 完整复制给 AI。AI
        直接返回结果，不要输出解释、标题、Markdown、JSON、表格等内容。
      </Alert>
      <MappingDialog
        title="当前批次完整映射"
        items={batch.items}
        open={isMapping}
        onOpenChange={setMapping}
      />
    </SettingsCard>
  );
}

/**
 * Needs no props because the rules are the same for each batch. ANSWER_FORMAT is the constant that
 * the paste step prints too, so both steps show one format.
 */
function PromptFormatPanel() {
  const [isOpen, setOpen] = useState(false);
  return (
    <SettingsCard title="AI 输出格式要求" actions={<Badge variant="warning">必须严格遵守</Badge>}>
      <div className="text-sm">
        <p className="text-muted-foreground">每行格式：</p>
        <p className="font-medium break-words">{ANSWER_FORMAT}</p>
      </div>
      <pre className="overflow-x-auto rounded-lg bg-muted p-3 text-xs/5">
        {SAMPLE_LINES.join("\n")}
      </pre>
      <Notes lines={FORMAT_RULES} />
      <Button variant="link" size="sm" onClick={() => setOpen(true)}>
        完整规则说明 &gt;
      </Button>
      <Dialog title="完整规则说明" open={isOpen} onOpenChange={setOpen}>
        <Notes lines={FULL_RULES} />
      </Dialog>
    </SettingsCard>
  );
}

/**
 * Shows the range and a few sample words straight away and leaves the rows to the dialog. The
 * slice makes a new array, so batch.items stays whole for its other users.
 */
function MappingSummaryPanel({ batch }: { batch: WordSenseBatch }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <SettingsCard title="当前批次映射摘要" description="本地保存，不会暴露给 AI">
      <div className="space-y-1 text-sm">
        <p>编号范围：001 - {lastNumber(batch)}</p>
        <p>对应序号范围：第 {rangeText(batch)} 个</p>
        <p>示例单词：{sampleWords(batch)}</p>
      </div>
      <p className="text-sm text-muted-foreground">
        完整映射关系将在解析阶段使用，确保 AI 输出编号能对应回真实数据。
      </p>
      <Button variant="outline" size="sm" onClick={() => setOpen(true)}>
        查看完整映射
      </Button>
      <MappingDialog
        title="当前批次映射关系"
        items={batch.items.slice(0, SUMMARY_ROWS)}
        open={isOpen}
        onOpenChange={setOpen}
      />
    </SettingsCard>
  );
}

/**
 * The stage badges do not depend on the props. The word count shown is the number of input lines,
 * as each word takes one line of the prompt, while the estimated output rows come ready-made with
 * the prompt.
 */
function PromptStatusPanels({ prompt, onNext }: Pick<PromptStepProps, "prompt" | "onNext">) {
  return (
    <div className="grid gap-5 lg:grid-cols-3">
      <SettingsCard title="当前批次状态">
        <ol className="flex flex-wrap gap-1.5">
          {STAGES.map((stage, index) => (
            <li key={stage}>
              <Badge variant={index < DONE_STAGES ? "success" : "muted"}>{stage}</Badge>
            </li>
          ))}
        </ol>
        <p className="text-sm text-muted-foreground">
          {prompt.input_line_count} 个单词 · Prompt 已生成
        </p>
      </SettingsCard>
      <SettingsCard title="数据质量预估">
        <ul className="grid grid-cols-2 gap-3">
          <StatTile label="平均释义数量" value={ESTIMATED_SENSES_PER_WORD} />
          <StatTile label="预计 AI 输出行数" value={prompt.estimated_output_rows} />
        </ul>
      </SettingsCard>
      <SettingsCard title="下一步" description="复制上方 Prompt 给 AI，获得结果后进入下一步粘贴。">
        <Button variant="outline" onClick={onNext}>
          去粘贴 AI 输出
        </Button>
      </SettingsCard>
    </div>
  );
}

/**
 * The batch size pairs the items present with word_count: 48 items in a batch whose word_count is
 * 50 read "48 / 50". The time shown here is that of the batch, not of the prompt.
 */
export function PromptStep({ batch, prompt, onRebuild, onNext }: PromptStepProps) {
  return (
    <div className="space-y-5">
      <SectionHead
        title="2. 生成 Prompt"
        description="根据当前批次数据生成最小格式的 Prompt，复制后发送给 AI 进行优化。"
      />
      <FactStrip
        facts={[
          ...batchFacts(batch),
          ["批次大小", `${batch.items.length} / ${batch.word_count}`],
          ["创建时间", formatAdminLocaleTime(batch.created_at.getTime())],
        ]}
      />
      <div className="grid items-start gap-5 lg:grid-cols-[minmax(0,1.7fr)_minmax(0,1fr)]">
        <PromptCard batch={batch} prompt={prompt} onRebuild={onRebuild} />
        <div className="space-y-5">
          <PromptFormatPanel />
          <MappingSummaryPanel batch={batch} />
        </div>
      </div>
      <PromptStatusPanels prompt={prompt} onNext={onNext} />
    </div>
  );
}
