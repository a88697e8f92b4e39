import type { ReactNode } from "react";
import { Card } from "@/ui/Card";

interface SummaryCardProps {
  icon: ReactNode;
  title: ReactNode;
  text: ReactNode;
  /** A button at the end. */
  children: ReactNode;
}

export function SummaryCard({ icon, title, text, children }: SummaryCardProps) {
  return (
    <Card className="flex-row items-center gap-3 px-4 py-4 md:px-5 md:py-4">
      <span
        aria-hidden
        className="flex size-10 shrink-0 items-center justify-center rounded-xl bg-secondary text-secondary-foreground [&_svg]:size-5"
      >
        {icon}
      </span>
      <div className="min-w-0 flex-1">
        <h2 className="flex flex-wrap-reverse items-center gap-x-2 gap-y-1 font-semibold">
          {title}
        </h2>
        <p className="line-clamp-3 text-sm break-keep wrap-anywhere text-muted-foreground tabular-nums">
          {text}
        </p>
      </div>
      {children}
    </Card>
  );
}
