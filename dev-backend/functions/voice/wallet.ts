import { findWallet } from "../../points";
import { number } from "../../readers";
import type { UserRecord, VoiceSettingsRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import type { Context, Routes } from "../types";

const DAY_MS = 86_400_000;

export const DEFAULT_SILENCE_MS = 1200;

/** What a take, a turn or a minute of live talk costs at the usual billing factor. */
const PRICES = {
  pronunciation_practice: 2,
  speaking_training: 5,
  free_conversation: 10,
  realtime_translation: 10,
};
export type VoiceMode = keyof typeof PRICES;
const USUAL_FACTOR = 1.5;

export function voiceSettings(world: World): VoiceSettingsRecord {
  const [settings] = world.records("VoiceSettings").filter();
  if (!settings) throw new Error("There are no voice settings");
  return settings;
}

export const voicePrice = (world: World, mode: VoiceMode): number =>
  Math.round((PRICES[mode] * (voiceSettings(world).billing_factors[mode] ?? 0)) / USUAL_FACTOR);

/** Whether this learner is charged, or only told. */
function billingMode(world: World, { email }: UserRecord): string {
  const { billing_execution_mode, canary_email } = voiceSettings(world);
  return canary_email && canary_email !== email ? "shadow" : billing_execution_mode;
}

/**
 * Takes the price of a call, or refuses it. What it returns belongs into the reply: the balance that
 * is left.
 */
export function bookVoicePoints({ world, requireUser }: Context, price: number) {
  const user = requireUser();
  const wallet = findWallet(world, user.email);
  const points = number(wallet.points);
  const isCharged = billingMode(world, user) === "enforced";
  if (isCharged && points < price) {
    throw new Refusal(402, {
      error: "Not enough voice points",
      code: "INSUFFICIENT_VOICE_POINTS",
      error_code: "INSUFFICIENT_VOICE_POINTS",
      remaining_voice_points: String(points),
    });
  }
  const left = isCharged ? points - price : points;
  world.records("VoiceWallet").update(wallet.id, { points: left });
  return { remaining_voice_points: String(left) };
}

export const walletRoutes: Routes = (app) => {
  app.get("/api/local/voice/config", (c) => {
    const { requireUser, world } = c.var.context;
    const { vad_end_silence_ms, turn_detection_enabled } = voiceSettings(world);
    return c.json({
      ok: true,
      billing_execution_mode: billingMode(world, requireUser()),
      vad_end_silence_ms: vad_end_silence_ms ?? DEFAULT_SILENCE_MS,
      turn_detection_enabled,
    });
  });

  app.get("/api/local/voice/wallet", (c) => {
    const { requireUser, world, now } = c.var.context;
    const points = number(findWallet(world, requireUser().email).points);
    return c.json({
      ok: true,
      point_type_code: "voice_point",
      remaining_voice_points: String(points),
      next_expiry_at: points > 0 ? new Date(now().getTime() + 30 * DAY_MS).toISOString() : null,
    });
  });
};
