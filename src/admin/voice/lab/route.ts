/*
 * Turns the route form, whose fields are all held as text, into the plan item that is sent, and
 * supplies labels and voice choices for the same routes. Text is converted in
 * buildSpeechLabPlanItem and not earlier, so a half-typed number can stay in the form. Which
 * optional fields are sent depends on the provider. The voice lists come from the catalogue, and a
 * catalogue that has not arrived gives empty lists instead of an error.
 */
import { readNumber } from "@/admin/kit/readNumber";
import type { SpeechLabPlanItem, SpeechLabVoiceCatalog } from "../api/speechLab";

/**
 * Kept as text like the rest of the form. The keys are sent on unchanged as the field names of
 * delivery_profile.
 */
const DELIVERY_DEFAULTS = {
  intensity: "0.8",
  pace: "1",
  pitch_semitones: "0",
  pause_before_ms: "0",
  pause_after_ms: "0",
};
export type DeliveryProfile = typeof DELIVERY_DEFAULTS;

/** The route form, as it is typed. */
export const SPEECH_LAB_ROUTE_DEFAULTS = {
  provider_adapter: "google_tts",
  voice_family: "chirp3_hd",
  model: "",
  voice: "",
  input_mode: "text",
  variant: "controlled",
  style: "",
  style_degree: "",
  speed: "1",
  takes: "1",
  profile: DELIVERY_DEFAULTS,
};
export type SpeechLabRouteParams = typeof SPEECH_LAB_ROUTE_DEFAULTS;

const SPEECH_LAB_VARIANT_LABELS = new Map([
  ["baseline", "Baseline"],
  ["controlled", "Controlled"],
]);
/**
 * An unknown variant is shown as it came, and a missing one as empty text.
 */
export const variantLabel = (variant: string | null | undefined) =>
  SPEECH_LAB_VARIANT_LABELS.get(variant ?? "") ?? variant ?? "";

/** The provider with the family of its voices, where it has families. */
export const providerLabel = (provider: string | null | undefined, family?: string | null) =>
  `${provider ?? ""}${family ? `（${family}）` : ""}`;

/** A number, or null for a text that is none; an empty text is 0. */
export const typedNumber = (text: string): number | null => (text.trim() ? readNumber(text) : 0);

/** What a typed control of the delivery stands for: nothing is 0, and a pace of 0 the usual one. */
export const deliveryNumber = (field: keyof DeliveryProfile, text: string): number =>
  typedNumber(text) || (field === "pace" ? 1 : 0);

/**
 * Optional fields are spread in conditionally, since spreading false, undefined or an empty string
 * adds no key at all. style_degree is tested as text, so a typed "0" is still sent as 0. Speed
 * treats 0 and unreadable text as 1. Takes are held between 1 and 5: "-2" gives 1 and "9" gives 5.
 */
export function buildSpeechLabPlanItem(
  sample_id: string,
  route: SpeechLabRouteParams,
  catalogue: SpeechLabVoiceCatalog | undefined,
): SpeechLabPlanItem {
  const { provider_adapter, voice_family, voice, input_mode, variant, style } = route;
  // Object.entries types its keys as plain strings; the cast restores the field names that
  // deliveryNumber needs to single out pace.
  const controls = Object.entries(route.profile) as [keyof DeliveryProfile, string][];
  // A typed model wins over the catalogue's default. For any provider but direct_openai this is
  // false, which leaves the model out below.
  const model =
    provider_adapter === "direct_openai" && (route.model || catalogue?.openai?.default_model);
  return {
    sample_id,
    provider_adapter,
    ...(model && { model }),
    voice,
    ...(provider_adapter === "google_tts" && { voice_family }),
    input_mode,
    variant,
    ...(style && { style }),
    ...(route.style_degree && { style_degree: typedNumber(route.style_degree) }),
    speed: typedNumber(route.speed) || 1,
    takes: Math.min(5, Math.max(1, typedNumber(route.takes) || 1)),
    delivery_profile: Object.fromEntries(
      controls.map(([field, text]) => [field, deliveryNumber(field, text)]),
    ),
  };
}

const GENDERS = new Map([
  ["FEMALE", "女"],
  ["MALE", "男"],
]);
/**
 * Puts the known facts in brackets after the name and leaves the brackets out if there are none.
 * Case does not matter for the gender, and one outside GENDERS is shown as it came. "Ava" with
 * "Female" and no more facts gives "Ava（女）".
 */
const withGender = (name: string, gender: string | null | undefined, more = "") => {
  const facts = [GENDERS.get((gender ?? "").toUpperCase()) ?? gender, more].filter(Boolean);
  return facts.length > 0 ? `${name}（${facts.join("，")}）` : name;
};

/** The voices of the chosen provider. */
export function voiceOptions(
  catalogue: SpeechLabVoiceCatalog | undefined,
  provider: string,
  family: string,
) {
  if (provider === "direct_openai") {
    return (catalogue?.openai?.voices ?? []).map((name) => ({ value: name, label: name }));
  }
  if (provider === "azure_tts") {
    return (catalogue?.azure?.voices ?? []).map((voice) => ({
      value: voice.short_name,
      label: withGender(
        voice.short_name,
        voice.gender,
        "supports_style" in voice && voice.supports_style === true ? "支持 Style" : "",
      ),
    }));
  }
  // Reached for every provider other than the two above. Any family but wavenet reads the
  // chirp3_hd list.
  const voices = catalogue?.google?.[family === "wavenet" ? "wavenet" : "chirp3_hd"] ?? [];
  return voices.map(({ name, gender }) => ({ value: name, label: withGender(name, gender) }));
}

/** The styles of an Azure voice; missing for a voice that the catalogue does not know. */
export function azureStyles(catalogue: SpeechLabVoiceCatalog | undefined, voice: string) {
  const known = catalogue?.azure?.voices?.find(({ short_name }) => short_name === voice);
  // Undefined means an unknown voice, while an empty array means a known voice without styles.
  // Callers can tell the two apart, so don't merge them.
  return known && (known.supported_styles ?? []);
}

/**
 * Six decimals show a single millionth: 1234567 gives "1.234567 USD". A missing amount reads as
 * zero.
 */
export const labDollars = (microUsd: number | null | undefined) =>
  `${((microUsd ?? 0) / 1_000_000).toFixed(6)} USD`;
