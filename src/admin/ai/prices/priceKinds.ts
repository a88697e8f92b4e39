/**
 * Holds the fixed knowledge about prices: which service types there are, the shapes and units each
 * may have, the token prices that can be set, and their labels. The form, the provider picker and
 * the price rows look things up here instead of testing service types on their own. Lookups by
 * name also answer for values that are not listed, so that old stored prices can still be shown.
 */
export type PricingShape = "token_components" | "flat_rate";

interface ServiceType {
  value: string;
  label: string;
  /** The first is the usual one. */
  shapes: readonly PricingShape[];
  /**
   * What a flat rate can be counted in; empty where the service type has no flat rate. A single
   * entry is chosen without asking by shapeChange.
   */
  units: readonly string[];
  /**
   * Left out means that a model is required.
   */
  isModelOptional?: boolean;
}

/**
 * The order within shapes matters. The first is set when the service type is picked, and
 * isFlatRate goes by it for a version without a unit: such a realtime version counts as priced by
 * tokens.
 */
export const PRICE_SERVICE_TYPE_OPTIONS: readonly ServiceType[] = [
  { value: "llm_tokens", label: "LLM 对话（按 token）", shapes: ["token_components"], units: [] },
  {
    value: "realtime_tokens",
    label: "Realtime（按 token）",
    shapes: ["token_components", "flat_rate"],
    units: ["audio_minute"],
  },
  {
    value: "speech_to_text",
    label: "STT 语音转文字",
    shapes: ["flat_rate"],
    units: ["audio_second"],
  },
  {
    value: "text_to_speech",
    label: "TTS 文字转语音",
    shapes: ["flat_rate"],
    units: ["character", "audio_second"],
  },
  {
    value: "pronunciation_assessment",
    label: "发音评测",
    shapes: ["flat_rate"],
    units: ["audio_second"],
    isModelOptional: true,
  },
  {
    value: "web_search",
    label: "联网搜索（按次）",
    shapes: ["flat_rate"],
    units: ["request"],
    isModelOptional: true,
  },
];

/** An old service type has no other shape than tokens. */
export const serviceTypeOf = (value: string): ServiceType =>
  PRICE_SERVICE_TYPE_OPTIONS.find((type) => type.value === value) ?? {
    value,
    label: value,
    shapes: ["token_components"],
    units: [],
  };

/** Realtime audio is priced by vendor, and not by provider of the registry. */
export const REALTIME_PRICE_VENDORS = ["openai", "gemini"];

/**
 * The Record type makes a new shape fail to compile until it has a label.
 */
export const PRICING_SHAPE_LABELS: Record<PricingShape, string> = {
  token_components: "按 token 分量计费",
  flat_rate: "按固定费率计费（金额 / 数量）",
};

const FLAT_UNIT_LABELS = new Map([
  ["character", "按字符（character）"],
  ["audio_second", "按音频秒（audio_second）"],
  ["audio_minute", "按音频分钟（audio_minute）"],
  ["request", "按次请求（request）"],
]);
/**
 * A unit that is not in the map is shown as it is stored.
 */
export const unitLabel = (unit: string) => FLAT_UNIT_LABELS.get(unit) ?? unit;

/**
 * The literal types kept by "as const" are the source of TokenPriceField, so a field added here
 * joins the form's type as well. A null under realtime leaves the field out for realtime_tokens.
 */
const TOKEN_FIELDS = [
  { field: "input_price_microusd_per_million", label: "输入", realtime: "文字输入" },
  { field: "cached_input_price_microusd_per_million", label: "缓存输入", realtime: "缓存文字输入" },
  { field: "image_input_price_microusd_per_million", label: "图片输入", realtime: "图片输入" },
  { field: "audio_input_price_microusd_per_million", label: "音频输入", realtime: "音频输入" },
  {
    field: "cached_audio_input_price_microusd_per_million",
    label: "缓存音频输入",
    realtime: "缓存音频输入",
  },
  { field: "output_price_microusd_per_million", label: "输出", realtime: "文字输出" },
  // Realtime models do not reason.
  { field: "reasoning_output_price_microusd_per_million", label: "推理输出", realtime: null },
  { field: "audio_output_price_microusd_per_million", label: "音频输出", realtime: "音频输出" },
] as const;
export type TokenPriceField = (typeof TOKEN_FIELDS)[number]["field"];

/** What a million tokens cost, by their kind. */
export const tokenPriceFields = (
  serviceType: string,
): readonly { field: TokenPriceField; label: string }[] =>
  serviceType === "realtime_tokens"
    ? TOKEN_FIELDS.flatMap(({ field, realtime }) => (realtime ? { field, label: realtime } : []))
    : TOKEN_FIELDS;

/** The label of a field whose service type is not known. */
export const tokenFieldLabel = (name: string) => {
  // The realtime wording wins because it is the more exact: the plain input field reads "文字输入" and
  // not "输入". The reasoning field has none and falls back to "推理输出", and an unknown name is
  // returned unchanged.
  const found = TOKEN_FIELDS.find(({ field }) => field === name);
  return found ? (found.realtime ?? found.label) : name;
};
