import type { ReactNode } from "react";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";

interface ContentNoticeProps {
  children: ReactNode;
  /** Something is on its way. */
  busy?: boolean;
  className?: string;
}

/** What a card or a dialog says instead of its content. */
export function ContentNotice({ children, busy = false, className }: ContentNoticeProps) {
  return (
    <output
      className={cn(
        "flex flex-wrap items-center justify-center gap-x-3 gap-y-2 py-2 text-center text-muted-foreground",
        className,
      )}
    >
      {busy && <Spinner />}
      <span>{children}</span>
    </output>
  );
}
