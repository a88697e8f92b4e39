/**
 * Names the Gemini Live models, with the translate model kept apart from the audio ones.
 */
export const GEMINI_LIVE_AUDIO_MODELS: readonly string[] = [
  "gemini-2.5-flash-native-audio-preview-12-2025",
  "gemini-3.1-flash-live-preview",
];
export const GEMINI_LIVE_TRANSLATE_MODEL = "gemini-3.5-live-translate-preview";
export const GEMINI_LIVE_MODELS: readonly string[] = [
  ...GEMINI_LIVE_AUDIO_MODELS,
  GEMINI_LIVE_TRANSLATE_MODEL,
];

/**
 * Spaces around the name are ignored, but case counts.
 */
export const isGeminiLiveAudioModel = (model: string | null | undefined): boolean =>
  GEMINI_LIVE_AUDIO_MODELS.includes((model ?? "").trim());
