import { expect, test } from "vitest";
import { getTextAudioCacheKey, getTextAudioRequestKey, getWordAudioCacheKey } from "./audioKeys";
import { getAudioVersion } from "./audioVersions";
import { getSha256AudioCacheKey } from "./resolveCachedAudioUrl";

const hash = "0a".repeat(32);

// Files that devices have kept are found by these names.
test.each([
  [getWordAudioCacheKey("42", "v3"), "audio:word:42:v3"],
  [getWordAudioCacheKey("42", null), "audio:word:42"],
  [getTextAudioCacheKey("abc", "script", { wordId: "42" }), "audio:script:42:375fut:v1"],
  [getTextAudioCacheKey("", "text", { audioVersion: "v2" }), "audio:text:45h:v2"],
  [getTextAudioRequestKey("abc", "script", undefined, { wordId: "42" }), "script:42:375fut"],
  [
    getSha256AudioCacheKey(
      `https://a.example/assets/audio/sha256/FF/${hash.toUpperCase()}.MP3?x=1`,
    ),
    `audio:sha256:${hash}`,
  ],
  [getSha256AudioCacheKey(`/assets/audio/sha256/0a/${hash.slice(1)}.mp3`), null],
])("the key %s", (key, expected) => {
  expect(key).toBe(expected);
});

test("a word's sound has the version of its newest known change", () => {
  const audio_cache = { updated_at: "2026-01-02" };
  expect(getAudioVersion({ audio_version: 3, audio_cache })).toBe("3");
  expect(getAudioVersion({ audio_version: 0, audio_cache })).toBe("2026-01-02");
  expect(getAudioVersion({ modified_date: "b", updated_date: "a" })).toBe("a");
});
