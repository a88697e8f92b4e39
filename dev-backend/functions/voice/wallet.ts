import { number, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { UserRecord } from "../../records";
import type { World } from "../../world";
import type { Context, FunctionTable, Routes } from "../types";

const DAY_MS = 86_400_000;

export function voiceSettings(world: World) {
  const settings = world.records("VoiceSettings").find({});
  return {
    billing_execution_mode: text(settings?.billing_execution_mode),
    vad_end_silence_ms: number(settings?.vad_end_silence_ms),
    turn_detection_enabled: settings?.turn_detection_enabled === true,
    next_score: settings?.next_score ?? null,
  };
}

const findWallet = (world: World, { email }: UserRecord) => {
  const wallets = world.records("VoiceWallet");
  return wallets.find({ user_email: email }) ?? wallets.create({ user_email: email, points: 20 });
};

/**
 * Takes the price of a call, or refuses it. What it returns belongs into the reply: the balance that
 * is left.
 */
export function bookVoicePoints({ world, requireUser }: Context, price: number) {
  const wallet = findWallet(world, requireUser());
  const points = number(wallet.points);
  const isCharged = voiceSettings(world).billing_execution_mode === "enforced";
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

export const walletFunctions: FunctionTable = {};

export const walletRoutes: Routes = (app) => {
  app.get("/api/local/voice/config", (c) => {
    const { requireUser, world } = c.var.context;
    requireUser();
    const { next_score: _, ...config } = voiceSettings(world);
    return c.json({ ok: true, ...config });
  });

  app.get("/api/local/voice/wallet", (c) => {
    const { requireUser, world, now } = c.var.context;
    const points = number(findWallet(world, requireUser()).points);
    return c.json({
      ok: true,
      point_type_code: "voice_point",
      remaining_voice_points: String(points),
      next_expiry_at: points > 0 ? new Date(now().getTime() + 30 * DAY_MS).toISOString() : null,
    });
  });
};
