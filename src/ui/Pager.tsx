import { ChevronLeft, ChevronRight } from "lucide-react";
import type { MouseEvent, ReactNode } from "react";
import { Button } from "./Button";
import { cn } from "./cn";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "./doublePress";

interface PagerProps {
  previousLabel: string;
  nextLabel: string;
  /** Such as "2 / 14". */
  indicator?: ReactNode;
  canPrevious: boolean;
  canNext: boolean;
  onPrevious: () => void;
  onNext: () => void;
  className?: string;
}

const turning = (canTurn: boolean, turn: () => void) => ({
  // A disabled button would lose the focus, and whoever pages by keyboard his place.
  "aria-disabled": !canTurn,
  onClick(event: MouseEvent<HTMLButtonElement>) {
    if (!canTurn) return;
    // The next rows come under the finger: an impatient second press would open one of them.
    ignoreDoublePress(event, IMPATIENT_PRESS_MS, event.currentTarget);
    turn();
  },
});

export function Pager({
  previousLabel,
  nextLabel,
  indicator,
  canPrevious,
  canNext,
  onPrevious,
  onNext,
  className,
}: PagerProps) {
  return (
    <div
      className={cn(
        "flex items-center justify-between gap-3 sm:justify-center sm:gap-5",
        className,
      )}
    >
      <Button variant="outline" {...turning(canPrevious, onPrevious)}>
        <ChevronLeft aria-hidden />
        {previousLabel}
      </Button>
      <span aria-live="polite" className="text-sm text-muted-foreground tabular-nums">
        {indicator}
      </span>
      <Button variant="outline" {...turning(canNext, onNext)}>
        {nextLabel}
        <ChevronRight aria-hidden />
      </Button>
    </div>
  );
}
