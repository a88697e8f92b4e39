import { Progress as ProgressPrimitive } from "radix-ui";
import { clampPercent } from "./clampPercent";
import { cn } from "./cn";

interface ProgressProps {
  /** Percent, 0 to 100. */
  value: number;
  /** Percent of a second, paler segment that follows the first. */
  secondValue?: number;
  tone?: "primary" | "success" | "warning" | "destructive";
  /** What is progressing, for assistive technology. */
  "aria-label"?: string;
  className?: string;
}

const TONES = {
  primary: "bg-primary",
  success: "bg-success",
  warning: "bg-warning",
  destructive: "bg-destructive",
};

export function Progress({
  value,
  secondValue = 0,
  tone = "primary",
  className,
  ...props
}: ProgressProps) {
  const first = clampPercent(value);
  const second = Math.min(clampPercent(secondValue), 100 - first);
  return (
    <ProgressPrimitive.Root
      value={Math.round(first)}
      {...props}
      className={cn("flex h-2 w-full overflow-hidden rounded-full bg-foreground/8", className)}
    >
      <div
        className={cn("transition-[width] duration-500 ease-out", TONES[tone])}
        style={{ width: `${first}%` }}
      />
      <div
        className={cn("opacity-40 transition-[width] duration-500 ease-out", TONES[tone])}
        style={{ width: `${second}%` }}
      />
    </ProgressPrimitive.Root>
  );
}
