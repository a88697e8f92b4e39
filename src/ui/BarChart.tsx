import type { ReactNode } from "react";
import { cn } from "./cn";

export interface BarChartItem {
  key: string;
  label: ReactNode;
  value: number;
  /** "muted" steps back, "accent" stands out. */
  tone?: "default" | "accent" | "muted" | "success" | "warning";
}

interface BarChartProps {
  items: readonly BarChartItem[];
  /** What the bars count, for assistive technology. */
  "aria-label": string;
  formatValue?: (value: number) => string;
  className?: string;
}

const TONES = {
  default: "bg-chart-1",
  accent: "bg-chart-4",
  muted: "bg-chart-1/35",
  success: "bg-chart-2",
  warning: "bg-chart-3",
};

/** Upright bars with their values above and labels below; `className` may set another height. */
export function BarChart({ items, formatValue = String, className, ...props }: BarChartProps) {
  const highest = Math.max(...items.map((item) => item.value), 1);
  return (
    <ul {...props} className={cn("flex h-48 items-stretch gap-1.5 sm:gap-3", className)}>
      {items.map(({ key, label, value, tone = "default" }) => (
        <li key={key} className="flex min-w-0 flex-1 flex-col-reverse items-center gap-1.5">
          <span className="w-full truncate text-center text-xs text-muted-foreground">{label}</span>
          <span className="flex w-full flex-1 flex-col items-center justify-end gap-1">
            <span className="text-xs font-medium tabular-nums">{formatValue(value)}</span>
            <span
              aria-hidden
              className={cn("w-full max-w-10 rounded-t-md rounded-b-xs", TONES[tone])}
              style={{ height: `max(3px, ${(Math.max(value, 0) / highest) * 82}%)` }}
            />
          </span>
        </li>
      ))}
    </ul>
  );
}
