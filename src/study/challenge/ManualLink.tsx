import { scrollToNew } from "@/study/quiz/scrollToNew";
import { cn } from "@/ui/cn";

/** A link to copy by hand; one press selects all of it. */
export function ManualLink({ url, className }: { url: string; className?: string }) {
  if (!url) return null;
  return (
    <p
      ref={scrollToNew}
      className={cn(
        "scroll-mb-24 rounded-xl bg-muted px-3.5 py-3 text-sm break-all select-all",
        className,
      )}
    >
      {url}
    </p>
  );
}
