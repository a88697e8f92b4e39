import type { ReactNode } from "react";
import { cn } from "@/ui/cn";

/** What the coach says, over the whole width. Line breaks stay. */
export function SystemChatBubble({
  className,
  children,
}: {
  className?: string;
  children: ReactNode;
}) {
  return (
    <div
      className={cn(
        "animate-pop-in rounded-2xl rounded-tl-md bg-muted px-4 py-3 wrap-anywhere whitespace-pre-line",
        className,
      )}
    >
      {children}
    </div>
  );
}
