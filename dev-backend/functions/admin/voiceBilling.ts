/*
 * Serves the consoles for voice billing and voice practice, which share one VoiceSettings record
 * per world. Reads go through voiceSettings and writes through store; the practice actions are
 * built by sets, which stores a change and replies with the full settings. Billing policies are
 * not records of their own but are derived from the record's billing_factors. Usage statistics,
 * the reconcile result and the AI text logs are fixed sample data.
 */
import { type Fields, flag, number, text } from "../../readers";
import type { VoiceSettingsRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { DEFAULT_SILENCE_MS, voiceSettings } from "../voice/wallet";
import { assessor } from "./aiProviders";
import { forAdministrators } from "./pointsAdmin";

const PHRASE = "ENFORCE GLOBAL BILLING";

/** The settings as the console shows them. */
function practiceSettings(world: World) {
  // Billing factors are left out here and shown through policiesOf instead. vad_end_silence_ms can
  // be null after set_vad_end_silence, and the default and limits are sent next to it.
  const { billing_factors: _factors, next_score: _score, ...settings } = voiceSettings(world);
  return {
    ...settings,
    vad_end_silence_default_ms: DEFAULT_SILENCE_MS,
    vad_end_silence_min_ms: 600,
    vad_end_silence_max_ms: 4000,
    audio_impression_probe_max_length: 600,
    interaction_observation_probe_max_length: 600,
  };
}

/**
 * Takes just the fields to change and finds the record's id itself, so callers do not handle the
 * record directly.
 */
const store = (world: World, changes: Partial<VoiceSettingsRecord>) =>
  world.records("VoiceSettings").update(voiceSettings(world).id, changes);

/**
 * Gives one policy for each mode in billing_factors, so that map decides which modes exist in the
 * console.
 */
const policiesOf = (world: World) =>
  Object.entries(voiceSettings(world).billing_factors).map(([voice_mode, billing_factor]) => ({
    voice_mode,
    billing_factor,
    points_per_usd: 1000,
    in_effect: true,
  }));

/** Changes one setting and replies with all of them. */
const sets =
  (changes: (payload: Fields) => Partial<VoiceSettingsRecord>): FunctionTable[string] =>
  (payload, { world }) => {
    // Stored before the settings are read, so the reply already holds the new value. The get
    // action passes an empty change and so acts as a plain read.
    store(world, changes(payload));
    return { settings: practiceSettings(world) };
  };

export const voiceBillingFunctions: FunctionTable = {
  manageVoiceBilling: forAdministrators(
    byAction({
      // The execution mode, canary email and assessor come from the world; the other figures are
      // constants. The price reads as 2,500,000 micro-dollars per 3,600 audio seconds, which is
      // 2.50 USD an hour or about 694 micro-dollars a second.
      overview: (_payload, { world }) => ({
        overview: {
          billing_execution_mode: voiceSettings(world).billing_execution_mode,
          billing_mode_source: "registry",
          billing_enforced_canary_email: voiceSettings(world).canary_email,
          assess: assessor(world),
          price_version: {
            id: "price_pa_1",
            provider: "azure_pa",
            service_type: "pronunciation_assessment",
            region: "westus2",
            price_amount_microusd: 2_500_000,
            price_quantity: 3600,
            billing_unit: "audio_second",
          },
          provider_stats: { provider_call_count: 420, succeeded_count: 415, failed_count: 5 },
          user_theoretical_stats: { chargeable_operations: 410 },
          pending_reconcile: 2,
          pipeline_stats: [
            {
              service_type: "pronunciation_assessment",
              voice_mode: "pronunciation_practice",
              calls: 420,
              provider_cost_microusd: 1_234_000,
            },
          ],
          charged_stats: [],
        },
      }),
      list_policies: (_payload, { world }) => ({ policies: policiesOf(world) }),
      save_policy: ({ voice_mode, billing_factor }, { world }) => {
        const { billing_factors } = voiceSettings(world);
        const mode = text(voice_mode);
        // Only a mode already in the map can be changed, and Object.hasOwn keeps inherited names
        // such as "constructor" from passing as one. A factor of exactly 1 is allowed.
        if (!Object.hasOwn(billing_factors, mode) || number(billing_factor) < 1) {
          throw new Refusal(400, { error: "invalid_factor", message: "系数不能小于 1" });
        }
        // The whole map is written back, so the other modes are copied over first. Building a new
        // object also leaves the current map untouched until store runs.
        const factors = { ...billing_factors, [mode]: number(billing_factor) };
        store(world, { billing_factors: factors });
        // Read again after storing, so the reply shows the saved factor in the same form as
        // list_policies.
        return { policy: policiesOf(world).find((policy) => policy.voice_mode === mode) };
      },
      test_assess_connection: () => ({ result: { ok: true, source: "registry" } }),
      set_billing_mode: ({ mode, canary_email, confirm_global_phrase }, { world }) => {
        const isCanary = text(canary_email) !== "";
        // Enforcing billing for everyone needs the phrase typed exactly, capitals included. Naming
        // a canary account lifts that demand, but the account must then exist, as checked below.
        if (mode === "enforced" && !isCanary && confirm_global_phrase !== PHRASE) {
          throw new Refusal(400, { error: "请输入确认短语" });
        }
        // Applies in whichever mode is being set, and runs before store, so a blocked request
        // leaves both the mode and the earlier canary in place.
        if (isCanary && !world.records("User").find({ email: text(canary_email) })) {
          const reasons = ["canary_account_not_found", "voice_rule_not_ready:monthly:amount"];
          throw new Refusal(409, { error: "blocked", reasons });
        }
        // Without a canary, null is stored, which clears one set earlier. Switching from a canary
        // to global enforcement therefore takes a single call.
        const canary = isCanary ? text(canary_email) : null;
        store(world, { billing_execution_mode: text(mode), canary_email: canary });
        return { result: { mode, canary_email: canary } };
      },
      enforced_preflight: () => ({ result: { ok: false, reasons: ["reconcile_pending"] } }),
      // The numbers are fixed: a dry run reports 2 scanned and 0 resolved, a real run 2 and 2.
      // Neither changes the pending_reconcile figure in the overview.
      reconcile: ({ dry_run }) => ({
        result: { ran: true, scanned: 2, resolved: flag(dry_run) ? 0 : 2, skipped: 0, failed: 0 },
      }),
    }),
  ),
  manageVoicePracticeSettings: forAdministrators(
    byAction({
      get: sets(() => ({})),
      set_vad_end_silence: sets(({ value_ms }) => ({
        vad_end_silence_ms: value_ms === null ? null : number(value_ms),
      })),
      set_turn_detection: sets(({ enabled }) => ({ turn_detection_enabled: flag(enabled) })),
      set_consumption_tiers: sets(({ tiers }) => ({
        consumption_tiers: tiers as VoiceSettingsRecord["consumption_tiers"],
      })),
      set_audio_impression_probe: sets(({ probe_text }) => ({
        audio_impression_probe: text(probe_text),
      })),
      set_interaction_observation_probe: sets(({ probe_text }) => ({
        interaction_observation_probe: text(probe_text),
      })),
    }),
  ),
  listAITextLogs: forAdministrators(() => ({
    logs: [
      {
        id: "log_1",
        created_at: "2026-05-01T08:30:00.000Z",
        task_key: "wordsense_generation",
        target_word: "bridge",
        provider: "openai",
        model: "gpt-4.1-mini",
        status: "success",
        prompt_text: "Write the senses of bridge.",
        response_text: "[]",
      },
    ],
  })),
};
