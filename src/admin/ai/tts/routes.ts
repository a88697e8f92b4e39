/**
 * Holds the providers and the rules for chains and new profiles, as plain functions without state
 * that return new values and leave their input alone.
 */
export const TTS_PROVIDERS = [
  { value: "azure_tts", label: "Azure TTS（复用发音评估密钥）" },
  { value: "google_tts", label: "Google TTS" },
  { value: "direct_api", label: "自有 API（OpenAI）" },
  { value: "base44", label: "Base44" },
  { value: "speechify", label: "Speechify（篇章朗读，带时间戳）" },
];
/**
 * An id that is not in the list is shown as it is.
 */
export const providerLabel = (id: string) =>
  TTS_PROVIDERS.find(({ value }) => value === id)?.label ?? id;

export const DEFAULT_TTS_PROVIDER_CHAIN = ["azure_tts", "google_tts", "direct_api"];
export const MAX_TTS_PROVIDER_CHAIN = 4;

/** A provider put at a place of a chain. Without one the chain ends before the place. */
export function setChainSlot(
  chain: readonly string[],
  slot: number,
  provider: string,
): readonly string[] {
  if (!provider) return chain.slice(0, slot);
  // Removed before the insertion, so a provider moves instead of appearing twice. The slot counts
  // in the shortened chain: in a, b, c, putting a at 1 gives b, a, c.
  const others = chain.filter((other) => other !== provider);
  return [...others.slice(0, slot), provider, ...others.slice(slot)].slice(
    0,
    MAX_TTS_PROVIDER_CHAIN,
  );
}

/**
 * One letter and 1 to 60 further characters make 2 to 61 in all.
 */
const PROFILE_KEY = /^[a-z][a-z0-9_]{1,60}$/;

interface NewProfile {
  profile_key: string;
  voices: Readonly<Record<string, string>>;
}

/** What keeps a new profile from being created. An empty key is no mistake yet. */
export function newProfileProblem(
  { profile_key, voices }: NewProfile,
  taken: readonly string[],
  voiceProviders: readonly string[],
): { text: string; isMistake: boolean } | null {
  const key = profile_key.trim();
  if (!PROFILE_KEY.test(key)) {
    // For an empty key the text is empty too.
    const text = key && "标识需为小写字母开头，仅含小写字母、数字、下划线，2-61 字符。";
    return { text, isMistake: true };
  }
  if (taken.includes(key)) {
    return { text: "该标识已存在——直接在上面编辑那一档即可。", isMistake: true };
  }
  // A voice of nothing but spaces counts as missing.
  if (voiceProviders.some((provider) => !voices[provider]?.trim())) {
    const text = "三家供应商的音色都要填：缺任何一个，该档案在合成时会直接 400。";
    return { text, isMistake: false };
  }
  return null;
}
