/** A short name for a text, so that its sound is found again. Stored files depend on it. */
export function hashText(text: string): string {
  let hash = 5381;
  for (let index = 0; index < text.length; index += 1) {
    hash = ((hash << 5) + hash) ^ text.charCodeAt(index);
  }
  return (hash >>> 0).toString(36);
}

export interface TextAudioMetadata {
  /** Without it nothing is synthesised: the backend keeps every text with a word. */
  wordId?: string | null;
  audioVersion?: string | null;
}

const joined = (...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(":");

/** A cache key names a stored file, a request key a synthesis and the address it gave. */
export const getWordAudioCacheKey = (wordId: string, version: string | null): string =>
  joined("audio:word", wordId, version);

export const getTextAudioRequestKey = (
  text: string,
  type: string,
  cacheKey: string | undefined,
  { wordId }: TextAudioMetadata,
): string => cacheKey || joined(type, wordId, hashText(text));

export const getTextAudioCacheKey = (
  text: string,
  type: string,
  { wordId, audioVersion }: TextAudioMetadata,
): string => joined("audio", type, wordId, hashText(text), audioVersion || "v1");
