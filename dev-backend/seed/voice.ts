import type { StoredRecord, VoiceSettingsRecord } from "../records";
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

/** A test may set it: `backend.records("VoiceSettings", {}, { next_score: 96 })`. */
export const seedVoiceSettings = (): VoiceSettingsRecord[] => [
  {
    id: "voice_settings",
    ...seedDates,
    billing_execution_mode: "enforced",
    canary_email: null,
    billing_factors: {
      pronunciation_practice: 1.5,
      speaking_training: 1.5,
      free_conversation: 1.5,
      realtime_translation: 1.5,
    },
    consumption_tiers: [
      { label: "低", upper_bound: 5 },
      { label: "中", upper_bound: 10 },
      { label: "高", upper_bound: null },
    ],
    vad_end_silence_ms: null,
    turn_detection_enabled: false,
    audio_impression_probe: "",
    interaction_observation_probe: "",
    next_score: null,
  },
];
