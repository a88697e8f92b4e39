import { ChevronLeft, ChevronRight } from "lucide-react";
import type { ReactNode } from "react";
import { Button } from "./Button";
import { cn } from "./cn";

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
      <Button variant="outline" disabled={!canPrevious} onClick={onPrevious}>
        <ChevronLeft aria-hidden />
        {previousLabel}
      </Button>
      <span aria-live="polite" className="text-sm text-muted-foreground tabular-nums">
        {indicator}
      </span>
      <Button variant="outline" disabled={!canNext} onClick={onNext}>
        {nextLabel}
        <ChevronRight aria-hidden />
      </Button>
    </div>
  );
}
