/*
 * Names five word frequency bands in Traditional Chinese, from low to very high.
 */
import type { frequency as en } from "../../en/learner/frequency";

export const frequency = {
  "frequency.high": "高頻",
  "frequency.low": "低頻",
  "frequency.medium": "中頻",
  "frequency.mediumHigh": "中高頻",
  "frequency.veryHigh": "極高頻",
} satisfies Record<keyof typeof en, string>;
