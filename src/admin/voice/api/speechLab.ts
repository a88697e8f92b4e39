/*
 * Talks to one backend service about samples, the voices that can speak them, the takes made and
 * their ratings. A plan is estimated first, and the token from that estimate goes with the items
 * when the takes are generated. The example objects give the types and are passed along with calls
 * to describe the reply. Writes name the query keys that they make stale; a key without a sample
 * id covers those of all samples, as TanStack Query matches keys by their beginning.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";
import { createAttemptKeys } from "@/platform/attemptKey";

/**
 * Fields are spread after `action`, so a field of that name would replace it. Calls whose reply is
 * not used leave the example out.
 */
const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("speechLabService", { action, ...fields }, example);

/** One line that is spoken in different ways to compare them. */
export const SPEECH_LAB_SAMPLE_DEFAULTS = {
  scene_label: "",
  role_label: "",
  role_description: "",
  text: "",
  previous_text: "",
  next_text: "",
  delivery_intent: "neutral_statement",
  emotion: "neutral",
  director_note: "",
};
export type SampleFields = typeof SPEECH_LAB_SAMPLE_DEFAULTS;
/**
 * The form's defaults serve a second time here, as the example of a stored sample, so a field
 * added to them is read back as well.
 */
const sample = { id: "", ...maybe({ ...SPEECH_LAB_SAMPLE_DEFAULTS, generation_count: 0 }) };
export type SpeechLabSample = typeof sample;

const voice = { name: "", ...maybe({ gender: "" }) };
const azureVoice = { short_name: "", ...maybe({ gender: "", supported_styles: [""] }) };
/**
 * Voices come in three forms: plain names for OpenAI, objects with a `name` for Google and objects
 * with a `short_name` for Azure.
 */
const catalogue = maybe({
  openai: maybe({ voices: [""], default_model: "" }),
  google: maybe({ chirp3_hd: [voice], wavenet: [voice], error: "" }),
  azure: maybe({ voices: [azureVoice], error: "" }),
});
export type SpeechLabVoiceCatalog = typeof catalogue & {
  /** No provider is called: takes are silent. */
  stub_mode?: boolean;
};

const capability = { feature: "", support: "", ...maybe({ method: "", warning: "" }) };
export type SpeechLabCapability = typeof capability;

const preview = maybe({
  generation_version: "",
  character_count: 0,
  api_version: "",
  estimated_cost: maybe({ estimated_cost_microusd: 0, pricing_basis: "" }),
  model_status: maybe({ model_status: "" }),
  capabilities: [capability],
  warnings: [""],
  instructions: "",
  ssml: "",
  markup: "",
});
/**
 * Flags and parts without a fixed form are declared by hand, as the example does not describe
 * them. What is `unknown` has to be checked before use.
 */
export type SpeechLabCompiledPreview = typeof preview & {
  degraded?: boolean;
  /** False: the route does not use the delivery profile. */
  profile_consumed?: boolean;
  delivery_profile?: unknown;
  /** What the provider would get; the backend has masked its credentials. */
  request?: unknown;
  azure_voice_capability?: unknown;
};

const estimate = maybe({
  total_generations: 0,
  total_characters: 0,
  known_cost_microusd: 0,
  plan_token: "",
});
export type SpeechLabBatchPlan = typeof estimate & { has_unknown_cost?: boolean };

const take = {
  id: "",
  ...maybe({
    status: "",
    audio_url: "",
    take_number: 0,
    character_count: 0,
    provider_adapter: "",
    voice_family: "",
    model: "",
    voice: "",
    variant: "",
    latency_ms: 0,
    capability_json: [capability],
    error_code: "",
    error_message: "",
    rating_count: 0,
    rating_avg: 0,
    my_total_score: 0,
    my_naturalness: 0,
    my_contextual_tone: 0,
    my_role_fit: 0,
    my_clarity: 0,
    my_learner_repeatability: 0,
    my_artifact_free: 0,
    my_notes: "",
  }),
};
export type SpeechLabGeneration = typeof take & {
  /** Only then may its route be seen. */
  revealed?: boolean;
  rated_by_me?: boolean;
  my_preferred?: boolean;
};

/**
 * Declares no provider, model or voice, so that listening to an entry does not give its route
 * away.
 */
const blindEntry = { generation_id: "", ...maybe({ audio_url: "" }) };
export type SpeechLabBlindEntry = typeof blindEntry;

const revealedRoute = maybe({
  provider_adapter: "",
  model: "",
  voice: "",
  variant: "",
  take_number: 0,
});

const routeSummary = {
  provider_adapter: "",
  ...maybe({
    voice_family: "",
    voice: "",
    variant: "",
    takes: 0,
    ratings: 0,
    avg_total: 0,
    avg_naturalness: 0,
    avg_contextual_tone: 0,
    avg_role_fit: 0,
    avg_clarity: 0,
    avg_learner_repeatability: 0,
    avg_artifact_free: 0,
    preferred_count: 0,
  }),
};
export type SpeechLabRouteSummaryRow = typeof routeSummary;

export const samplesQuery = () =>
  queryOptions({
    queryKey: ["speechLabSamples"],
    // A reply without samples reads as an empty list.
    queryFn: async () => (await call("list_samples", {}, { samples: [sample] })).samples ?? [],
  });

/**
 * Must stay equal to the key of `samplesQuery`; deleting a take uses it too.
 */
