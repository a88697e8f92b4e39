import { Switch as SwitchPrimitive } from "radix-ui";
import type { ComponentProps, ReactNode } from "react";
import { ChoiceLabel } from "./ChoiceLabel";
import { cn } from "./cn";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "./doublePress";
import { useFieldControl } from "./fieldContext";

interface SwitchProps extends Omit<ComponentProps<typeof SwitchPrimitive.Root>, "children"> {
  /** Text at the start of the row, the switch stands at its end; without it, give `aria-label`. */
  label?: ReactNode;
  description?: ReactNode;
}

export function Switch({ label, description, className, ...props }: SwitchProps) {
  const field = useFieldControl(props);
  const control = (aria?: object) => (
    <SwitchPrimitive.Root
      // Whoever presses everything twice would have it back where it was.
      onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
      {...field}
      {...aria}
      {...props}
      className={cn(
        "touch-target inline-flex h-6.5 w-11 shrink-0 items-center rounded-full bg-muted-foreground/50 p-0.5 transition-colors duration-200",
        "data-[state=checked]:bg-primary disabled:pointer-events-none disabled:opacity-60",
        label === undefined && className,
      )}
    >
      <SwitchPrimitive.Thumb className="size-5.5 rounded-full bg-white shadow-sm transition-transform duration-200 data-[state=checked]:translate-x-4.5 dark:data-[state=checked]:bg-primary-foreground" />
    </SwitchPrimitive.Root>
  );
  if (label === undefined) return control();
  return (
    <ChoiceLabel controlLast label={label} description={description} className={className}>
      {control}
    </ChoiceLabel>
  );
}
