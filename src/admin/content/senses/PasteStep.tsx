/*
 * Takes the pasted AI answer and shows what detection made of it. The parent owns both the answer
 * and its detection: the paste box reports text through onAnswer, and the new results come back as
 * props to the check list and the figures beside it. The box keeps its own live text between
 * reports, so while someone types, the panels can trail the field by a short pause. The next step
 * opens as soon as detection counts one valid line.
 */
import { useLayoutEffect, useRef, type InputEvent } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { say } from "@/platform/say";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { ProgressRing } from "@/ui/ProgressRing";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";
import { ANSWER_FORMAT, POS_KEYS_TEXT } from "../api/answerFormat";
import { FactStrip } from "./FactStrip";
import { Notes } from "./Notes";
import { PASTE_CHECKS, type PasteDetection } from "./pasteDetection";
import { batchFacts, lastNumber, rangeText, sampleWords, type WordSenseBatch } from "./senseBatch";
import type { WordSensePromptResult } from "./sensePrompt";

/**
 * Shown as the placeholder, so it is never part of the answer. The sample repeats 001 on three
 * lines because each sense of a word takes its own line.
 */
const HINT = [
  "请将 AI 返回的结果完整粘贴到此处...",
  "",
  "示例：",
  "001|v|放弃|to stop doing or planning something|1",
  "001|v|抛弃|to leave someone behind or stop supporting them|1",
  "001|n|放纵|a complete lack of restraint|4",
  "002|n|账户|a record of financial transactions|1",
].join("\n");

const GUIDE = [
  "在 AI 对话框中发送完整的 Prompt",
  "AI 返回结果后，点击全选（Ctrl/Cmd + A）",
  "复制（Ctrl/Cmd + C）",
  "粘贴（Ctrl/Cmd + V）到上方输入框",
];

/**
 * Only the list of parts of speech is taken from shared code. The other limits, such as five
 * columns or levels 1 to 4, are plain text and must be edited here when the rules change.
 */
const TIPS = [
  "每行 5 列，用英文竖线 | 分隔。",
  "同一个编号可以有多行，对应多个义项。",
  "中文义项 2 到 10 个汉字；功能词可以用“表示……”“用于……”“构成……”。",
  "英文提示要短，能区分义项。",
  "频率等级为 1 到 4：1 最核心，4 最低频或仅作补充。",
  `允许词性：${POS_KEYS_TEXT}。ECDICT 的 m 会归为 num。`,
  "不要包含 word_id 或 sense_id。",
  "不要使用 Markdown 表格、JSON 或附加说明。",
];

/**
 * The keys must cover each state a check can have, since the panel looks its badge up without a
 * fallback. `as const` keeps the variants as literal types instead of widening them to string.
 */
const STATE_BADGES = {
  pending: { label: "待检测", variant: "muted" },
  passed: { label: "通过", variant: "success" },
  warning: { label: "警告", variant: "warning" },
  failed: { label: "失败", variant: "destructive" },
} as const;

const SHOWN_SAMPLES = 4;

/**
 * An empty answer means that nothing has been pasted: it disables the clear button and makes the
 * next input count at once.
 */
interface PasteStepProps {
  batch: WordSenseBatch;
  prompt: WordSensePromptResult;
  answer: string;
  detection: PasteDetection;
  onAnswer: (answer: string) => void;
  onNext: () => void;
}

/** Whoever types into thousands of lines waits for nothing but the letter. */
const TYPING_PAUSE_MS = 200;

