import { useEffect, useLayoutEffect, useRef } from "react";
import { cn } from "@/ui/cn";

const LEVEL_METER_BARS = 32;
const SAMPLE_EVERY_MS = 70;
const BARS = Array.from({ length: LEVEL_METER_BARS }, (_, index) => ({
  index,
  opacity: 0.35 + (index / LEVEL_METER_BARS) * 0.65,
}));

/** Quiet speech shows, too: the ear does not hear in proportion either. */
function barHeight(level: number): string {
  const percent = Math.sqrt((Number.isFinite(level) ? level : 0) * 4) * 100;
  return `${Math.max(3, Math.min(100, percent))}%`;
}

interface LevelMeterProps {
  /** Read at every sample, so that a new level needs no render. */
  level?: () => number;
  active?: boolean;
  /** The class of the bars' colour. */
  tone?: string;
  className?: string;
}

/** The loudness of the last two seconds, the newest at the right. */
export function LevelMeter({
  level = () => 0,
  active = true,
  tone = "bg-primary",
  className,
}: LevelMeterProps) {
  const meter = useRef<HTMLDivElement>(null);
  const readLevel = useRef(level);
  useLayoutEffect(() => {
    readLevel.current = level;
  });

  useEffect(() => {
    const bars = [...(meter.current?.children ?? [])] as HTMLElement[];
    if (!active) return;
    const heights = bars.map(() => barHeight(0));
    const draw = () => bars.forEach((bar, index) => (bar.style.height = heights[index] ?? ""));
    const timer = setInterval(() => {
      heights.shift();
      heights.push(barHeight(readLevel.current()));
      draw();
    }, SAMPLE_EVERY_MS);
    return () => {
      clearInterval(timer);
      heights.fill(barHeight(0));
      draw();
    };
  }, [active]);

  return (
    <div
      ref={meter}
      aria-hidden
      className={cn("flex h-10 w-full max-w-56 items-center justify-between", className)}
    >
      {BARS.map(({ index, opacity }) => (
        <span
          key={index}
          className={cn("min-h-[3px] w-[1.2%] min-w-[3px] rounded-full", tone)}
          style={{ opacity, height: "3%" }}
        />
      ))}
    </div>
  );
}
