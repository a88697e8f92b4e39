import type { ComponentProps } from "react";
import { useAction } from "@/session/useAction";
import { cn } from "@/ui/cn";
import { messageFirst } from "./errorText";
import type { CellSave } from "./useCellSave";

interface PillButtonProps extends ComponentProps<"button"> {
  /** Tinted: what it stands for is on or chosen. */
  on: boolean;
}

/** A small button that shows a state and changes it. */
export function PillButton({ on, disabled, onClick, className, ...props }: PillButtonProps) {
  return (
    <button
      type="button"
      aria-pressed={on}
      {...props}
      // It would lose the focus otherwise, and whoever works by keyboard his next press.
      aria-disabled={disabled}
      onClick={disabled ? undefined : onClick}
      className={cn(
        "touch-target inline-flex items-center rounded-full border px-2.5 py-0.5 text-xs font-medium whitespace-nowrap transition-colors aria-disabled:opacity-50",
        on
          ? "border-primary bg-primary/10 text-primary"
          : "border-input bg-muted text-muted-foreground hover:text-foreground",
        className,
      )}
    />
  );
}

interface TogglePillProps<Input> extends CellSave<boolean, Input> {
  /** For assistive technology: the column and the row. */
  label: string;
  value: boolean;
  yes?: string;
  no?: string;
}

/** A yes or no of a row. It changes when the rows have been read again. */
export function TogglePill<Input>(props: TogglePillProps<Input>) {
  const { label, value, yes = "是", no = "否", failed = messageFirst("保存失败") } = props;
  const save = useAction(props.write, {
    ...(props.done !== undefined && { done: props.done }),
    failed,
  });
  return (
    <PillButton
      on={value}
      aria-label={`${label}：${value ? yes : no}`}
      disabled={save.busy}
      onClick={() => save.run(props.input(!value))}
    >
      {value ? yes : no}
    </PillButton>
  );
}
