import type { Fields } from "../../readers";
import { type World, worldState } from "../../world";
import { voicePrice, voiceSettings, type VoiceMode } from "./wallet";

export interface VoiceRole {
  id: string;
  mode_key: VoiceMode;
  profile_key: string;
  display_name: string;
  description: string;
  /** Roles of one persona are one card for learners, and share what they remember. */
  persona_key: string;
  membership_requirement: string | null;
  enabled: boolean;
  stages: Fields[];
  prompts: Fields[];
  /** How much of earlier talks a prompt may hold, in tokens. */
  budget: number;
}

const mode = (mode_key: VoiceMode, display_name: string, ...required: string[]) => ({
  id: `mode_${mode_key}`,
  mode_key,
  display_name,
  enabled: true,
  stages: { required },
});

const MODELS: Record<string, string> = {
  stt: "gpt-4o-mini-transcribe",
  conversation_llm: "gpt-4.1-mini",
  tts: "gpt-4o-mini-tts",
  realtime_audio: "gpt-realtime-mini",
  realtime_translation: "gpt-realtime-translate",
};
const SETTINGS: Record<string, Fields> = {
  conversation_llm: { max_tokens: 3000 },
  tts: { voice: "coral", pitch: 2 },
  realtime_audio: { voice: "coral" },
  realtime_translation: { source_language: "zh-Hans", target_language: "en" },
};

const MODES = [
  mode("speaking_training", "口语训练", "stt", "conversation_llm", "tts"),
  mode("free_conversation", "自由对话", "realtime_audio"),
  mode("realtime_translation", "实时翻译", "realtime_translation"),
];

const role = (id: string, mode_key: VoiceMode, given: Partial<VoiceRole>): VoiceRole => ({
  id: `role_${id}`,
  mode_key,
  profile_key: id,
  display_name: "",
  description: "",
  persona_key: "",
  membership_requirement: null,
  enabled: true,
  stages: (MODES.find((entry) => entry.mode_key === mode_key)?.stages.required ?? []).map(
    (stage_key) => ({
      stage_key,
      provider_id: stage_key.startsWith("realtime") ? "voice_openai_realtime" : "voice_openai",
      model_id: MODELS[stage_key],
      execution: "provider",
      config_json: SETTINGS[stage_key] ?? {},
    }),
  ),
  prompts: [
    {
      prompt_type: "system",
      prompt_text: `You are ${given.display_name}.`,
      version: 1,
      enabled: true,
    },
  ],
  budget: 1500,
  ...given,
});

const mia = {
  persona_key: "mia",
  display_name: "Mia",
  description: "咖啡馆老板，喜欢听你讲今天的事。",
};

/** Those who talk with learners, and how. Administrators change both in place. */
export const voiceCatalogue = worldState(() => ({
  modes: structuredClone(MODES),
  roles: [
    role("mia_tutor", "speaking_training", mia),
    role("oliver", "speaking_training", {
      display_name: "Oliver",
      description: "耐心的导师，会纠正你的每一句话。",
    }),
    role("mia_talk", "free_conversation", mia),
    role("mia_translation", "realtime_translation", mia),
    role("grace", "free_conversation", {
      persona_key: "grace",
      display_name: "Grace",
      description: "模拟面试官，问题不好答。",
      membership_requirement: "paid_member",
    }),
  ],
}));

/** The word for what a minute of a mode costs. */
export function consumptionTier(world: World, mode_key: VoiceMode): string {
  const price = voicePrice(world, mode_key);
  const { consumption_tiers } = voiceSettings(world);
  return consumption_tiers.find(({ upper_bound }) => price <= (upper_bound ?? price))?.label ?? "";
}

/** The roles that learners can choose. */
export const openRoles = (world: World): VoiceRole[] =>
  voiceCatalogue(world).roles.filter(
    ({ enabled, mode_key }) =>
      enabled &&
      voiceCatalogue(world).modes.some((own) => own.mode_key === mode_key && own.enabled),
  );

/** A role as learners see it. */
export const publicRole = (world: World, shown: VoiceRole, index: number) => {
  const { stages, prompts: _prompts, budget: _budget, enabled: _enabled, ...fields } = shown;
  const languages = stages.find(({ stage_key }) => stage_key === "realtime_translation");
  const { source_language, target_language } = (languages?.config_json ?? {}) as Fields;
  return {
    ...fields,
    mode_display_name: voiceCatalogue(world).modes.find(
      ({ mode_key }) => mode_key === shown.mode_key,
    )?.display_name,
    avatar_url: "",
    sort_order: index + 1,
    consumption_tier: consumptionTier(world, shown.mode_key),
    translation_source_language: source_language,
    translation_target_language: target_language,
  };
};
