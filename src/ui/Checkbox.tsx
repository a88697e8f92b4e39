import { Check, Minus } from "lucide-react";
import { Checkbox as CheckboxPrimitive } from "radix-ui";
import type { ComponentProps, ReactNode } from "react";
import { ChoiceLabel } from "./ChoiceLabel";
import { cn } from "./cn";
import { useFieldControl } from "./fieldContext";

interface CheckboxProps extends Omit<
  ComponentProps<typeof CheckboxPrimitive.Root>,
  "onCheckedChange" | "children"
> {
  onCheckedChange?: (checked: boolean) => void;
  /** Text beside the box; without it, give `aria-label`. */
  label?: ReactNode;
  description?: ReactNode;
}

export function Checkbox({
  label,
  description,
  className,
  onCheckedChange,
  ...props
}: CheckboxProps) {
  const field = useFieldControl(props);
  const box = (aria?: object) => (
    <CheckboxPrimitive.Root
      {...field}
      {...aria}
      {...props}
      onCheckedChange={(checked) => onCheckedChange?.(checked === true)}
      className={cn(
        "touch-target flex size-5 shrink-0 items-center justify-center rounded-sm border border-muted-foreground/65 bg-card text-primary-foreground shadow-xs transition-colors md:size-4.5",
        "hover:border-primary aria-invalid:border-destructive disabled:pointer-events-none disabled:opacity-60",
        "data-[state=checked]:border-primary data-[state=checked]:bg-primary",
        "data-[state=indeterminate]:border-primary data-[state=indeterminate]:bg-primary",
        label === undefined && className,
      )}
    >
      <CheckboxPrimitive.Indicator className="animate-pop-in">
        {props.checked === "indeterminate" ? (
          <Minus aria-hidden className="size-3.5" strokeWidth={3} />
        ) : (
          <Check aria-hidden className="size-3.5" strokeWidth={3} />
        )}
      </CheckboxPrimitive.Indicator>
    </CheckboxPrimitive.Root>
  );
  if (label === undefined) return box();
  return (
    <ChoiceLabel label={label} description={description} className={className}>
      {box}
    </ChoiceLabel>
  );
}