const staleSamples = () => [["speechLabSamples"]];

/**
 * A record with an `id` and one without go to the same action.
 */
export const sampleWrite = write(
  (record: SampleFields & { id?: string }) => call("save_sample", record),
  staleSamples,
);
export const sampleCopy = write((id: string) => call("duplicate_sample", { id }), staleSamples);
export const sampleDeletion = write((id: string) => call("delete_sample", { id }), staleSamples);
export const sampleSeeding = write(
  () => call("seed_builtin_samples", {}, maybe({ seeded: 0 })),
  staleSamples,
);

/**
 * The catalogue counts as fresh for five minutes, so opening the page again within that time does
 * not ask for it anew.
 */
export const labVoicesQuery = () =>
  queryOptions({
    queryKey: ["speechLabVoices"],
    staleTime: 300_000,
    queryFn: async (): Promise<SpeechLabVoiceCatalog> => call("list_voices", {}, catalogue),
  });

/** One way to have a sample spoken. */
export interface SpeechLabPlanItem {
  sample_id: string;
  provider_adapter: string;
  model?: string;
  voice: string;
  voice_family?: string;
  input_mode: string;
  variant: string;
  style?: string;
  style_degree?: number | null;
  speed: number;
  takes: number;
  delivery_profile: Readonly<Record<string, number>>;
  /** The sample's text when the item was added. */
  _sample_text?: string;
}

/**
 * The item goes along whole, so a route can be previewed before it is part of any batch. No query
 * is named as stale.
 */
export const routePreview = write(
  async (item: SpeechLabPlanItem): Promise<SpeechLabCompiledPreview> =>
    call("preview_compile", { sample_id: item.sample_id, item }, preview),
);

/**
 * The reply may lack its `plan_token`, while `batchGeneration` needs one as a string, so callers
 * have to check for it in between.
 */
export const batchEstimate = write(
  async (items: readonly SpeechLabPlanItem[]): Promise<SpeechLabBatchPlan> =>
    call("plan_batch", { items }, estimate),
);

/**
 * Kept at module level, so the attempt keys outlive the components that start a batch.
 */
const generations = createAttemptKeys("");

/**
 * The plan token names the attempt, so a repeat with the same plan goes back to the same entry in
 * `generations` for its idempotency key. Samples become stale as well because they carry a
 * `generation_count`.
 */
export const batchGeneration = unhurriedWrite(
  ({ items, plan_token }: { items: readonly SpeechLabPlanItem[]; plan_token: string }) =>
    generations.attempt(plan_token, (idempotency_key) =>
      call(
        "generate_batch",
        { items, confirm: true, plan_token, idempotency_key },
        maybe({ generated: 0, failed: 0, skipped_duplicates: 0 }),
      ),
    ),
  () => [["speechLabGenerations"], ["speechLabSamples"]],
);

export const generationsQuery = (sample_id: string) =>
  queryOptions({
    queryKey: ["speechLabGenerations", sample_id],
    // The cast adds flags such as `revealed`, which the example leaves out. A missing count of
    // pending blind takes reads as 0.
    queryFn: async () => {
      const example = { generations: [take], ...maybe({ pending_blind: 0 }) };
      const { generations, pending_blind } = await call("list_generations", { sample_id }, example);
      return {
        generations: (generations ?? []) as SpeechLabGeneration[],
        pendingBlind: pending_blind ?? 0,
      };
    },
  });

export const routeSummaryQuery = (sample_id: string) =>
  queryOptions({
    queryKey: ["speechLabRouteSummary", sample_id],
    queryFn: async () =>
      (await call("route_summary", { sample_id }, { routes: [routeSummary] })).routes ?? [],
  });

/**
 * A write and not a query: it runs only when asked for, and its entries are not kept under a query
 * key.
 */
export const blindGroup = write(
  async (sample_id: string) =>
    (await call("blind_group", { sample_id }, { entries: [blindEntry] })).entries ?? [],
);

/**
 * A rating changes the takes and also the averages of their routes. The sample is not known here,
 * so the lists of all samples are covered.
 */
const staleTakes = () => [["speechLabGenerations"], ["speechLabRouteSummary"]];

export interface SpeechLabRating {
  generation_id: string;
  /** By criterion; null for what is no number. */
  scores: Readonly<Record<string, number | null>>;
  notes: string;
  preferred: boolean;
  /**
   * Null is a third state beside yes and no, and is sent as it is.
   */
  emotion_control_evident: boolean | null;
  over_acted: boolean | null;
  pace_appropriate: boolean | null;
}
/**
 * Scores are laid flat beside the other fields: `{ clarity: 4 }` is sent as `clarity: 4` next to
 * `generation_id`. They are spread last, so a criterion must not share its name with another field
 * of the rating.
 */
export const takeRating = write(
  ({ scores, ...rating }: SpeechLabRating) => call("rate_generation", { ...rating, ...scores }),
  staleTakes,
);
export const takeDeletion = write(
  (id: string) => call("delete_generation", { id }),
  // Samples say how many takes they have.
  () => [...staleTakes(), ...staleSamples()],
);

/**
 * Gives the route to the caller, or null when the reply holds none.
 */
export const takeReveal = write(
  async (generation_id: string) =>
    (await call("reveal_generation", { generation_id }, { generation: revealedRoute }))
      .generation ?? null,
);
