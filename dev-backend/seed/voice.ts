import type { StoredRecord } from "../records";
import { seedDates } from "./words";

/** What a test may set: `backend.records("VoiceWallet", { user_email }, { points: 0 })`. */
export const seedVoiceWallets = (): StoredRecord[] =>
  Object.entries({ free: 120, paid: 600, premium: 3000, admin: 3000, demo: 60, empty: 20 }).map(
    ([account, points]) => ({
      id: `voice_wallet_${account}`,
      ...seedDates,
      user_email: `${account}@example.com`,
      points,
    }),
  );

/** One record for everyone: `backend.records("VoiceSettings", {}, { next_score: 96 })`. */
export const seedVoiceSettings = (): StoredRecord[] => [
  {
    id: "voice_settings",
    ...seedDates,
    /** "enforced" charges points, "shadow" only tells the balance. */
    billing_execution_mode: "enforced",
    vad_end_silence_ms: 1200,
    turn_detection_enabled: false,
    /** What the next takes score; null: it follows from the text, and rises with practice. */
    next_score: null,
  },
];
