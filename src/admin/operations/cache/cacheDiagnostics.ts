import type { QueryClient, QueryKey } from "@tanstack/react-query";
import { del, get, type UseStore } from "idb-keyval";
import {
  discardStoredQueries,
  getQueryPersistStore,
  QUERY_CACHE_BUSTER,
  QUERY_CACHE_KEY,
  QUERY_PERSIST_MAX_AGE,
} from "@/api/queryPersist";
import { inspectCachedData, jsonByteSize } from "./inspectCachedData";

const ADVANCED_STALE_MS = 7 * 24 * 60 * 60 * 1000;

/** Where advanced content has no business: it has queries of its own. */
const WATCHED_HEADS = ["words", "dueReviewQueue", "vocabularyWords"] as const;
type WatchedHead = (typeof WATCHED_HEADS)[number];

interface StoredQuery {
  queryKey?: unknown;
  state?: { data?: unknown; dataUpdatedAt?: number };
}

interface StoredSnapshot {
  buster?: string;
  timestamp?: number;
  clientState?: { queries?: StoredQuery[] };
}

const emptyCounts = () =>
  Object.fromEntries(Object.keys(QUERY_PERSIST_MAX_AGE).map((head) => [head, 0]));

const headOf = (queryKey: unknown) => (Array.isArray(queryKey) ? String(queryKey[0]) : "unknown");

/** How many queries there are of each expected kind, and the keys of all others. */
function countQueries(keys: readonly unknown[]) {
  const countsByType: Record<string, number> = emptyCounts();
  const unexpectedKeys: unknown[] = [];
  for (const key of keys) {
    const head = headOf(key);
    if (Object.hasOwn(countsByType, head)) countsByType[head] = (countsByType[head] ?? 0) + 1;
    else unexpectedKeys.push(key ?? []);
  }
  return { queryCount: keys.length, countsByType, unexpectedKeys };
}

const nothingStored = (available: boolean, error?: string) => ({
  available,
  exists: false,
  error,
  estimatedSizeBytes: 0,
  ...countQueries([]),
  forbiddenContent: [] as { queryKey: unknown; forbidden: string[] }[],
  buster: QUERY_CACHE_BUSTER,
  storedBuster: null as string | null,
  lastUpdated: null as string | null,
  advanced: {
    count: 0,
    sizeBytes: 0,
    staleCount: 0,
    misplaced: { words: 0, dueReviewQueue: 0, vocabularyWords: 0 },
    violations: [] as { queryKey: unknown; advancedContentCount: number }[],
  },
});

export type PersistedCacheDiagnostics = ReturnType<typeof nothingStored>;

export function diagnoseSnapshot(
  snapshot: StoredSnapshot | undefined,
  now = Date.now(),
): PersistedCacheDiagnostics {
  const queries = snapshot ? snapshot.clientState?.queries : [];
  if (!Array.isArray(queries)) throw new Error("Invalid persisted cache shape");
  const result = nothingStored(true);
  const { advanced, forbiddenContent } = result;
  for (const { queryKey = [], state } of queries) {
    const found = inspectCachedData(state?.data);
    const { forbidden, advancedContentCount } = found;
    if (forbidden.length > 0) forbiddenContent.push({ queryKey, forbidden });
    const head = headOf(queryKey);
    if (head === "advanced") {
      advanced.count += 1;
      advanced.sizeBytes += found.sizeBytes;
      if (now - (state?.dataUpdatedAt ?? 0) > ADVANCED_STALE_MS) advanced.staleCount += 1;
    }
    if (advancedContentCount > 0 && WATCHED_HEADS.includes(head as WatchedHead)) {
      advanced.misplaced[head as WatchedHead] += advancedContentCount;
      advanced.violations.push({ queryKey, advancedContentCount });
    }
  }
  const newest = Math.max(0, ...queries.map(({ state }) => state?.dataUpdatedAt ?? 0));
  const written = snapshot?.timestamp || newest;
  return {
    ...result,
    ...countQueries(queries.map(({ queryKey }) => queryKey)),
    exists: snapshot !== undefined,
    estimatedSizeBytes: jsonByteSize(snapshot),
    storedBuster: snapshot?.buster ?? null,
    lastUpdated: written ? new Date(written).toISOString() : null,
  };
}

/** Never fails. A stored entry that cannot be read is deleted; the next save writes a new one. */
export async function readPersistedQueryCache(
  store: UseStore | null = getQueryPersistStore(),
): Promise<PersistedCacheDiagnostics> {
  if (!store) return nothingStored(false, "IndexedDB unavailable");
  try {
    return diagnoseSnapshot(await get<StoredSnapshot>(QUERY_CACHE_KEY, store));
  } catch (error) {
    await del(QUERY_CACHE_KEY, store).catch(() => undefined);
    const message = error instanceof Error ? error.message : "";
    return nothingStored(true, message || "Failed to read persisted cache");
  }
}

export const inspectMemoryQueryCache = (client: QueryClient) =>
  countQueries(
    client
      .getQueryCache()
      .getAll()
      .map(({ queryKey }): QueryKey => queryKey),
  );

export async function logCacheDiagnostics(client: QueryClient): Promise<void> {
  const persisted = await readPersistedQueryCache();
  console.info("[Cache Diagnostics]", { persisted, memory: inspectMemoryQueryCache(client) });
}

/** Fails when the stored entry cannot be deleted: nobody must be told that it is gone. */
export async function clearPersistedQueryCache(client: QueryClient): Promise<void> {
  const store = getQueryPersistStore();
  if (store) await del(QUERY_CACHE_KEY, store);
  client.clear();
  await discardStoredQueries();
}
