/*
 * Reads and changes voice modes and role profiles, with their stages, prompts and settings,
 * through one backend service. The lists lead to a single profile, whose parts are then saved one
 * by one. A save to a profile makes that profile, the list and the learners' own choice of roles
 * stale, so the three do not drift apart. The example objects give the types and describe the
 * replies, while flags such as `enabled` are added to the types by hand.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { practiceRolesQuery } from "@/voice/practice/api/roles";

/**
 * With an example, the type of the reply follows from it. `roleProfileQuery` leaves it out and
 * reads the reply itself.
 */
const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("voiceRoleProfileService", { action, ...fields }, example);

const mode = {
  id: "",
  mode_key: "",
  ...maybe({ display_name: "", stages: maybe({ required: [""] }) }),
};
export type VoiceRoleMode = typeof mode & {
  /** Learners see the mode's roles only when it is on. */
  enabled?: boolean;
};

const summary = { id: "", mode_key: "", ...maybe({ display_name: "", profile_key: "" }) };
export type VoiceRoleProfileSummary = typeof summary & { enabled?: boolean };

const stage = { stage_key: "", ...maybe({ provider_id: "", model_id: "", execution: "" }) };
export type VoiceRoleStage = typeof stage & {
  /** Fields that this client does not know go back as they came. */
  config_json?: Record<string, unknown> | null;
};

const prompt = { prompt_type: "", ...maybe({ prompt_text: "", version: 0 }) };
export type VoiceRolePrompt = typeof prompt & {
  /** True for the one version in force. */
  enabled?: boolean;
};

const tuple = { provider: "", service_type: "", ...maybe({ model: "" }) };
export type PriceLookupTuple = typeof tuple;

const priceRef = {
  provider: "",
  ...maybe({
    model: "",
    effective_from: "",
    output_price_microusd_per_million: 0,
    price_amount_microusd: 0,
    price_quantity: 0,
    billing_unit: "",
    audio_input_price_microusd_per_million: 0,
    audio_output_price_microusd_per_million: 0,
  }),
};
export type PriceReference = typeof priceRef;

const assumptions = maybe({
  inputOutputSplit: "",
  audioTokensPerSecond: maybe({ input: 0, output: 0, source: "" }),
  audioInputTokens: 0,
  audioOutputTokens: 0,
});
export type RealtimeCostAssumptionSet = typeof assumptions & { textTokensModeled?: boolean };

/**
 * Has room for both forms of price: a single `priceRef`, or `priceRefs` split into stt, llm and
 * tts. Either can be missing, so check before use.
 */
const estimate = maybe({
  missingStages: [""],
  missingReason: "",
  tier: "",
  pointsPerMinute: 0,
  breakdown: maybe({ sttPoints: 0, llmPoints: 0, ttsPoints: 0 }),
  priceRefs: maybe({ stt: priceRef, llm: priceRef, tts: priceRef }),
  priceRef,
  assumptions,
});
export type VoiceCostEstimate = typeof estimate & {
  priceMissing?: boolean;
  /** One search for a realtime mode, else one for each stage. */
  searchedFor?: PriceLookupTuple | Record<string, PriceLookupTuple | null> | null;
  assumptions?: RealtimeCostAssumptionSet | null;
};

const roleProfile = maybe({
  profile: maybe({
    display_name: "",
    description: "",
    persona_key: "",
    profile_key: "",
    mode_key: "",
  }),
  stages: [stage],
  prompts: [prompt],
  persona_settings: maybe({
    previous_conversation_token_budget: 0,
    previous_conversation_token_budget_max: 0,
  }),
  stage_schema: maybe({ required: [""] }),
  missing_required_stages: [""],
  cost_estimate: estimate,
});
/**
 * The three fields are taken out and declared anew because their full types carry more than the
 * example does, such as `enabled` and `config_json`.
 */
export type VoiceRoleProfile = Omit<typeof roleProfile, "profile" | "cost_estimate" | "stages"> & {
  profile?: ((typeof roleProfile)["profile"] & { enabled?: boolean }) | null;
  stages?: VoiceRoleStage[] | null;
  cost_estimate?: VoiceCostEstimate | null;
};

export const voiceModesQuery = () =>
  queryOptions({
    queryKey: ["voice-modes"],
    queryFn: async (): Promise<VoiceRoleMode[]> =>
      (await call("list_modes", {}, { modes: [mode] })).modes ?? [],
  });

/**
 * A mode that is switched on or off changes which roles learners can choose. Their key is taken
 * from the query itself, so it cannot get out of step.
 */
export const voiceModeWrite = write(
  (fields: { mode_id: string; enabled: boolean }) => call("save_mode", fields),
  () => [["voice-modes"], practiceRolesQuery().queryKey],
);

