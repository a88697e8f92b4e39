import { type ReactNode, useEffect, useRef } from "react";
import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";

interface RoundResultProps {
  title: string;
  /** How much of the round went well, from 0 to 100. */
  percent: number;
  percentLabel: string;
  /** Stands in the middle of the ring. */
  score: ReactNode;
  caption: string;
  /** Four of them fit side by side on a phone. `look` is the colour. */
  counts: readonly { label: string; count: number; look: string }[];
  children?: ReactNode;
}

/** How a round of reviews or questions went. */
export function RoundResult(props: RoundResultProps) {
  const { title, percent, percentLabel, score, caption, counts, children } = props;
  const heading = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    // The button that led here is gone, and what it stood below may have been long.
    window.scrollTo(0, 0);
    heading.current?.focus({ preventScroll: true });
  }, []);

  return (
    <section className="flex flex-col items-center gap-5 rounded-3xl border border-border bg-card px-4 py-7 shadow-md md:px-8">
      <h1
        ref={heading}
        tabIndex={-1}
        className="text-center font-title text-2xl font-semibold outline-none"
      >
        {title}
      </h1>
      <ProgressRing
        value={percent}
        size={132}
        strokeWidth={10}
        className="text-success"
        aria-label={percentLabel}
      >
        <span className="text-3xl font-semibold text-foreground tabular-nums">{score}</span>
      </ProgressRing>
      <p className="text-center text-sm text-balance text-muted-foreground">{caption}</p>
      <dl className="grid w-full grid-cols-4 gap-2">
        {counts.map(({ label, count, look }) => (
          <div
            key={label}
            className={cn(
              "flex flex-col-reverse items-center justify-end rounded-xl px-1 py-2.5",
              look,
            )}
          >
            <dt className="text-center text-xs font-medium">{label}</dt>
            <dd className="text-xl font-semibold tabular-nums">{count}</dd>
          </div>
        ))}
      </dl>
      {children}
    </section>
  );
}
