import type { RealtimeMode } from "../api/realtime";

/** The texts that both kinds of live talk have, each in its own words. */
export const REALTIME_TEXTS = {
  free_conversation: "voice.realtime",
  realtime_translation: "voice.translation",
} as const satisfies Record<RealtimeMode, string>;

export type RealtimeTexts = (typeof REALTIME_TEXTS)[RealtimeMode];