export const roleProfilesQuery = () =>
  queryOptions({
    queryKey: ["voice-role-profiles"],
    queryFn: async (): Promise<VoiceRoleProfileSummary[]> =>
      (await call("list_profiles", {}, { profiles: [summary] })).profiles ?? [],
  });

interface NewRole {
  modeKey: string;
  profileKey: string;
  displayName: string;
}
/**
 * Uses the same action as `roleWrite`, but sends no profile id. The result is an empty string when
 * the reply names no id, so check it before opening the new role.
 */
export const roleCreation = write(
  async (fields: NewRole) =>
    (await call("save_profile", fields, maybe({ profile_id: "" }))).profile_id ?? "",
  () => [["voice-role-profiles"]],
);

/**
 * Needs a real id: nothing here holds the query back for an empty one.
 */
export const roleProfileQuery = (profileId: string) =>
  queryOptions({
    queryKey: ["voice-role-profile", profileId],
    // A reply that yields nothing becomes an empty profile and no error, so every part has to be
    // treated as optional.
    queryFn: async () =>
      (readLike(await call("get_profile", { profileId }), roleProfile) ?? {}) as VoiceRoleProfile,
  });

/** Learners choose among these roles, too. */
const staleProfile = ({ profileId }: { profileId: string }) => [
  ["voice-role-profile", profileId],
  ["voice-role-profiles"],
  practiceRolesQuery().queryKey,
];

interface RoleFields {
  profileId: string;
  displayName: string;
  description: string;
  enabled: boolean;
  personaKey: string;
}
/**
 * Sends all the fields together, so a caller that changes one has to pass the others as they
 * stand.
 */
export const roleWrite = write((fields: RoleFields) => call("save_profile", fields), staleProfile);

/**
 * Saved by an action of its own, although `get_profile` brings these settings together with the
 * rest.
 */
export const personaSettingsWrite = write(
  (fields: { profileId: string; previousConversationTokenBudget: number }) =>
    call("save_persona_settings", fields),
  staleProfile,
);

const variable = { name: "", ...maybe({ label: "", description: "" }) };
export type PromptVariable = typeof variable & {
  /** False: its name is only reserved. */
  implemented?: boolean;
};

/**
 * The list counts as fresh for ten minutes.
 */
export const promptVariablesQuery = () =>
  queryOptions({
    queryKey: ["voice-prompt-variables"],
    staleTime: 600_000,
    queryFn: async (): Promise<PromptVariable[]> =>
      (await call("list_prompt_variables", {}, { variables: [variable] })).variables ?? [],
  });

export const promptWrite = write(
  (fields: { profileId: string; promptType: string; promptText: string }) =>
    call("save_prompt", fields, maybe({ version: 0 })),
  staleProfile,
);

/**
 * The text itself is sent, so it can be previewed before it is saved, and no query becomes stale.
 */
export const promptPreview = write((fields: { promptText: string; profileId: string }) =>
  call("preview_prompt", fields, maybe({ rendered: "", estimated_tokens: 0 })),
);

const stageProvider = { id: "", ...maybe({ adapter: "", provider_key: "", display_name: "" }) };
export type StageProviderOption = typeof stageProvider & { enabled?: boolean };

/** Only providers that can do what the stage needs. */
export const stageProvidersQuery = (stageKey: string) =>
  queryOptions({
    queryKey: ["voice-stage-providers", stageKey],
    queryFn: async (): Promise<StageProviderOption[]> => {
      // The example describes no `enabled`; the return type adds it, so it can be undefined.
      const example = { providers: [stageProvider] };
      return (await call("list_providers_for_stage", { stageKey }, example)).providers ?? [];
    },
  });

const voice = { id: "", ...maybe({ label: "", description: "" }) };

/**
 * Waits until a provider is chosen. The model is part of the key, so each pair of provider and
 * model has its own list, fresh for five minutes.
 */
export const stageVoicesQuery = (providerId: string, model: string) =>
  queryOptions({
    queryKey: ["voice-stage-voices", providerId, model],
    enabled: providerId !== "",
    staleTime: 300_000,
    // An empty model is sent as null, though the key keeps the empty string. A reply can carry a
    // `list_error` beside its voices, so a query that succeeded may still have a problem to show.
    queryFn: () =>
      call(
        "list_stage_voices",
        { providerId, model: model || null },
        { voices: [voice], ...maybe({ list_error: "" }) },
      ),
  });

interface StageSave {
  profileId: string;
  stageKey: string;
  providerId: string | null;
  modelId: string | null;
  /**
   * Sent whole, so start from the stored `config_json` and change only what was edited; otherwise
   * fields unknown here are missing from what is sent.
   */
  config: Record<string, unknown>;
}
/**
 * `execution` is set last and is the same for each stage saved from here, whatever the stage held
 * before.
 */
export const stageWrite = write(
  (fields: StageSave) => call("save_stage", { ...fields, execution: "provider" }),
  staleProfile,
);
