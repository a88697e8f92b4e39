/*
 * Loads the confetti library on first use and throws a volley at once, then one per interval,
 * until the remaining sound is just long enough for the last flowers to fade. Volleys are denser
 * at the beginning. The caller's `isOver` covers the time of loading, and the returned function
 * everything after it.
 */
import type { Options, Shape } from "canvas-confetti";
import type { CelebrationTier } from "./milestones";

/** How long a flower stays on the screen, in ticks of a sixtieth of a second. */
const CELEBRATION_TICKS = { 95: 150, 100: 240 } as const;
const CELEBRATION_BURST_INTERVAL_MS = 260;
const CELEBRATION_INTENSE_MS = 3000;

type Burst = Pick<Options, "particleCount" | "spread" | "startVelocity" | "origin" | "angle">;

const sides = (particleCount: number): Burst[] => [
  { particleCount, spread: 80, startVelocity: 45, angle: 60, origin: { x: 0, y: 0.85 } },
  { particleCount, spread: 80, startVelocity: 45, angle: 120, origin: { x: 1, y: 0.85 } },
];

const rain = (particleCount: number, places: readonly number[]): Burst[] =>
  places.map((x) => ({ particleCount, spread: 85, startVelocity: 26, origin: { x, y: -0.05 } }));

/**
 * A perfect score starts with 74 flowers a volley, five places of 10 and two sides of 12, and
 * drops to 24.
 */
function volley(tier: CelebrationTier, isIntense: boolean): Burst[] {
  if (tier === 95) return sides(isIntense ? 12 : 8);
  return isIntense
    ? [...rain(10, [0.1, 0.3, 0.5, 0.7, 0.9]), ...sides(12)]
    : [...rain(6, [0.25, 0.75]), ...sides(6)];
}

let flowers: Shape[] | undefined;

/** Throws flowers until the last of them fade as the sound ends. Yields what ends it at once. */
export async function throwFlowers(
  tier: CelebrationTier,
  soundMs: number,
  isOver: () => boolean,
): Promise<() => void> {
  const { default: confetti } = await import("canvas-confetti");
  // The celebration may have ended during the import, before the caller had anything to stop.
  if (isOver()) return () => undefined;
  flowers ??= ["🌸", "🌺", "🌼", "🌷"].map((text) => confetti.shapeFromText({ text, scalar: 2 }));
  const look: Options = {
    shapes: flowers,
    scalar: 1.6,
    gravity: 0.7,
    ticks: CELEBRATION_TICKS[tier],
    disableForReducedMotion: true,
    zIndex: 70,
  };
  const start = Date.now();
  const fadeMs = Math.round((CELEBRATION_TICKS[tier] / 60) * 1000);
  const throwVolley = () => {
    const isIntense = Date.now() - start < CELEBRATION_INTENSE_MS;
    for (const burst of volley(tier, isIntense)) void confetti({ ...look, ...burst });
  };
  throwVolley();
  const timer = setInterval(() => {
    // Tier 100 fades for 4000 ms, so a sound of 10,000 throws for 6000; one of 3200 gets the first
    // volley alone.
    if (Date.now() - start > Math.max(0, soundMs - fadeMs)) clearInterval(timer);
    else throwVolley();
  }, CELEBRATION_BURST_INTERVAL_MS);
  return () => {
    clearInterval(timer);
    // Clearing the timer only prevents new volleys; this removes the flowers still in the air.
    confetti.reset();
  };
}
