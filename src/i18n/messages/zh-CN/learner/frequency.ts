/*
 * Names the five word frequency bands in Simplified Chinese, from low to very high.
 */
import type { frequency as en } from "../../en/learner/frequency";

export const frequency = {
  "frequency.high": "高频",
  "frequency.low": "低频",
  "frequency.medium": "中频",
  "frequency.mediumHigh": "中高频",
  "frequency.veryHigh": "极高频",
} satisfies Record<keyof typeof en, string>;
