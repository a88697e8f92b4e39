import { useEffect, useLayoutEffect, useRef } from "react";
import { useMediaQuery } from "@/platform/useMediaQuery";
import { animateOrb } from "./animateOrb";
import "./voiceOrb.css";

interface VoiceOrbProps {
  /** Who is heard. */
  state?: "idle" | "ai" | "user";
  /** Read for every picture, so that a new level needs no render. */
  level?: () => number;
  className?: string;
}

/** Decoration: a cloud of colour that moves as somebody speaks. */
export function VoiceOrb({ state = "idle", level = () => 0, className = "" }: VoiceOrbProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const isStill = useMediaQuery("(prefers-reduced-motion: reduce)");
  const readLevel = useRef(level);
  useLayoutEffect(() => {
    readLevel.current = state === "idle" ? () => 0 : level;
  });

  useEffect(
    () =>
      isStill || !canvas.current
        ? undefined
        : animateOrb(canvas.current, () => readLevel.current()),
    [isStill],
  );

  return (
    <div aria-hidden className={`orb-wrap orb-state-${state} ${className}`}>
      <canvas ref={canvas} className={isStill ? "orb-canvas orb-canvas-still" : "orb-canvas"} />
    </div>
  );
}
