import type { ReactNode } from "react";
import { cn } from "./cn";

interface StatTileProps {
  label: ReactNode;
  value: ReactNode;
  icon?: ReactNode;
  /** A small remark below the value. */
  hint?: ReactNode;
  className?: string;
}

export function StatTile({ label, value, icon, hint, className }: StatTileProps) {
  return (
    <div
      className={cn(
        "flex min-w-0 flex-col rounded-2xl border border-border bg-card p-4 shadow-sm",
        className,
      )}
    >
      <div className="flex items-center gap-2 text-sm text-muted-foreground">
        {icon && (
          <span aria-hidden className="text-primary [&_svg]:size-4">
            {icon}
          </span>
        )}
        <span className="min-w-0 leading-snug">{label}</span>
      </div>
      <p className="mt-auto pt-1.5 text-2xl font-semibold tabular-nums">{value}</p>
      {hint && <p className="mt-0.5 text-xs text-muted-foreground">{hint}</p>}
    </div>
  );
}