function AnswerPasteBox({ answer, onAnswer }: Pick<PasteStepProps, "answer" | "onAnswer">) {
  const field = useRef<HTMLTextAreaElement>(null);
  // Holds the id of the running timer. A ref survives renders without causing one, and clearing
  // the initial 0 does nothing.
  const pause = useRef(0);
  // As a `value`, React would write thousands of lines into the field's markup at each key.
  useLayoutEffect(() => {
    // Text that the field itself reported comes back equal and is left alone, which spares the
    // caret and a large write. A write happens when the answer differs from the field: after the
    // clear button sets it to "", or when the box mounts with an answer already there. As a layout
    // effect it runs before the browser paints, so such an answer does not appear late.
    if (field.current && field.current.value !== answer) field.current.value = answer;
  }, [answer]);
  // Reports the field's text as it stands now, not as it was when the timer began. Clearing the
  // timer first keeps a blur during the pause from being followed by a second report. After
  // unmounting the ref is null, so a late timer reports nothing.
  const take = () => {
    clearTimeout(pause.current);
    if (field.current) onAnswer(field.current.value);
  };
  const follow = ({ nativeEvent }: InputEvent<HTMLTextAreaElement>) => {
    // Each input restarts the pause. Letters at 0, 100 and 150 ms lead to one report at about 350
    // ms, carrying all three.
    clearTimeout(pause.current);
    // Waiting is for typing into an existing answer. A paste is reported at once, and so is the
    // first input into an empty answer, so the panels and the clear button react without delay.
    const isTyping = answer && nativeEvent.inputType !== "insertFromPaste";
    if (isTyping) pause.current = window.setTimeout(take, TYPING_PAUSE_MS);
    else take();
  };
  return (
    <SettingsCard
      title="粘贴 AI 输出结果"
      description="支持从 DeepSeek、通义千问、豆包、Gemini、ChatGPT 等 AI 直接粘贴结果。"
      actions={
        <Button variant="outline" size="sm" disabled={!answer} onClick={() => onAnswer("")}>
          清空
        </Button>
      }
    >
      <Textarea
        ref={field}
        aria-label="粘贴 AI 输出结果"
        placeholder={HINT}
        rows={24}
        spellCheck={false}
        onInput={follow}
        // Whatever is pressed next counts with the last letter.
        onBlur={take}
        // Thousands of lines would be measured at each key otherwise.
        className="field-sizing-fixed max-h-none font-mono text-xs contain-strict"
      />
      <p className="text-sm text-muted-foreground">AI 输出格式：{ANSWER_FORMAT}（每行一条记录）</p>
      <section className="rounded-xl bg-muted/60 px-4 py-3 text-sm">
        <h3 className="mb-1.5 font-medium">快速粘贴指引</h3>
        <ol className="list-decimal space-y-1 pl-4 text-muted-foreground">
          {GUIDE.map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ol>
      </section>
    </SettingsCard>
  );
}

/**
 * Lists the checks in the order of PASTE_CHECKS, then at most four sample errors. The error key
 * joins line and reason because one line may fail for several reasons. The button runs no
 * detection; it announces the counts already in the props.
 */
function PasteChecksPanel({ batch, detection }: Pick<PasteStepProps, "batch" | "detection">) {
  const { checks, sample_errors, valid_lines, invalid_lines } = detection;
  return (
    <SettingsCard
      title="输入内容检测"
      actions={
        <Button
          variant="outline"
          size="sm"
          // The checks follow the text by themselves; whoever asks gets their outcome said.
          onClick={() =>
            void say("info", `检测完成：有效 ${valid_lines} 行，无效 ${invalid_lines} 行`)
          }
        >
          开始检测
        </Button>
      }
    >
      <ul className="divide-y divide-border">
        {PASTE_CHECKS.map(({ key, title, description }) => {
          // Each key in PASTE_CHECKS needs an entry in detection.checks. The code check also shows
          // the last number of this batch, as its range depends on the batch.
          const { label, variant } = STATE_BADGES[checks[key]];
          return (
            <li key={key} className="flex items-start justify-between gap-3 py-2.5">
              <div className="min-w-0 text-sm">
                <p className="font-medium">{title}</p>
                <p className="text-xs break-words text-muted-foreground">
                  {description}
                  {key === "code" && `（001 - ${lastNumber(batch)}）`}
                </p>
              </div>
              <Badge variant={variant}>{label}</Badge>
            </li>
          );
        })}
      </ul>
      {sample_errors.length > 0 && (
        <section className="rounded-xl bg-destructive/5 px-4 py-3 text-sm">
          <h3 className="mb-1 font-medium">错误示例</h3>
          {sample_errors.slice(0, SHOWN_SAMPLES).map(({ line, reason }) => (
            <p key={`${line}${reason}`} className="break-words">
              第 {line} 行：{reason}
            </p>
          ))}
        </section>
      )}
    </SettingsCard>
  );
}

function PasteOverviewPanel({ detection }: Pick<PasteStepProps, "detection">) {
  const { total_lines, covered_codes, expected_codes, coverage_rate } = detection;
  // In the first four rows a zero reads "--", so 120 lines with no duplicates show "--" for
  // duplicates. The two coverage rows look at total_lines instead: with text pasted but no word
  // covered out of 50 they show "0 / 50", and before any paste "-- / 50".
  const rows: [string, string | number][] = [
    ["总行数", total_lines || "--"],
    ["有效行数", detection.valid_lines || "--"],
    ["无效行数", detection.invalid_lines || "--"],
    ["重复行", detection.duplicate_lines || "--"],
    ["覆盖单词数", `${total_lines ? covered_codes : "--"} / ${expected_codes}`],
    ["单词覆盖率", `${total_lines ? coverage_rate : "--"}%`],
  ];
  return (
    <SettingsCard title="检测结果概览">
      <div className="flex items-center gap-6">
        <dl className="flex-1 space-y-1.5 text-sm">
          {rows.map(([label, value]) => (
            <div key={label} className="flex justify-between gap-3">
              <dt className="text-muted-foreground">{label}</dt>
              <dd className="font-medium tabular-nums">{value}</dd>
            </div>
          ))}
        </dl>
        <ProgressRing aria-label="单词覆盖率" value={coverage_rate} size={84}>
          <span className="text-sm font-semibold">{total_lines ? `${coverage_rate}%` : "--"}</span>
        </ProgressRing>
      </div>
    </SettingsCard>
  );
}

/**
 * The batch size shown at the top is word_count, while the card below counts the items, so the two
 * can differ. One valid line among many invalid ones is enough to enable the next step; the states
 * of the checks do not block it.
 */
export function PasteStep(props: PasteStepProps) {
  const { batch, prompt, answer, detection, onAnswer, onNext } = props;
  return (
    <div className="space-y-5">
      <SectionHead
        title="3. 粘贴 AI 输出"
        description="将 AI 返回的结果完整粘贴到左侧输入框，系统将自动检测格式并进行基础校验。"
      />
      <FactStrip
        facts={[
          ...batchFacts(batch),
          ["批次大小", `${batch.word_count} 个`],
          ["Prompt 生成时间", formatAdminLocaleTime(prompt.generated_at.getTime())],
        ]}
      />
      <div className="grid items-start gap-5 lg:grid-cols-[minmax(0,1.7fr)_minmax(0,1fr)]">
        <AnswerPasteBox answer={answer} onAnswer={onAnswer} />
        <div className="space-y-5">
          <PasteChecksPanel batch={batch} detection={detection} />
          <PasteOverviewPanel detection={detection} />
        </div>
      </div>
      <div className="grid gap-5 lg:grid-cols-3">
        <SettingsCard title="当前批次信息">
          <div className="space-y-1 text-sm">
            <p>编号范围：001 - {lastNumber(batch)}</p>
            <p>对应序号范围：第 {rangeText(batch)} 个</p>
            <p>单词数量：{batch.items.length} 个</p>
            <p>示例单词：{sampleWords(batch)}</p>
          </div>
        </SettingsCard>
        <SettingsCard title="AI 输出建议">
          <Notes lines={TIPS} />
        </SettingsCard>
        <SettingsCard
          title="下一步"
          description="检测通过后，点击“下一步：解析预览”，系统将解析并预览结构化结果。"
        >
          <Button disabled={detection.valid_lines === 0} onClick={onNext}>
            下一步：解析预览
          </Button>
        </SettingsCard>
      </div>
    </div>
  );
}
