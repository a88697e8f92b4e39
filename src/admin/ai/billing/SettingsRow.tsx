/*
 * Lays out one label and its value as a line with a bottom border, which the last row in its
 * container drops.
 */
import type { ReactNode } from "react";

interface SettingsRowProps {
  label: string;
  children: ReactNode;
}

export function SettingsRow({ label, children }: SettingsRowProps) {
  return (
    <div className="flex items-start justify-between gap-6 border-b border-border py-2.5 text-sm last:border-0">
      <span className="shrink-0 text-muted-foreground">{label}</span>
      <div className="min-w-0 text-right wrap-anywhere">{children}</div>
    </div>
  );
}
