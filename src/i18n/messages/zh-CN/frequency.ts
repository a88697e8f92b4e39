/*
 * Mirrors the five word frequency bands named in ../en/frequency, from low to veryHigh.
 */
import type { frequency as en } from "../en/frequency";

export const frequency = {
  "frequency.high": "",
  "frequency.low": "",
  "frequency.medium": "",
  "frequency.mediumHigh": "",
  "frequency.veryHigh": "",
} satisfies Record<keyof typeof en, string>;
