import { ChevronDown } from "lucide-react";
import { useEffect, type ComponentProps } from "react";
import { cn } from "./cn";
import { useFieldControl } from "./fieldContext";
import { inputStyle } from "./inputStyle";

export interface SelectOption<Value extends string = string> {
  value: Value;
  label: string;
  disabled?: boolean;
}

interface SelectGroup<Value extends string = string> {
  label: string;
  options: readonly SelectOption<Value>[];
}

interface SelectProps<Value extends string> extends Omit<
  ComponentProps<"select">,
  "value" | "defaultValue" | "onChange" | "children" | "size"
> {
  value: Value | "";
  onValueChange: (value: Value) => void;
  options?: readonly SelectOption<Value>[];
  groups?: readonly SelectGroup<Value>[];
  /** Shown while the value is "", and not to be chosen. For a choosable "all", use an option with the value "". */
  placeholder?: string;
  /** Names a value that is no choice any more; otherwise it shows as it is. */
  lostLabel?: string;
  size?: "sm" | "default";
}

/**
 * The browser's own select: phones open the list people know, and long lists stay fast. It shows `value` and
 * nothing else, so a caller that leaves `value` at "" gets a list that falls back to its first entry.
 */
export function Select<Value extends string>({
  value,
  onValueChange,
  options = [],
  groups = [],
  placeholder,
  lostLabel = value,
  size = "default",
  className,
  ...props
}: SelectProps<Value>) {
  const field = useFieldControl(props);
  const choices = [options, ...groups.map((group) => group.options)].flat();
  // The browser would show the first choice in its place, as if that had been stored.
  const isLost = value !== "" && !choices.some((option) => option.value === value);
  useEffect(() => {
    // Escape in an open list closes the list, not also the dialog around it, which listens on the document.
    const keepEscapeInList = (event: KeyboardEvent) => {
      if (event.key === "Escape" && event.target instanceof HTMLOptionElement) {
        event.stopPropagation();
      }
    };
    window.addEventListener("keydown", keepEscapeInList, true);
    return () => window.removeEventListener("keydown", keepEscapeInList, true);
  }, []);
  return (
    <div className={cn("relative w-full min-w-0", className)}>
      <select
        {...field}
        {...props}
        value={value}
        onChange={(event) => onValueChange(event.target.value as Value)}
        // An open dialog stops the wheel everywhere but in scrollers it knows, and the list is none of them.
        onWheel={(event) => event.stopPropagation()}
        className={cn(
          inputStyle,
          "peer list-picker truncate pr-9",
          size === "sm" ? "h-9 md:text-sm" : "h-11 md:h-10",
          value === "" && placeholder !== undefined && "text-muted-foreground",
        )}
      >
        {placeholder !== undefined && (
          <option value="" disabled hidden>
            {placeholder}
          </option>
        )}
        {isLost && <option value={value}>{lostLabel}</option>}
        {options.map(renderOption)}
        {groups.map((group) => (
          <optgroup key={group.label} label={group.label}>
            {group.options.map(renderOption)}
          </optgroup>
        ))}
      </select>
      <span
        aria-hidden
        className="pointer-events-none absolute inset-y-px right-px flex w-9 items-center justify-center rounded-r-lg bg-linear-to-l from-card from-70% to-transparent text-muted-foreground peer-disabled:from-transparent"
      >
        <ChevronDown className="size-4" />
      </span>
    </div>
  );
}

function renderOption({ value, label, disabled }: SelectOption) {
  return (
    <option key={value} value={value} disabled={disabled} className="text-foreground">
      {label}
    </option>
  );
}
