import { ToggleGroup as ToggleGroupPrimitive } from "radix-ui";
import { cn } from "./cn";
import { useFieldGroup } from "./fieldContext";
import type { Option } from "./option";

interface ToggleGroupProps<Value extends string> {
  value: Value | "";
  onValueChange: (value: Value) => void;
  options: readonly Option<Value>[];
  disabled?: boolean;
  size?: "sm" | "default";
  "aria-label"?: string;
}

/** One choice out of a few, side by side. */
export function ToggleGroup<Value extends string>({
  onValueChange,
  options,
  size = "default",
  ...props
}: ToggleGroupProps<Value>) {
  const group = useFieldGroup(props);
  return (
    <ToggleGroupPrimitive.Root
      type="single"
      {...group}
      {...props}
      // Pressing the chosen option again reports "": the choice stays.
      onValueChange={(next) => next && onValueChange(next as Value)}
      className="inline-flex w-fit max-w-full gap-0.5 overflow-x-auto rounded-lg bg-muted p-1 [scrollbar-width:none]"
    >
      {options.map((option) => (
        <ToggleGroupPrimitive.Item
          key={option.value}
          value={option.value}
          disabled={option.disabled}
          className={cn(
            "inline-flex items-center justify-center gap-1.5 rounded-md font-medium whitespace-nowrap text-muted-foreground transition-[background-color,color,box-shadow]",
            "hover:text-foreground disabled:pointer-events-none disabled:opacity-50 [&_svg]:size-[1.125em] [&_svg]:shrink-0",
            "data-[state=on]:bg-card data-[state=on]:text-foreground data-[state=on]:shadow-sm dark:data-[state=on]:bg-input/70",
            size === "sm" ? "h-8 px-2.5 text-sm" : "h-9 px-3 text-base md:h-8 md:px-3.5 md:text-sm",
          )}
        >
          {option.label}
        </ToggleGroupPrimitive.Item>
      ))}
    </ToggleGroupPrimitive.Root>
  );
}
