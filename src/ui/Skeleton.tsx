import { cn } from "./cn";

/** The place of something still loading; give it the size of what will come. */
export function Skeleton({ className }: { className?: string }) {
  return (
    <div aria-hidden className={cn("h-4 animate-pulse rounded-md bg-foreground/8", className)} />
  );
}
