/*
 * Draws the bar of import steps and reports which one was pressed. It holds no state: the current
 * step, the finished steps and whether the bar is disabled all come from the parent. A press only
 * calls onStep, and the bar changes once the parent passes a new step.
 */
import { Check, ChevronRight } from "lucide-react";
import { Fragment } from "react";
import { cn } from "@/ui/cn";
import type { Step } from "./wizard";

/**
 * The key is at once the step's identity, the number in its circle and the test for the chevron,
 * which is drawn before each step but the first.
 */
const STEPS: readonly { key: Step; title: string; subtitle: string }[] = [
  { key: 1, title: "选择数据源", subtitle: "选择词库和范围" },
  { key: 2, title: "生成 Prompt", subtitle: "生成批量优化提示词" },
  { key: 3, title: "粘贴 AI 输出", subtitle: "粘贴 AI 返回的结果" },
  { key: 4, title: "解析预览", subtitle: "检查解析结果" },
  { key: 5, title: "确认导入", subtitle: "导入到数据库" },
];

/** On a phone, only some of the steps have room. */
const reveal = (button: HTMLElement | null) =>
  button?.scrollIntoView({ block: "nearest", inline: "center" });

/**
 * onStep can receive a step that is not in done, or the current one again, so the parent decides
 * whether to move.
 */
interface WizardStepperProps {
  step: Step;
  done: readonly Step[];
  disabled: boolean;
  onStep: (step: Step) => void;
}

export function WizardStepper({ step, done, disabled, onStep }: WizardStepperProps) {
  return (
    <nav
      aria-label="导入步骤"
      className="flex items-center gap-1 overflow-x-auto rounded-2xl border border-border bg-card p-2 shadow-sm [scrollbar-width:none]"
    >
      {STEPS.map(({ key, title, subtitle }) => {
        // Only the current button carries the reveal ref. When the step changes, React calls it
        // with null for the old button, hence the `?.` there, and with the element for the new
        // one. Because reveal is one fixed function, ordinary renders do not scroll again.
        const isCurrent = key === step;
        // The current step keeps its number even when finished: with done 1, 2, 3 and step 2,
        // steps 1 and 3 show a check and step 2 shows "2".
        const isDone = done.includes(key) && !isCurrent;
        return (
          <Fragment key={key}>
            {key > 1 && (
              <ChevronRight
                aria-hidden
                className="hidden size-4 shrink-0 text-muted-foreground/60 xl:block"
              />
            )}
            <button
              ref={isCurrent ? reveal : undefined}
              type="button"
              aria-current={isCurrent ? "step" : undefined}
              disabled={disabled}
              onClick={() => onStep(key)}
              className={cn(
                "flex flex-1 items-center gap-2.5 rounded-xl px-2.5 py-2 text-left whitespace-nowrap transition-colors hover:bg-accent disabled:pointer-events-none disabled:opacity-60",
                isCurrent && "bg-secondary",
              )}
            >
              <span
                className={cn(
                  "flex size-7 shrink-0 items-center justify-center rounded-full bg-muted text-sm font-semibold text-muted-foreground",
                  isCurrent && "bg-primary text-primary-foreground",
                  isDone && "bg-success/12 text-success",
                )}
              >
                {isDone ? <Check aria-label="已完成" className="size-4" /> : key}
              </span>
              <span>
                <span className="block text-sm font-medium">{title}</span>
                <span className="hidden text-xs text-muted-foreground xl:block">{subtitle}</span>
              </span>
            </button>
          </Fragment>
        );
      })}
    </nav>
  );
}
