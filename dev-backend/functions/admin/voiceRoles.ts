/*
 * Manages the voice roles of a world's catalogue, from creation to prompts, stages and cost. A new
 * role starts disabled and empty; save_stage and save_prompt fill it, and save_profile can enable
 * it once the stages its mode requires are there. missingStages makes that decision and also feeds
 * the cost estimate, so both agree on when a role is complete. Handlers edit the catalogue's own
 * objects, which makes a change visible to the next call.
 */
import { flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { consumptionTier, voiceCatalogue, type VoiceRole } from "../voice/roles";
import { voicePrice } from "../voice/wallet";
import { registry } from "./aiProviders";
import { forAdministrators } from "./pointsAdmin";

/**
 * Hands back the role object held in the catalogue, not a copy, so callers change the role by
 * assigning to the result.
 */
function roleOf({ profileId }: Payload, world: World): VoiceRole {
  const role = voiceCatalogue(world).roles.find(({ id }) => id === profileId);
  if (!role) throw new Refusal(404, { error: "角色不存在" });
  return role;
}

/**
 * A mode that is not in the catalogue requires nothing, so a role with such a mode has no missing
 * stages.
 */
const requiredStages = (role: VoiceRole, world: World) =>
  voiceCatalogue(world).modes.find(({ mode_key }) => mode_key === role.mode_key)?.stages.required ??
  [];

/**
 * A stage counts as present as soon as its key is there; its provider, model and settings are not
 * examined.
 */
const missingStages = (role: VoiceRole, world: World) =>
  requiredStages(role, world).filter(
    (key) => !role.stages.some(({ stage_key }) => stage_key === key),
  );

/**
 * The estimate takes one of two shapes: speaking_training gets a tier and a split into parts,
 * other modes a flat price with its assumptions. While a required stage is missing, neither holds
 * a price, just priceMissing with a reason.
 */
function costOf(role: VoiceRole, world: World) {
  const isComposed = role.mode_key === "speaking_training";
  if (missingStages(role, world).length > 0) {
    return {
      priceMissing: true,
      ...(isComposed ? { missingStages: ["profile"] } : { missingReason: "stage_not_configured" }),
    };
  }
  // The three parts of the split use 0.2, 0.2 and 0.6, so they add up to this price: 10 points a
  // minute become 2, 2 and 6.
  const pointsPerMinute = voicePrice(world, role.mode_key);
  return isComposed
    ? {
        tier: consumptionTier(world, role.mode_key),
        pointsPerMinute,
        breakdown: {
          sttPoints: pointsPerMinute * 0.2,
          llmPoints: pointsPerMinute * 0.2,
          ttsPoints: pointsPerMinute * 0.6,
        },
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
        pointsPerMinute,
        assumptions: { inputOutputSplit: "50/50", textTokensModeled: false },
      };
}

function createRole({ modeKey, profileKey, displayName }: Payload, world: World) {
  const profile_key = text(profileKey);
  // A malformed key comes back as ok: false with a message instead of a thrown Refusal, in the
  // same way save_profile reports missing stages.
  if (!/^[a-z][a-z0-9_]*$/.test(profile_key)) {
    return { ok: false, error: "角色标识只能用小写字母、数字与下划线" };
  }
  // Only the mode, key and display name are taken from the payload. A description or persona key
  // sent along is not stored until save_profile is called with the new id.
  const role: VoiceRole = {
    id: world.newId("role"),
    mode_key: text(modeKey) as VoiceRole["mode_key"],
    profile_key,
    display_name: text(displayName),
    description: "",
    persona_key: "",
    membership_requirement: null,
    enabled: false,
    stages: [],
    prompts: [],
    budget: 1500,
  };
  voiceCatalogue(world).roles.push(role);
  return { ok: true, profile_id: role.id };
}

const actions: FunctionTable = {
  list_modes: (_payload, { world }) => ({ modes: voiceCatalogue(world).modes }),
  save_mode: ({ mode_id, enabled }, { world }) => {
    const found = voiceCatalogue(world).modes.find(({ id }) => id === mode_id);
    // An unknown mode is passed over and gets the same empty reply as a successful change.
    if (found) found.enabled = flag(enabled);
    return {};
  },
  list_profiles: (_payload, { world }) => ({
    profiles: voiceCatalogue(world).roles.map(({ stages: _s, prompts: _p, ...role }) => role),
  }),
  save_profile: (payload, { world }) => {
    // Without a profileId this call creates a role, so the client must send the id to edit an
    // existing one.
    if (!payload.profileId) return createRole(payload, world);
    const role = roleOf(payload, world);
    // Checked before any field is assigned, so a refused save leaves the role as it was. Saving a
    // role as disabled is allowed with stages missing.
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
    // The same role again, this time whole, because the helpers below need the stages that the
    // line above split off.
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
    // Switching off the earlier prompts first leaves exactly one enabled after the save, the one
    // added below.
    for (const prompt of prompts) prompt.enabled = false;
    // Prompts are kept and not removed here, so the count gives the next number: with two stored,
    // the new one is version 3.
    const version = prompts.length + 1;
    const { promptType: prompt_type, promptText: prompt_text } = payload;
    prompts.push({ prompt_type, prompt_text, version, enabled: true });
    return { version };
  },
  preview_prompt: ({ promptText }, { requireUser }) => {
    // The preview fills in the administrator's own email for user_name. Other placeholders, such
    // as {{weather}}, stay in the text as they are.
    const rendered = text(promptText).replaceAll("{{user_name}}", requireUser().email);
    // Reckons four characters to a token and rounds up, so 10 characters give 3.
    return { rendered, estimated_tokens: Math.ceil(rendered.length / 4) };
  },
  list_providers_for_stage: ({ stageKey }, { world }) => {
    const stage = text(stageKey);
    // The registry lists this ability as text_generation; other stage keys are used as capability
    // names unchanged.
    const wanted = stage === "conversation_llm" ? "text_generation" : stage;
    // Disabled providers are listed too, with their enabled flag, so the client has to tell them
    // apart.
    return {
      providers: registry(world)
        .filter(({ capabilities }) => capabilities.includes(wanted))
        .map(({ provider_key, adapter, display_name, enabled }) => ({
          id: `voice_${provider_key}`,
          adapter,
          provider_key,
          display_name,
          enabled,
        })),
    };
  },
  list_stage_voices: () => ({
    voices: [
      { id: "coral", label: "Coral", description: "温暖" },
      { id: "ash", label: "Ash" },
    ],
  }),
  save_stage: ({ stageKey, providerId, modelId, execution, config, ...payload }, { world }) => {
    const role = roleOf(payload, world);
    // Any entry with the same key is dropped before the new one is added, so a role has one entry
    // per stage and a saved stage moves to the end of the list.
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
