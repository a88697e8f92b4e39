import { RadioGroup as RadioGroupPrimitive } from "radix-ui";
import type { ReactNode } from "react";
import { ChoiceLabel } from "./ChoiceLabel";
import { cn } from "./cn";
import { useFieldGroup } from "./fieldContext";
import type { Option } from "./option";

interface RadioGroupProps<Value extends string> {
  value: Value | "";
  onValueChange: (value: Value) => void;
  options: readonly (Option<Value> & { description?: ReactNode })[];
  disabled?: boolean;
  /** "card" frames every option: for few, weighty choices. */
  variant?: "plain" | "card";
  "aria-label"?: string;
  className?: string;
}

export function RadioGroup<Value extends string>({
  onValueChange,
  options,
  variant = "plain",
  className,
  ...props
}: RadioGroupProps<Value>) {
  const group = useFieldGroup(props);
  return (
    <RadioGroupPrimitive.Root
      {...group}
      {...props}
      onValueChange={(next) => onValueChange(next as Value)}
      className={cn("flex flex-col", variant === "card" && "gap-2.5", className)}
    >
      {options.map((option) => (
        <ChoiceLabel
          key={option.value}
          label={option.label}
          description={option.description}
          className={cn(
            variant === "card" &&
              "rounded-xl border border-border bg-card px-4 py-3 transition-colors hover:border-input has-data-[state=checked]:border-primary has-data-[state=checked]:bg-primary/5 md:py-3",
          )}
        >
          {(aria) => (
            <RadioGroupPrimitive.Item
              {...aria}
              value={option.value}
              disabled={option.disabled}
              className="flex size-5 items-center justify-center rounded-full border border-muted-foreground/65 bg-card shadow-xs transition-colors hover:border-primary data-[state=checked]:border-primary data-[state=checked]:bg-primary md:size-4.5"
            >
              <RadioGroupPrimitive.Indicator className="size-2 animate-pop-in rounded-full bg-primary-foreground" />
            </RadioGroupPrimitive.Item>
          )}
        </ChoiceLabel>
      ))}
    </RadioGroupPrimitive.Root>
  );
}
