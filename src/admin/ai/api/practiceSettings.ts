import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const tier = { label: "", ...maybe({ upper_bound: 0 }) };
export type ConsumptionTier = typeof tier;

const settings = maybe({
  vad_end_silence_ms: 0,
  vad_end_silence_default_ms: 0,
  vad_end_silence_min_ms: 0,
  vad_end_silence_max_ms: 0,
  consumption_tiers: [tier],
  audio_impression_probe: "",
  audio_impression_probe_max_length: 0,
  interaction_observation_probe: "",
  interaction_observation_probe_max_length: 0,
});
export type VoicePracticeSettings = typeof settings & { turn_detection_enabled?: boolean };

const call = async (action: string, fields: object = {}) =>
  (await callService("manageVoicePracticeSettings", { ...fields, action }, { settings })).settings;

async function getPracticeSettings(): Promise<VoicePracticeSettings> {
  const stored = await call("get");
  // Taken for empty ones, they would be saved in place of those that there are.
  if (!stored) throw new Error("设置加载失败");
  return stored;
}

export const practiceSettingsQuery = () =>
  queryOptions({
    queryKey: ["voice-practice-settings"],
    staleTime: 0,
    // Its editors take their texts once, and not from what an earlier visit has left.
    gcTime: 0,
    queryFn: getPracticeSettings,
  });

/** Each yields all settings as they are then, also when the reply lacks them. */
const setting = <Input>(action: string, fields: (value: Input) => object) =>
  write(
    async (value: Input): Promise<VoicePracticeSettings> =>
      (await call(action, fields(value))) ?? getPracticeSettings(),
    () => [["voice-practice-settings"]],
  );

/** Null: back to the default. */
export const endSilenceWrite = setting("set_vad_end_silence", (value_ms: number | null) => ({
  value_ms,
}));
export const turnDetectionWrite = setting("set_turn_detection", (enabled: boolean) => ({
  enabled,
}));
export const consumptionTiersWrite = setting(
  "set_consumption_tiers",
  (tiers: readonly ConsumptionTier[]) => ({ tiers }),
);
const probe = (probe_text: string) => ({ probe_text });
export const impressionProbeWrite = setting("set_audio_impression_probe", probe);
export const observationProbeWrite = setting("set_interaction_observation_probe", probe);
