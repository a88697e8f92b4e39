import { clear, del, set, type UseStore, values } from "idb-keyval";
import { openKeyValueStore } from "@/platform/keyValueStore";

const AUDIO_META_DB_NAME = "quillmere-audio-cache-meta";
const AUDIO_META_STORE_NAME = "meta";
const AUDIO_META_KEY_PREFIX = "quillmere-audio-meta:";

/** What is known of a cached file. Times are ISO texts of one form: their order is that of time. */
export interface AudioCacheMeta {
  cacheKey: string;
  type: string;
  wordId: string | null;
  textHash: string | null;
  audioVersion: string | null;
  sourceUrl: string;
  cachedAt: string;
  lastAccessedAt: string;
  sizeBytes: number;
}

let metaStore: Promise<UseStore | null> | undefined;

/** Null where the browser keeps no database. */
function getAudioMetaStore(): Promise<UseStore | null> {
  metaStore ??= openMetaStore();
  return metaStore;
}

async function openMetaStore(): Promise<UseStore | null> {
  try {
    const store = openKeyValueStore(AUDIO_META_DB_NAME, AUDIO_META_STORE_NAME);
    // The database opens with its first transaction; that is what private windows refuse.
    await store("readonly", () => undefined);
    return store;
  } catch {
    return null;
  }
}

const metaKey = (cacheKey: string) => AUDIO_META_KEY_PREFIX + cacheKey;

export async function writeAudioMeta(meta: AudioCacheMeta): Promise<void> {
  const store = await getAudioMetaStore();
  if (store) await set(metaKey(meta.cacheKey), meta, store);
}

export async function deleteAudioMeta(cacheKey: string): Promise<void> {
  const store = await getAudioMetaStore();
  if (store) await del(metaKey(cacheKey), store);
}

export async function clearAudioMeta(): Promise<void> {
  const store = await getAudioMetaStore();
  if (store) await clear(store);
}

/** Makes the file the last one to be evicted. */
export async function touchAudioMeta(cacheKey: string): Promise<void> {
  const lastAccessedAt = new Date().toISOString();
  const store = await getAudioMetaStore();
  // In one transaction, or a record deleted in between would come back without its file.
  await store?.("readwrite", (records) => {
    const found = records.get(metaKey(cacheKey));
    found.addEventListener("success", () => {
      const meta = found.result as AudioCacheMeta | undefined;
      if (meta) records.put({ ...meta, lastAccessedAt }, metaKey(cacheKey));
    });
  });
}

export async function listAudioCacheEntries(): Promise<AudioCacheMeta[]> {
  const store = await getAudioMetaStore();
  const records = store ? await values<Partial<AudioCacheMeta> | null>(store) : [];
  return records.filter((record): record is AudioCacheMeta => Boolean(record?.cacheKey));
}

export const accessStamp = (meta: AudioCacheMeta): string =>
  meta.lastAccessedAt || meta.cachedAt || "";

/** Oldest first. */
export function byAccess(a: AudioCacheMeta, b: AudioCacheMeta): number {
  const [one, other] = [accessStamp(a), accessStamp(b)];
  return one === other ? 0 : one < other ? -1 : 1;
}

export const sizeOf = (meta: AudioCacheMeta): number => Number(meta.sizeBytes) || 0;
