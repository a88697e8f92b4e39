import type { ReactNode } from "react";
import { cn } from "@/ui/cn";

interface DashboardStatCardProps {
  title: string;
  value: ReactNode;
  subtitle?: ReactNode;
  icon?: ReactNode;
  /** Colours of the icon and its square. */
  iconTint?: string;
}

export function DashboardStatCard({
  title,
  value,
  subtitle,
  icon,
  iconTint = "bg-primary/10 text-primary",
}: DashboardStatCardProps) {
  return (
    <li className="flex min-w-0 gap-2 rounded-2xl border border-border bg-card p-4 shadow-sm md:p-5">
      <div className="min-w-0 flex-1">
        <p className="text-xs font-medium tracking-wide text-muted-foreground uppercase">{title}</p>
        <p className="mt-1 text-2xl font-bold tabular-nums md:text-3xl">{value}</p>
        {subtitle && <p className="mt-0.5 text-xs text-muted-foreground">{subtitle}</p>}
      </div>
      {icon && (
        <span
          aria-hidden
          className={cn(
            "flex size-9 shrink-0 items-center justify-center rounded-xl [&_svg]:size-4.5",
            iconTint,
          )}
        >
          {icon}
        </span>
      )}
    </li>
  );
}
