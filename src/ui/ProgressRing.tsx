import { Progress as ProgressPrimitive } from "radix-ui";
import type { ReactNode } from "react";
import { clampPercent } from "./clampPercent";
import { cn } from "./cn";

interface ProgressRingProps {
  /** Percent, 0 to 100. */
  value: number;
  /** Diameter in pixels. */
  size?: number;
  strokeWidth?: number;
  "aria-label"?: string;
  /** Stroke colour comes from the text colour, so `text-success` makes it green. */
  className?: string;
  /** Stands in the middle. */
  children?: ReactNode;
}

export function ProgressRing({
  value,
  size = 64,
  strokeWidth = 6,
  className,
  children,
  ...props
}: ProgressRingProps) {
  const percent = clampPercent(value);
  const radius = (size - strokeWidth) / 2;
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth, fill: "none" };
  return (
    <ProgressPrimitive.Root
      value={Math.round(percent)}
      {...props}
      className={cn(
        "relative inline-flex shrink-0 items-center justify-center text-primary",
        className,
      )}
      style={{ width: size, height: size }}
    >
      <svg aria-hidden viewBox={`0 0 ${size} ${size}`} className="absolute inset-0 -rotate-90">
        <circle {...circle} className="stroke-foreground/8" />
        <circle
          {...circle}
          pathLength={100}
          stroke="currentColor"
          strokeLinecap="round"
          strokeDasharray={`${percent} 100`}
          className={cn(
            "transition-[stroke-dasharray] duration-500 ease-out",
            percent === 0 && "opacity-0",
          )}
        />
      </svg>
      <span className="relative text-foreground">{children}</span>
    </ProgressPrimitive.Root>
  );
}
