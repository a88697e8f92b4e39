import type { ReactNode } from "react";
import { cn } from "@/ui/cn";

interface PictureCardProps {
  className?: string;
  children: ReactNode;
}

/**
 * A drawing of one of the product's screens, in the product's own look. The words beside it say what
 * it shows, so that a screen reader need not walk through an example.
 */
export function PictureCard({ className, children }: PictureCardProps) {
  return (
    <div
      aria-hidden
      lang="zh-CN"
      className={cn(
        "flex h-full w-full max-w-sm flex-col justify-center rounded-3xl border border-border bg-card p-5 text-left text-card-foreground shadow-lg select-none md:p-6",
        className,
      )}
    >
      {children}
    </div>
  );
}
