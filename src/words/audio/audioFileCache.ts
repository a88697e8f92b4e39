import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import {
  accessStamp,
  byAccess,
  clearAudioMeta,
  deleteAudioMeta,
  listAudioCacheEntries,
  sizeOf,
  touchAudioMeta,
  writeAudioMeta,
} from "./audioCacheMeta";

/**
 * Sound files on the device, so that what was heard once plays again without a download. Nothing
 * here fails: reads answer null, the rest a result.
 */
const AUDIO_CACHE_NAME = "quillmere-audio-cache-v1";
const AUDIO_CACHE_MAX_ITEMS = 5000;
const AUDIO_CACHE_MAX_BYTES = 300 * 1024 * 1024;
const LISTENING_AUDIO_TYPE = "listening";
const LISTENING_AUDIO_MAX_AGE_MS = 7 * 24 * 60 * 60 * 1000;

const LIMITS = { items: AUDIO_CACHE_MAX_ITEMS, bytes: AUDIO_CACHE_MAX_BYTES };

export function isAudioCacheAvailable(): boolean {
  try {
    return typeof caches.open === "function";
  } catch {
    return false;
  }
}

const openCache = () => caches.open(AUDIO_CACHE_NAME);

/** Only names the entry: this address is never asked for. */
const entryUrl = (cacheKey: string) =>
  `${window.location.origin}/__quillmere_audio_cache__/${encodeURIComponent(cacheKey)}`;

const isAudio = (contentType: string | null) => /^audio\//i.test(contentType ?? "");

const messageOf = (error: unknown, fallback: string) =>
  (error instanceof Error && error.message) || fallback;

export async function readCachedAudioBlob(cacheKey: string | null): Promise<Blob | null> {
  const record = (fromCache: boolean, triggeredBy?: string) =>
    recordRequestDiagnostic({
      type: fromCache ? "audioFileCache.hit" : "audioFileCache.miss",
      source: "audioFileCache.getCachedAudioUrl",
      cacheKey,
      fromCache,
      triggeredBy,
    });
  const miss = (triggeredBy?: string) => {
    record(false, triggeredBy);
    return null;
  };

  if (!cacheKey || !isAudioCacheAvailable()) return miss();
  try {
    const response = await (await openCache()).match(entryUrl(cacheKey));
    if (!response) return miss();
    const blob = isAudio(response.headers.get("Content-Type")) ? await response.blob() : null;
    if (!blob || !isAudio(blob.type)) {
      miss(blob ? "invalid cached blob" : "invalid cached response");
      await deleteCachedAudio(cacheKey);
      return null;
    }
    // Nobody waits for the stamp: the sound can start.
    touchAudioMeta(cacheKey).catch(() => undefined);
    record(true);
    return blob;
  } catch (error) {
    console.warn("[AudioFileCache] Failed to read cached audio", error);
    return miss("read error");
  }
}

/** Whoever takes the object URL frees it. */
export async function getCachedAudioUrl(cacheKey: string | null): Promise<string | null> {
  const blob = await readCachedAudioBlob(cacheKey);
  return blob && URL.createObjectURL(blob);
}

export async function hasCachedAudio(cacheKey: string): Promise<boolean> {
  if (!isAudioCacheAvailable()) return false;
  const found = openCache().then((cache) => cache.match(entryUrl(cacheKey)));
  return Boolean(await found.catch(() => undefined));
}

export interface AudioFileMeta {
  type?: string;
  wordId?: string | null;
  textHash?: string | null;
  audioVersion?: string | null;
}

export interface AudioCacheWriteResult {
  success: boolean;
  /** Nothing was tried, or the download was no sound. */
  skipped?: boolean;
  sizeBytes?: number;
  error?: string;
}

