import { GEMINI_LIVE_TRANSLATE_MODEL, isGeminiLiveAudioModel } from "@/admin/ai/api/geminiLive";
import type { PriceVersion } from "@/admin/ai/api/modelCapabilities";
import type { StageProviderOption } from "../api/voiceRoles";

/** The steps of a voice mode, and as what service their models are priced. */
const STAGES = new Map([
  ["stt", { label: "语音转文字 (STT)", service: "speech_to_text" }],
  ["conversation_llm", { label: "对话模型 (LLM)", service: "llm_tokens" }],
  ["tts", { label: "语音合成 (TTS)", service: "text_to_speech" }],
  ["realtime_audio", { label: "实时对话 (A2A)", service: "realtime_tokens" }],
  ["realtime_translation", { label: "实时翻译", service: "realtime_tokens" }],
]);

export const stageLabel = (key: string) => STAGES.get(key)?.label ?? key;

/** The providers of realtime audio are priced under names of their own. */
const REALTIME_ADAPTERS = new Map([
  ["openai_realtime", { priced: "openai", translator: "gpt-realtime-translate" }],
  ["gemini_live", { priced: "gemini", translator: GEMINI_LIVE_TRANSLATE_MODEL }],
]);

/** Translation has no choice of a model: each provider has one for it. */
export const translationModelOf = (provider: StageProviderOption | undefined) =>
  REALTIME_ADAPTERS.get(provider?.adapter ?? "")?.translator ?? "";

/** The models of a provider that have a price in force: without one a stage cannot be billed. */
export function pricedModels(
  stageKey: string,
  provider: StageProviderOption | undefined,
  prices: readonly PriceVersion[],
): string[] {
  const service = STAGES.get(stageKey)?.service;
  const adapter = provider?.adapter ?? "";
  const priced =
    service === "realtime_tokens" ? REALTIME_ADAPTERS.get(adapter)?.priced : provider?.provider_key;
  if (!priced) return [];
  const models = prices
    .filter(
      (price) =>
        price.is_active === true && price.service_type === service && price.provider === priced,
    )
    .map(({ model }) => model ?? "")
    .filter(Boolean)
    .filter(
      (model) =>
        adapter !== "gemini_live" || stageKey !== "realtime_audio" || isGeminiLiveAudioModel(model),
    );
  return [...new Set(models)].toSorted();
}

/** Everything as it is typed; an empty text leaves the setting to the provider. */
export interface StageForm {
  providerId: string;
  model: string;
  voice: string;
  speed: string;
  maxTokens: string;
  reasoningEffort: string;
  temperature: string;
  sourceLanguage: string;
  targetLanguage: string;
}

export const hasVoice = (stageKey: string) => stageKey === "tts" || stageKey === "realtime_audio";

/** The stored settings with what the form says. Those that it does not know survive. */
export function buildStageConfig(
  stageKey: string,
  stored: Record<string, unknown>,
  form: StageForm,
): Record<string, unknown> {
  const number = (text: string) => (text.trim() ? Number(text) : undefined);
  const text = (typed: string) => typed.trim() || undefined;
  const settings = {
    ...(hasVoice(stageKey) && { voice: text(form.voice) }),
    ...(stageKey === "tts" && { speed: number(form.speed) }),
    ...(stageKey === "conversation_llm" && {
      max_tokens: number(form.maxTokens),
      reasoning_effort: text(form.reasoningEffort),
      temperature: number(form.temperature),
    }),
    ...(stageKey === "realtime_translation" && {
      voice: undefined,
      source_language: text(form.sourceLanguage),
      target_language: text(form.targetLanguage),
    }),
  };
  return Object.fromEntries(
    Object.entries({ ...stored, ...settings }).filter(([, value]) => value !== undefined),
  );
}
