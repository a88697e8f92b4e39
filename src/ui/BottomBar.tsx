import type { ReactNode } from "react";
import { cn } from "./cn";

/**
 * The buttons of a task, at the end of a `Page` that fills the window. On phones they stay in reach of
 * the thumb and clear of all that lies at the window's foot; held sideways they would cover the task.
 */
export function BottomBar({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <div
      className={cn(
        "bottom-(--foot) z-10 -mx-4 mt-auto -mb-6 bg-linear-to-t from-background from-[calc(100%-1rem)] to-transparent px-4 pt-4 pb-3 max-md:[@media(min-height:30rem)]:sticky",
        "md:m-0 md:bg-none md:p-0",
        className,
      )}
    >
      {children}
    </div>
  );
}