export async function cacheAudioFile(
  cacheKey: string,
  url: string,
  meta: AudioFileMeta = {},
): Promise<AudioCacheWriteResult> {
  if (!cacheKey || !url || !isAudioCacheAvailable()) return { success: false, skipped: true };
  try {
    recordRequestDiagnostic({
      type: "audioFileCache.write",
      source: "audioFileCache.cacheAudioFile",
      cacheKey,
      wordId: meta.wordId ?? null,
      costRisk: "audio-download",
    });
    const download = await fetch(url);
    const contentType = download.headers.get("Content-Type");
    if (!download.ok || !contentType || !isAudio(contentType)) {
      return { success: false, skipped: true };
    }
    const file = await download.blob();
    const sizeBytes = file.size;
    const entry = new Response(file, {
      headers: {
        "Content-Type": contentType,
        "Content-Length": String(sizeBytes),
        "X-QuillMere-Audio-Cache-Key": cacheKey,
      },
    });
    await (await openCache()).put(entryUrl(cacheKey), entry);
    const now = new Date().toISOString();
    await writeAudioMeta({
      cacheKey,
      type: meta.type ?? "audio",
      wordId: meta.wordId ?? null,
      textHash: meta.textHash ?? null,
      audioVersion: meta.audioVersion ?? null,
      sourceUrl: url,
      cachedAt: now,
      lastAccessedAt: now,
      sizeBytes,
    });
    await enforceAudioCacheLimits();
    return { success: true, sizeBytes };
  } catch (error) {
    console.warn("[AudioFileCache] Failed to cache audio file", error);
    return { success: false, error: messageOf(error, "Failed to cache audio") };
  }
}

export interface AudioCacheResult {
  success: boolean;
  error?: string;
}

export async function deleteCachedAudio(cacheKey: string): Promise<AudioCacheResult> {
  if (!cacheKey) return { success: false };
  recordRequestDiagnostic({
    type: "audioFileCache.delete",
    source: "audioFileCache.deleteCachedAudio",
    cacheKey,
  });
  try {
    if (isAudioCacheAvailable()) await (await openCache()).delete(entryUrl(cacheKey));
    await deleteAudioMeta(cacheKey);
    return { success: true };
  } catch (error) {
    console.warn("[AudioFileCache] Failed to delete cached audio", error);
    return { success: false, error: messageOf(error, "Failed to delete cached audio") };
  }
}

export async function clearAudioCache(): Promise<AudioCacheResult> {
  try {
    if (isAudioCacheAvailable()) await caches.delete(AUDIO_CACHE_NAME);
    await clearAudioMeta();
    return { success: true };
  } catch (error) {
    console.warn("[AudioFileCache] Failed to clear audio cache", error);
    return { success: false, error: messageOf(error, "Failed to clear audio cache") };
  }
}

/** Drops passage recordings that nobody has heard for a week, then what was unused for longest. */
export async function enforceAudioCacheLimits(now = Date.now(), limits = LIMITS): Promise<void> {
  const entries = await listAudioCacheEntries();
  const isExpired = (entry: (typeof entries)[number]) =>
    entry.type === LISTENING_AUDIO_TYPE &&
    now - Date.parse(accessStamp(entry)) > LISTENING_AUDIO_MAX_AGE_MS;
  for (const entry of entries.filter(isExpired)) await deleteCachedAudio(entry.cacheKey);

  const kept = entries.filter((entry) => !isExpired(entry));
  let items = kept.length;
  let bytes = kept.reduce((sum, entry) => sum + sizeOf(entry), 0);
  if (items <= limits.items && bytes <= limits.bytes) return;
  for (const oldest of kept.toSorted(byAccess)) {
    if (items <= limits.items && bytes <= limits.bytes) return;
    await deleteCachedAudio(oldest.cacheKey);
    items -= 1;
    bytes -= sizeOf(oldest);
  }
}

export async function getAudioCacheStats() {
  const stats = {
    available: isAudioCacheAvailable(),
    cacheName: AUDIO_CACHE_NAME,
    itemCount: 0,
    estimatedSizeBytes: 0,
    oldestAccessedAt: null as string | null,
    newestAccessedAt: null as string | null,
    maxAudioItems: AUDIO_CACHE_MAX_ITEMS,
    maxAudioSizeMB: AUDIO_CACHE_MAX_BYTES / 1024 / 1024,
    unexpectedErrors: [] as string[],
  };
  try {
    const entries = await listAudioCacheEntries();
    const stamps = entries.map(accessStamp).filter(Boolean).toSorted();
    stats.itemCount = entries.length;
    stats.estimatedSizeBytes = entries.reduce((sum, entry) => sum + sizeOf(entry), 0);
    stats.oldestAccessedAt = stamps[0] ?? null;
    stats.newestAccessedAt = stamps.at(-1) ?? null;
    if (stats.available) {
      const files = (await (await openCache()).keys()).length;
      if (files !== entries.length) {
        stats.unexpectedErrors.push(
          `Cache entries (${files}) and meta entries (${entries.length}) differ`,
        );
      }
    }
  } catch (error) {
    stats.unexpectedErrors.push(messageOf(error, "Failed to inspect audio cache"));
  }
  return stats;
}
