import type { ReactNode } from "react";
import { cn } from "@/ui/cn";

interface DashboardStatCardProps {
  title: string;
  value: string;
  subtitle?: ReactNode;
  icon?: ReactNode;
  /** Colours of the icon and its square. */
  iconTint?: string;
}

/** More than a number with its unit, such as "Less than 1 minute". */
const LONG_VALUE = 9;

export function DashboardStatCard({
  title,
  value,
  subtitle,
  icon,
  iconTint = "bg-primary/10 text-primary",
}: DashboardStatCardProps) {
  return (
    <li className="relative min-w-0 rounded-2xl border border-border bg-card p-4 shadow-sm md:p-5">
      <p className="pr-7 text-xs font-medium tracking-wide text-muted-foreground uppercase">
        {title}
      </p>
      <p
        className={cn(
          "mt-1 font-bold tabular-nums",
          value.length > LONG_VALUE
            ? "text-base/8 tracking-tight md:text-lg/9"
            : "text-2xl/8 md:text-3xl/9",
        )}
      >
        {value}
      </p>
      {subtitle && <p className="mt-0.5 text-xs text-muted-foreground">{subtitle}</p>}
      {icon && (
        <span
          aria-hidden
          className={cn(
            "absolute top-3 right-3 flex size-7 items-center justify-center rounded-lg md:top-4.5 md:right-4.5 md:size-9 md:rounded-xl [&_svg]:size-4 md:[&_svg]:size-4.5",
            iconTint,
          )}
        >
          {icon}
        </span>
      )}
    </li>
  );
}
