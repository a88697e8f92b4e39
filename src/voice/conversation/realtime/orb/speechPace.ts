import { clampToUnit } from "./numbers";

const FLOOR = 0.025;
const PEAK_FACTOR = 1.3;
const REARM_FACTOR = 0.85;
const REFRACTORY_MS = 110;
const WINDOW_MS = 2200;
const ENVELOPE_MS = 600;
const SLOWEST = 1.8;
const FASTEST = 6.2;

/** Follows a level softly, faster upwards than downwards or the other way round. */
export function createLevelSmoother(attackMs: number, decayMs: number) {
  let value = 0;
  return (level: number, elapsedMs: number): number => {
    const target = clampToUnit(level);
    const timeConstant = target >= value ? attackMs : decayMs;
    value += (target - value) * (1 - Math.exp(-Math.max(0, elapsedMs) / timeConstant));
    return value;
  };
}

/** Counts syllables by their loud beginnings. `push` returns how many there are a second. */
export function createSyllableRateEstimator() {
  let envelope = 0;
  let isArmed = true;
  let lastTime: number | null = null;
  let onsets: number[] = [];

  return {
    push(level: number, timeMs: number): number {
      const loudness = clampToUnit(level);
      const elapsedMs = Math.max(0, timeMs - (lastTime ?? timeMs));
      lastTime = timeMs;
      const threshold = REARM_FACTOR * Math.max(FLOOR, envelope * PEAK_FACTOR);
      if (loudness < threshold) isArmed = true;
      else if (isArmed && timeMs - (onsets.at(-1) ?? -Infinity) >= REFRACTORY_MS) {
        onsets.push(timeMs);
        isArmed = false;
      }
      envelope += (loudness - envelope) * (1 - Math.exp(-elapsedMs / ENVELOPE_MS));
      onsets = onsets.filter((onset) => timeMs - onset <= WINDOW_MS);
      return onsets.length / (WINDOW_MS / 1000);
    },
  };
}

/** From 0 for slow speech to 1 for fast. */
export const paceFromSyllableRate = (perSecond: number): number =>
  clampToUnit((perSecond - SLOWEST) / (FASTEST - SLOWEST));
