import type { ReactNode } from "react";
import { cn } from "./cn";

interface StatTileProps {
  label: string;
  value: string | number;
  /** A small remark below the value. */
  hint?: ReactNode;
  icon?: ReactNode;
  /** Colours of the icon and its square. */
  tint?: string;
}

/** More than a number with its unit, such as "Less than 1 minute". */
const LONG_VALUE = 9;

/** One number of a list of them. */
export function StatTile(props: StatTileProps) {
  const { label, value, hint, icon, tint = "bg-primary/10 text-primary" } = props;
  return (
    <li className="relative min-w-0 rounded-2xl border border-border bg-card p-4 shadow-sm md:p-5">
      <p
        className={cn(
          "text-xs font-medium tracking-wide text-muted-foreground uppercase",
          Boolean(icon) && "pr-7",
        )}
      >
        {label}
      </p>
      <p
        className={cn(
          "mt-1 font-bold tabular-nums",
          String(value).length > LONG_VALUE
            ? "text-base/8 tracking-tight md:text-lg/9"
            : "text-2xl/8 md:text-3xl/9",
        )}
      >
        {value}
      </p>
      {hint && <p className="mt-0.5 text-xs text-muted-foreground">{hint}</p>}
      {icon && (
        <span
          aria-hidden
          className={cn(
            "absolute top-3 right-3 flex size-7 items-center justify-center rounded-lg md:top-4.5 md:right-4.5 md:size-9 md:rounded-xl [&_svg]:size-4 md:[&_svg]:size-4.5",
            tint,
          )}
        >
          {icon}
        </span>
      )}
    </li>
  );
}
