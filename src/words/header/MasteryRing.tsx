import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";
import { Tooltip } from "@/ui/Tooltip";
import type { UserWordProgress, WordStatus } from "../api/records";
import { masteryPercent } from "../api/userProgress";

interface MasteryRingProps {
  progress: UserWordProgress | null | undefined;
  status: WordStatus;
}

/** How far the reviews of a word have spread, on the way to the interval that counts as mastered. */
export function MasteryRing({ progress, status }: MasteryRingProps) {
  const days = progress?.interval_days ?? 0;
  const hint = `复习间隔 ${days} 天 / 60天掌握`;
  const isReviewing = status === "reviewing";
  return (
    <Tooltip content={hint}>
      <button
        type="button"
        aria-disabled
        aria-label={hint}
        // Nothing to press here, but a press must not reach what lies beneath.
        onClick={(event) => event.stopPropagation()}
        className="grid size-11 cursor-default place-items-center rounded-full md:size-10"
      >
        <ProgressRing
          value={masteryPercent(progress)}
          aria-label={hint}
          size={32}
          strokeWidth={3}
          className={cn(isReviewing && "text-[#f59e0b]")}
        >
          <span
            className={cn(
              "text-[0.625rem] font-bold",
              isReviewing ? "text-warning" : "text-primary",
            )}
          >
            {days >= 10 ? days : `${days}d`}
          </span>
        </ProgressRing>
      </button>
    </Tooltip>
  );
}
