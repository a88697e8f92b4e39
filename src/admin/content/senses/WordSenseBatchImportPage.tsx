/*
 * Shows a wizard of five steps: choosing a batch, building a prompt, pasting the answer, checking
 * the parsed rows and importing them. One wizard value holds what the steps share; the step
 * components get it, or parts of it, along with callbacks that replace it. useSenseImport works on
 * the same value and setter, so the outcome of an import and a pause arrive here as state. The
 * done marks of the stepper and the question of the leave guard are derived from that value on
 * each render.
 */
import { useCallback, useMemo, useState } from "react";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Page } from "@/ui/Page";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import { BatchSourceStep } from "./BatchSourceStep";
import { ImportStep } from "./ImportStep";
import { parseWordSenseAnswer, type WordSenseParseResult } from "./parsedRows";
import { ParseStep } from "./ParseStep";
import { detectPastedLines } from "./pasteDetection";
import { PasteStep } from "./PasteStep";
import { PromptStep } from "./PromptStep";
import type { WordSenseBatch } from "./senseBatch";
import { StepPlaceholder } from "./StepPlaceholder";
import { useSenseImport } from "./useSenseImport";
import { changeAnswer, changeParsed, NEW_WIZARD, openStep, type Step } from "./wizard";
import { WizardStepper } from "./WizardStepper";

function HelpButton() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button variant="outline" onClick={() => setOpen(true)}>
        使用说明
      </Button>
      <Dialog title="使用说明" open={isOpen} onOpenChange={setOpen}>
        义项管理用于按固定批次生成 WordSense Prompt、粘贴 AI
        输出并进行结构化解析与导入。题目批量导入已迁移到“批量生成 &amp; 导入”独立页面。
      </Dialog>
    </>
  );
}

/**
 * One shared empty map keeps its identity between renders. A new Map made inside the component
 * would make the memo below check the pasted text again on every render without a batch.
 */
const NO_MAPPING: WordSenseBatch["mapping"] = new Map();

export default function WordSenseBatchImportPage() {
  const [wizard, setWizard] = useState(NEW_WIZARD);
  const senses = useSenseImport(wizard, setWizard);
  const isBusy = senses.busyWith !== undefined;
  const { step, batch, prompt, answer, parsed, result, paused } = wizard;

  const mapping = batch?.mapping ?? NO_MAPPING;
  const detection = useMemo(() => detectPastedLines(answer, mapping), [answer, mapping]);
  // What was pasted can be pasted again; what was mended in it by hand, cannot.
  const isMended =
    result?.queue_status !== "completed" &&
    parsed?.rows.some(({ edited, ignored }) => edited || ignored);
  // The message follows the first condition that holds: a running import, then a pause, then rows
  // mended by hand. isMended is undefined while nothing is parsed, hence the Boolean.
  useLeaveGuard(
    // In every mode: a word that has got only some of its senses counts as done the next time.
    isBusy || paused !== null || Boolean(isMended),
    isBusy
      ? "正在写入 WordSense，离开会停止导入。确定离开吗？"
      : paused
        ? "导入还没有完成，离开后不能继续。确定离开吗？"
        : "修改过的解析结果还没有全部导入，离开后会丢失。确定离开吗？",
  );

  const open = (next: Step) => {
    if (next > 1 && !batch) void say("error", "请先选择 BatchPlan 和 BatchPlanBatch。");
    setWizard((current) => openStep(current, next, new Date()));
    // The buttons that lead on stand at the end of a long step.
    window.scrollTo(0, 0);
  };
  // Applies a change to the newest rows, not to those of the render it was called from. The empty
  // dependency list works because the callback uses nothing but the setter. Without parsed rows
  // the state stays the same object.
  const changeRows = useCallback(
    (change: (rows: WordSenseParseResult) => WordSenseParseResult) =>
      setWizard((current) =>
        current.parsed ? changeParsed(current, change(current.parsed)) : current,
      ),
    [],
  );
  // Builds the rows from the pasted text alone, so edits and ignored marks made by hand do not
  // enter the new ones.
  const reparse = () => {
    const rows = parseWordSenseAnswer(answer, mapping, new Date());
    setWizard((current) => changeParsed(current, rows));
  };

  // A step is done when its data is there, not when it was visited. One valid line among ten is
  // enough for step 3, and step 5 gets no mark.
  const doneSteps: Step[] = [];
  if (batch) doneSteps.push(1);
  if (prompt) doneSteps.push(2);
  if (detection.valid_lines > 0) doneSteps.push(3);
  if (parsed) doneSteps.push(4);

  const showStep = () => {
    // Without a batch the source step is shown whatever step is stored, and the branches below can
    // rely on batch.
    if (!batch || step === 1) return <BatchSourceStep wizard={wizard} setWizard={setWizard} />;
    if (step === 4) {
      return (
        <ParseStep
          batch={batch}
          parsed={parsed}
          onParsed={changeRows}
          onReparse={reparse}
          onBack={() => open(3)}
          onNext={() => open(5)}
        />
      );
    }
    if (step === 5) {
      return <ImportStep batch={batch} wizard={wizard} senses={senses} onStep={open} />;
    }
    // Steps 4 and 5 have returned by now, so they open without a prompt; steps 2 and 3 need one. A
    // batch without items leads back to step 1 instead of step 2.
    if (!prompt) {
      const hasWords = batch.items.length > 0;
      return (
        <StepPlaceholder
          title={step === 2 ? "2. 生成 Prompt" : "3. 粘贴 AI 输出"}
          text={
            hasWords
              ? "请先完成第二步生成 Prompt，再粘贴 AI 输出。"
              : "请先在第一步选择数据源并生成本批数据。"
          }
          back={hasWords ? "返回生成 Prompt" : "返回选择数据源"}
          onBack={() => open(hasWords ? 2 : 1)}
        />
      );
    }
    return step === 2 ? (
      <PromptStep
        batch={batch}
        prompt={prompt}
        onRebuild={() => setWizard((current) => openStep(current, 2, new Date()))}
        onNext={() => open(3)}
      />
    ) : (
      <PasteStep
        batch={batch}
        prompt={prompt}
        answer={answer}
        detection={detection}
        onAnswer={(next) => setWizard((current) => changeAnswer(current, next))}
        onNext={() => open(4)}
      />
    );
  };

  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title="义项管理"
        description="管理 WordSense / 义项相关的批量导入、解析、替换与队列写入。"
        actions={<HelpButton />}
      >
        <div className="space-y-6 pb-8">
          <WizardStepper step={step} done={doneSteps} disabled={isBusy} onStep={open} />
          {showStep()}
        </div>
      </Page>
    </ContentAdminFrame>
  );
}
