/*
 * Lets an editor try the current prompt by hand: choose items, generate a prompt, copy it out,
 * paste the reply back and parse it. The prompt side lives in `useTestPrompt`, fed by the choice
 * and the manual text held here. Parsing stores one `ReadAnswer`, from which both the result table
 * and the preview cards are drawn. Editing the pasted text changes neither of them until it is
 * parsed again.
 */
import { useState } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import type { BenchBatch } from "../api/questionTypes";
import { parseAnswerText, type AnswerRow, type ParsedAnswer } from "../model/answerText";
import { BenchAnswerTable } from "./BenchAnswerTable";
import { BenchControls, FIRST_CHOICE } from "./BenchControls";
import { parseManualItems } from "./benchRules";
import { PreviewCards } from "./PreviewCards";
import type { TemplateDesk } from "./useTemplateDesk";
import { useTestPrompt } from "./useTestPrompt";

/**
 * The outcome of one press of the parse button, replaced as a whole by the next.
 */
interface ReadAnswer {
  /** Counts the answers that were read. */
  run: number;
  /**
   * The handler in force when the text was parsed. The table uses it in place of the current
   * type's, so the rows are still shown by the handler they were read with.
   */
  handler: string | null | undefined;
  parsed: ParsedAnswer;
  accepted: readonly AnswerRow[];
}

/**
 * One shared array, so `rows` keeps its identity between renders until something is parsed; a
 * literal in the JSX would be a new array each time.
 */
const NO_ROWS: readonly AnswerRow[] = [];

interface PromptTestBenchProps {
  desk: TemplateDesk;
  /** Missing until they are loaded. */
  batches: readonly BenchBatch[] | undefined;
}

/** Tries what is in the editors, saved or not. It writes nothing to the backend. */
export function PromptTestBench({ desk, batches }: PromptTestBenchProps) {
  const { type, content } = desk;
  const [choice, setChoice] = useState(FIRST_CHOICE);
  const [manualText, setManualText] = useState("");
  const [pasted, setPasted] = useState("");
  const [answer, setAnswer] = useState<ReadAnswer | null>(null);
  // The template comes from the desk's content, so unsaved edits are tested too. The hook also
  // gets the setter, as the choice can be changed from its side.
  const test = useTestPrompt({
    type,
    template: content.prompt_template,
    batches,
    choice,
    onChoice: setChoice,
    manualText,
  });

  // Waits for the result before choosing the message, so success is announced only when `copyText`
  // reports it.
  const copy = async () => {
    const isCopied = await copyText(test.prompt);
    void (isCopied ? say("success", "已复制") : say("error", "复制失败，请手动复制。"));
  };
  const parse = () => {
    const handler = type?.handler_key;
    // Items already in preview A take precedence. While that is empty the hand-typed lines are
    // used, so a reply can be parsed without generating a prompt here first.
    const items = parseManualItems(test.items || manualText);
    const parsed = parseAnswerText(pasted, handler, items);
    // Only "ok" rows become cards; the table receives the whole parse result, with the refused
    // rows.
    const accepted = parsed.rows.filter(({ status }) => status === "ok");
    // The first parse gives run 1, the next 2. `run` is the `key` of the preview cards, so parsing
    // again, even the same text, mounts them afresh and drops the earlier choices.
    setAnswer({ run: (answer?.run ?? 0) + 1, handler, parsed, accepted });
  };

  return (
    <SettingsCard title="2. 测试台（使用真实数据测试当前 Prompt）">
      <BenchControls
        choice={choice}
        onChoice={setChoice}
        batches={batches ?? []}
        content={content}
      />
      {choice.source === "manual" && (
        <Field label="手动输入 item">
          <Textarea
            placeholder="code|word|pos|meaning_cn|meaning_en|collins,bnc,frq"
            spellCheck={false}
            className="font-mono text-sm"
            value={manualText}
            onChange={({ target }) => setManualText(target.value)}
          />
        </Field>
      )}
      <div className="flex flex-wrap gap-2">
        <Button variant="outline" size="sm" disabled={test.busy} onClick={test.refresh}>
          刷新数据
        </Button>
        <Button variant="secondary" size="sm" busy={test.busy} onClick={test.generate}>
          生成测试 Prompt
        </Button>
      </div>
      <Field label="A. 批次 item 数据预览">
        <Textarea readOnly rows={3} className="font-mono text-xs" value={test.items} />
      </Field>
      <Field label="B. 生成的最终 Prompt 预览">
        <Textarea readOnly rows={6} className="font-mono text-xs" value={test.prompt} />
      </Field>
      <Button variant="outline" size="sm" disabled={!test.prompt} onClick={() => void copy()}>
        复制 Prompt
      </Button>
      <Field label="C. AI 返回结果粘贴区">
        <Textarea
          rows={5}
          spellCheck={false}
          className="font-mono text-xs"
          value={pasted}
          onChange={({ target }) => setPasted(target.value)}
        />
      </Field>
      <div className="flex flex-wrap gap-2">
        <Button variant="secondary" size="sm" onClick={parse}>
          解析结果
        </Button>
        <Button variant="ghost" size="sm" disabled={!pasted} onClick={() => setPasted("")}>
          清空
        </Button>
      </div>
      <section aria-label="D. 解析结果表格" className="space-y-2">
        <h3 className="font-medium">D. 解析结果表格</h3>
        <BenchAnswerTable
          answer={answer?.parsed}
          handler={answer ? answer.handler : type?.handler_key}
        />
      </section>
      <section aria-label="题卡预览与真实作答检测" className="space-y-2">
        <h3 className="font-medium">题卡预览与真实作答检测</h3>
        <PreviewCards
          key={answer?.run}
          rows={answer?.accepted ?? NO_ROWS}
          content={content}
          stemMode={choice.stemMode}
          optionMode={choice.optionMode}
        />
      </section>
    </SettingsCard>
  );
}
