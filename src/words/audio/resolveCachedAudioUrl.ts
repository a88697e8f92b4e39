import { cacheAudioFile, isAudioCacheAvailable, readCachedAudioBlob } from "./audioFileCache";

/** Recordings of the static store are named after their content, so one address is one file. */
const STATIC_AUDIO = /\/assets\/audio\/sha256\/[\da-f]{2}\/([\da-f]{64})\.[a-z\d]+/i;

export function getSha256AudioCacheKey(url: string | null | undefined): string | null {
  const hash = STATIC_AUDIO.exec(url ?? "")?.[1];
  return hash ? `audio:sha256:${hash.toLowerCase()}` : null;
}

export interface CachedAudioHandle {
  /** An object URL of the file on the device, or the given address. */
  url: string;
  blob?: Blob;
  fromCache: boolean;
  /** Frees the object URL. */
  release: () => void;
}

/**
 * The device's copy of a static recording, downloaded first when need be. Any other address, and
 * any failure, gives the address itself.
 */
export async function resolveCachedAudioUrl(
  url: string,
  { type = "sentence" }: { type?: string } = {},
): Promise<CachedAudioHandle> {
  const plain: CachedAudioHandle = { url, fromCache: false, release: () => undefined };
  const key = getSha256AudioCacheKey(url);
  if (!key || !isAudioCacheAvailable()) return plain;

  let blob = await readCachedAudioBlob(key);
  if (!blob && (await cacheAudioFile(key, url, { type })).success) {
    blob = await readCachedAudioBlob(key);
  }
  if (!blob) return plain;
  const objectUrl = URL.createObjectURL(blob);
  return {
    url: objectUrl,
    blob,
    fromCache: true,
    release: () => URL.revokeObjectURL(objectUrl),
  };
}
