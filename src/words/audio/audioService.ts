import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { resolvePlayableAudioUrl } from "@/platform/resolvePlayableAudioUrl";
import { showWordAudioError } from "./audioErrors";
import { hasCachedAudio } from "./audioFileCache";
import {
  getTextAudioCacheKey,
  getTextAudioRequestKey,
  getWordAudioCacheKey,
  hashText,
  type TextAudioMetadata,
} from "./audioKeys";
import { getAudioVersion, type PlayableWord } from "./audioVersions";
import type { PlayCallbacks } from "./playAudioUrl";
import {
  type AudioPlayResult,
  cacheAudioInBackground,
  type PlayOptions,
  playSound,
  rememberedAudioUrls,
  type Sound,
} from "./playSound";

function wordSound(word: PlayableWord): Sound | null {
  const wordId = word.id;
  if (!wordId) return null;
  const requestKey = `word:${wordId}`;
  const url = resolvePlayableAudioUrl(word.audio_cache?.word);
  if (url) rememberedAudioUrls.set(requestKey, { url, audioVersion: getAudioVersion(word) });
  const withVersion = (version: string | null) => {
    const audioVersion = version ?? getAudioVersion(word);
    return { audioVersion, cacheKey: getWordAudioCacheKey(wordId, audioVersion) };
  };
  return {
    kind: "Word",
    type: "word",
    wordId,
    text: word.word ?? "",
    requestKey,
    // A card that is older than its sound finds the file by the version that came with the sound.
    ...withVersion(rememberedAudioUrls.get(requestKey)?.audioVersion ?? null),
    withVersion,
    reportFailure: showWordAudioError,
  };
}

/** Plays a word's pronunciation. Never fails: a failure becomes a toast and null. */
export async function playWordAudio(
  word: PlayableWord,
  options: PlayOptions = {},
): Promise<AudioPlayResult | null> {
  const sound = wordSound(word);
  recordRequestDiagnostic({
    type: "audioService.playWordAudio",
    source: "audioService",
    wordId: sound?.wordId ?? null,
    cacheKey: sound?.cacheKey ?? null,
  });
  try {
    return sound && (await playSound(sound, options));
  } catch (error) {
    showWordAudioError(error);
    return null;
  }
}

/**
 * Brings the sounds of the words that come next onto the device, so that they start at once. Has
 * nothing synthesised, since the learner may never get there.
 */
export async function prefetchWordAudio(words: readonly PlayableWord[]): Promise<void> {
  for (const word of words) {
    const sound = wordSound(word);
    const known = sound && rememberedAudioUrls.get(sound.requestKey);
    if (known && !(await hasCachedAudio(sound.cacheKey)))
      cacheAudioInBackground(sound, known.url, null);
  }
}

export interface TextAudioRequest extends PlayCallbacks {
  text: string;
  /** "example", "script", ... */
  type?: string;
  cacheKey?: string;
  metadata?: TextAudioMetadata;
  forceRegenerate?: boolean;
}

/** Plays a sentence or a script. Fails with the backend's error; the caller words it. */
export function playTextAudio({
  text,
  type = "text",
  cacheKey,
  metadata = {},
  ...options
}: TextAudioRequest): Promise<AudioPlayResult | null> {
  const file = {
    audioVersion: metadata.audioVersion || "v1",
    cacheKey: getTextAudioCacheKey(text, type, metadata),
  };
  const sound: Sound = {
    kind: "Text",
    type,
    wordId: metadata.wordId ?? null,
    text,
    textHash: hashText(text),
    requestKey: getTextAudioRequestKey(text, type, cacheKey, metadata),
    ...file,
    withVersion: () => file,
  };
  recordRequestDiagnostic({
    type: "audioService.playTextAudio",
    source: "audioService",
    wordId: sound.wordId,
    cacheKey: sound.cacheKey,
  });
  return playSound(sound, options);
}
