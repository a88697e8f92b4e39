/*
 * Fixed tables about provider kinds: display names, which adapters need a URL, the selectable
 * capabilities and the presets for adding a provider. They are keyed by the adapter and capability
 * strings that provider records carry, so a changed value here stops matching stored data, whereas
 * a label can change freely.
 */
import { GEMINI_LIVE_MODELS } from "../api/geminiLive";

const ADAPTER_LABELS = new Map([
  ["openai_chat", "OpenAI Chat"],
  ["deepseek", "DeepSeek"],
  ["gemini", "Gemini"],
  ["openai_compatible", "OpenAI 兼容"],
  ["base44_bridge", "Base44 内容桥"],
  ["google_tts", "Google TTS"],
  ["speechify", "Speechify"],
  ["openai_realtime", "OpenAI Realtime"],
  ["gemini_live", "Gemini Live"],
  ["azure_speech", "Azure Speech"],
]);
/**
 * An adapter without an entry shows its raw name, so a new kind from the backend still gets a
 * readable chip.
 */
export const adapterLabel = (adapter: string) => ADAPTER_LABELS.get(adapter) ?? adapter;

/** These have no address of their own that an empty field could stand for. */
export const URL_REQUIRED_ADAPTERS: readonly string[] = ["openai_compatible", "base44_bridge"];

/**
 * The choice offers these values only. A stored capability missing here gets no pill, yet stays in
 * the chosen list and is sent back on saving.
 */
export const PROVIDER_CAPABILITIES = [
  { value: "text_generation", label: "LLM 对话" },
  { value: "translation", label: "翻译" },
  { value: "tts", label: "语音合成" },
  { value: "stt", label: "语音转文字" },
  { value: "pronunciation_assessment", label: "发音评估" },
  { value: "prosody", label: "韵律" },
  { value: "realtime_audio", label: "实时音频" },
  { value: "realtime_translation", label: "实时口语翻译" },
];

/**
 * Order is ignored. Equal length plus one-way inclusion is enough as long as neither list repeats
 * an entry: ["tts", "stt"] equals ["stt", "tts"], but not ["tts"].
 */
export const sameCapabilitySet = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((capability) => b.includes(capability));

interface ProviderPreset {
  /** The adapter. */
  value: string;
  label: string;
  urlHint: string;
  keyHint: string;
  /**
   * Set only for the two realtime kinds below; code reading a preset must cope with its absence,
   * as with capabilities.
   */
  models?: { default_model: string; available_models: readonly string[] };
  capabilities?: readonly string[];
}

const REALTIME = ["realtime_audio", "realtime_translation"];

/** The kinds of provider that can be added. */
export const PROVIDER_PRESETS: readonly ProviderPreset[] = [
  {
    value: "openai_realtime",
    label: "OpenAI Realtime",
    urlHint: "https://api.openai.com/v1",
    keyHint: "API Key",
    models: {
      default_model: "gpt-realtime-2.1-mini",
      available_models: ["gpt-realtime-2.1-mini", "gpt-realtime-2.1", "gpt-realtime-translate"],
    },
    capabilities: REALTIME,
  },
  {
    value: "gemini_live",
    label: "Gemini Live",
    urlHint: "https://generativelanguage.googleapis.com",
    keyHint: "API Key",
    models: {
      default_model: "gemini-3.1-flash-live-preview",
      available_models: GEMINI_LIVE_MODELS,
    },
    capabilities: REALTIME,
  },
  {
    value: "openai_compatible",
    label: "OpenAI 兼容",
    urlHint: "https://llm.example.com/v1",
    keyHint: "API Key",
  },
  {
    value: "base44_bridge",
    label: "Base44 内容桥",
    urlHint: "https://base44.app/api/apps/<appId>/functions/quillmereContentBridge",
    keyHint: "桥共享密钥",
  },
  {
    value: "google_tts",
    label: "Google TTS",
    urlHint: "https://texttospeech.googleapis.com/v1（留空使用此默认值）",
    keyHint: "API Key",
  },
  {
    value: "speechify",
    label: "Speechify",
    urlHint: "https://api.sws.speechify.com/v1（留空使用此默认值）",
    keyHint: "API Key",
  },
];
