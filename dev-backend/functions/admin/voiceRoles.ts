import { type Fields, flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

interface Role {
  id: string;
  mode_key: string;
  profile_key: string;
  display_name: string;
  description: string;
  persona_key: string;
  enabled: boolean;
  stages: Fields[];
  prompts: Fields[];
  budget: number;
}

const mode = (mode_key: string, display_name: string, enabled: boolean, required: string[]) => ({
  id: `mode_${mode_key}`,
  mode_key,
  display_name,
  enabled,
  stages: { required },
});

const office = worldState(() => ({
  modes: [
    mode("speaking_training", "口语训练", true, ["stt", "conversation_llm", "tts"]),
    mode("free_conversation", "实时对话", true, ["realtime_audio"]),
    mode("realtime_translation", "实时翻译", false, ["realtime_translation"]),
  ],
  roles: [
    {
      id: "role_mia",
      mode_key: "speaking_training",
      profile_key: "mia_daily",
      display_name: "Mia",
      description: "轻松的日常陪练",
      persona_key: "mia",
      enabled: true,
      stages: ["stt", "conversation_llm", "tts"].map((stage_key) => ({
        stage_key,
        provider_id: "voice_openai",
        model_id:
          { stt: "gpt-4o-mini-transcribe", tts: "gpt-4o-mini-tts" }[stage_key] ?? "gpt-4.1-mini",
        execution: "provider",
        config_json: stage_key === "tts" ? { voice: "coral", pitch: 2 } : { max_tokens: 3000 },
      })),
      prompts: [{ prompt_type: "system", prompt_text: "You are Mia.", version: 1, enabled: true }],
      budget: 1500,
    },
  ] as Role[],
}));

function roleOf({ profileId }: Payload, world: World): Role {
  const role = office(world).roles.find(({ id }) => id === profileId);
  if (!role) throw new Refusal(404, { error: "角色不存在" });
  return role;
}

const requiredStages = (role: Role, world: World) =>
  office(world).modes.find(({ mode_key }) => mode_key === role.mode_key)?.stages.required ?? [];

const missingStages = (role: Role, world: World) =>
  requiredStages(role, world).filter(
    (key) => !role.stages.some(({ stage_key }) => stage_key === key),
  );

function costOf(role: Role, world: World) {
  const isComposed = role.mode_key === "speaking_training";
  if (missingStages(role, world).length > 0) {
    return {
      priceMissing: true,
      ...(isComposed ? { missingStages: ["profile"] } : { missingReason: "stage_not_configured" }),
    };
  }
  return isComposed
    ? {
        tier: "中",
        pointsPerMinute: 4.2,
        breakdown: { sttPoints: 0.2, llmPoints: 0.4, ttsPoints: 0.8 },
        priceRefs: {
          stt: {
            provider: "openai",
            model: "gpt-4o-mini-transcribe",
            price_amount_microusd: 3000,
            price_quantity: 1,
            billing_unit: "minute",
          },
        },
      }
    : {
        pointsPerMinute: 12,
        assumptions: { inputOutputSplit: "50/50", textTokensModeled: false },
      };
}

function createRole({ modeKey, profileKey, displayName }: Payload, world: World) {
  const profile_key = text(profileKey);
  if (!/^[a-z][a-z0-9_]*$/.test(profile_key)) {
    return { ok: false, error: "角色标识只能用小写字母、数字与下划线" };
  }
  const role: Role = {
    id: world.newId("role"),
    mode_key: text(modeKey),
    profile_key,
    display_name: text(displayName),
    description: "",
    persona_key: "",
    enabled: false,
    stages: [],
    prompts: [],
    budget: 1500,
  };
  office(world).roles.push(role);
  return { ok: true, profile_id: role.id };
}

const actions: FunctionTable = {
  list_modes: (_payload, { world }) => ({ modes: office(world).modes }),
  save_mode: ({ mode_id, enabled }, { world }) => {
    const found = office(world).modes.find(({ id }) => id === mode_id);
    if (found) found.enabled = flag(enabled);
    return {};
  },
  list_profiles: (_payload, { world }) => ({
    profiles: office(world).roles.map(({ stages: _s, prompts: _p, ...role }) => role),
  }),
  save_profile: (payload, { world }) => {
    if (!payload.profileId) return createRole(payload, world);
    const role = roleOf(payload, world);
    if (flag(payload.enabled) && missingStages(role, world).length > 0) {
      return { ok: false, error: "必需阶段未配齐，不能启用" };
    }
    role.display_name = text(payload.displayName);
    role.description = text(payload.description);
    role.persona_key = text(payload.personaKey);
    role.enabled = flag(payload.enabled);
    return {};
  },
  get_profile: (payload, { world }) => {
    const { stages, prompts, budget, ...profile } = roleOf(payload, world);
    const role = roleOf(payload, world);
    return {
      profile,
      stages,
      prompts,
      persona_settings: { previous_conversation_token_budget: budget },
      stage_schema: { required: requiredStages(role, world) },
      missing_required_stages: missingStages(role, world),
      cost_estimate: costOf(role, world),
    };
  },
  save_persona_settings: (payload, { world }) => {
    roleOf(payload, world).budget = number(payload.previousConversationTokenBudget);
    return {};
  },
  list_prompt_variables: () => ({
    variables: [
      { name: "user_name", label: "用户名", description: "学习者的称呼", implemented: true },
      { name: "weather", label: "天气", description: "学习者所在地的天气", implemented: false },
    ],
  }),
  save_prompt: (payload, { world }) => {
    const { prompts } = roleOf(payload, world);
    for (const prompt of prompts) prompt.enabled = false;
    const version = prompts.length + 1;
    const { promptType: prompt_type, promptText: prompt_text } = payload;
    prompts.push({ prompt_type, prompt_text, version, enabled: true });
    return { version };
  },
  preview_prompt: ({ promptText }, { requireUser }) => {
    const rendered = text(promptText).replaceAll("{{user_name}}", requireUser().email);
    return { rendered, estimated_tokens: Math.ceil(rendered.length / 4) };
  },
  list_providers_for_stage: () => ({
    providers: [
      {
        id: "voice_openai",
        adapter: "openai_realtime",
        provider_key: "openai",
        display_name: "OpenAI",
        enabled: true,
      },
      { id: "voice_old", adapter: "other", provider_key: "old", enabled: false },
    ],
  }),
  list_stage_voices: () => ({
    voices: [
      { id: "coral", label: "Coral", description: "温暖" },
      { id: "ash", label: "Ash" },
    ],
  }),
  save_stage: ({ stageKey, providerId, modelId, execution, config, ...payload }, { world }) => {
    const role = roleOf(payload, world);
    role.stages = [
      ...role.stages.filter(({ stage_key }) => stage_key !== stageKey),
      {
        stage_key: stageKey,
        provider_id: providerId,
        model_id: modelId,
        execution,
        config_json: config,
      },
    ];
    return {};
  },
};

export const voiceRolesFunctions: FunctionTable = {
  voiceRoleProfileService: forAdministrators(byAction(actions)),
};
