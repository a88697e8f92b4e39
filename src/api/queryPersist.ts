import type { Query } from "@tanstack/react-query";
import type { PersistedClient, Persister } from "@tanstack/react-query-persist-client";
import { del, get, promisifyRequest, type UseStore } from "idb-keyval";
import { openKeyValueStore } from "@/platform/keyValueStore";

export const QUERY_CACHE_DATABASE = "quillmere-query-cache";
export const QUERY_CACHE_STORE = "snapshots";
export const QUERY_CACHE_KEY = "query-cache";
export const QUERY_CACHE_BUSTER = "quillmere-cache-v3";

const DAY = 24 * 60 * 60 * 1000;
const SNAPSHOT_MAX_AGE = 30 * DAY;
/** Writing a snapshot copies every persisted word, so changes are gathered for a while. */
const SNAPSHOT_INTERVAL_MS = 4000;
/** A thousand words stop a cheap phone for half a second, which nobody must feel. */
const QUIET_AFTER_PRESS_MS = 2000;
/** Some browsers leave a damaged database without any answer, and pages wait for the first one. */
const STORE_TIMEOUT_MS = 2000;
const LAST_CALL_MS = 100;

/** The longest age of persisted data by the head of its query key. */
export const QUERY_PERSIST_MAX_AGE: Readonly<Record<string, number>> = {
  word: 7 * DAY,
  advanced: 7 * DAY,
  words: 7 * DAY,
  wordSenses: 7 * DAY,
  vocabularyWords: 7 * DAY,
  userWordProgress: DAY,
  dueReviewQueue: DAY,
};

/** Most query keys name no user, so a snapshot says whose data it holds. */
interface Snapshot extends PersistedClient {
  owner?: string | null | undefined;
}

let store: UseStore | null = null;
let persistenceOff = false;
/** The account whose data the cache holds; null for a guest, undefined until anything is known. */
let owner: string | null | undefined;
let pending: { snapshot: Snapshot; timer: ReturnType<typeof setTimeout> } | null = null;
let quietUntil = 0;

/** The same store, whose every use fails when it takes too long. */
function withTimeout(use: UseStore): UseStore {
  return (mode, callback) =>
    Promise.race([
      use(mode, callback),
      new Promise<never>((_, reject) => {
        const giveUp = () => reject(new Error("IndexedDB gives no answer"));
        // After a page's long first task the answer may be there, and only wait behind this timer.
        setTimeout(() => setTimeout(giveUp, LAST_CALL_MS), STORE_TIMEOUT_MS);
      }),
    ]);
}

export function getQueryPersistStore(): UseStore | null {
  if (persistenceOff || typeof window === "undefined" || !window.indexedDB) return null;
  try {
    store ??= withTimeout(openKeyValueStore(QUERY_CACHE_DATABASE, QUERY_CACHE_STORE));
    return store;
  } catch (error) {
    persistenceOff = true;
    console.warn("[QueryPersist] IndexedDB unavailable; using memory cache only.", error);
    return null;
  }
}

async function writeSnapshot(snapshot: Snapshot): Promise<void> {
  const target = getQueryPersistStore();
  if (!target) return;
  try {
    await target("readwrite", (objects) => {
      objects.put(snapshot, QUERY_CACHE_KEY);
      objects.transaction.commit();
      return promisifyRequest(objects.transaction);
    });
  } catch (error) {
    persistenceOff = true;
    console.warn("[QueryPersist] IndexedDB persist disabled; using memory cache only.", error);
  }
}

function writePendingSnapshot(): void {
  if (!pending) return;
  const { snapshot, timer } = pending;
  const wait = document.visibilityState === "hidden" ? 0 : quietUntil - Date.now();
  clearTimeout(timer);
  if (wait > 0) {
    pending = { snapshot, timer: setTimeout(writePendingSnapshot, wait) };
    return;
  }
  pending = null;
  void writeSnapshot(snapshot);
}

function save(snapshot: PersistedClient): void {
  if (!getQueryPersistStore()) return;
  const timer = pending?.timer ?? setTimeout(writePendingSnapshot, SNAPSHOT_INTERVAL_MS);
  pending = { snapshot: { ...snapshot, owner }, timer };
}

if (typeof document !== "undefined") {
  // On a phone the hidden page may never come back.
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "hidden") writePendingSnapshot();
  });
  for (const press of ["pointerdown", "keydown", "wheel"]) {
    const hold = () => holdSnapshots(QUIET_AFTER_PRESS_MS);
    window.addEventListener(press, hold, { capture: true, passive: true });
  }
}

/** Keeps snapshots away from an animation that is about to run. */
export function holdSnapshots(durationMs: number): void {
  quietUntil = Math.max(quietUntil, Date.now() + durationMs);
}

const isSnapshot = (value: unknown): value is Snapshot =>
  Array.isArray((value as Snapshot | undefined)?.clientState?.queries);

async function restore(): Promise<PersistedClient | undefined> {
  const source = getQueryPersistStore();
  if (!source) return undefined;
  try {
    const value: unknown = await get(QUERY_CACHE_KEY, source);
    if (!value) return undefined;
    if (isSnapshot(value)) {
      if (owner === undefined) owner = value.owner;
      // The last ratings may have come after the snapshot, so what is due is asked for again.
      for (const { queryKey, state } of value.clientState.queries) {
        if (queryKey[0] === "dueReviewQueue") state.isInvalidated = true;
      }
      // Written while the clock ran ahead, it would count as fresh until that time has come.
      if (value.owner === owner && value.timestamp <= Date.now()) return value;
    }
    await del(QUERY_CACHE_KEY, source);
  } catch (error) {
    console.warn("[QueryPersist] Corrupt cache removed; refetching from server.", error);
    void del(QUERY_CACHE_KEY, source).catch(() => undefined);
  }
  return undefined;
}

async function remove(): Promise<void> {
  const target = getQueryPersistStore();
  if (!target) return;
  try {
    await del(QUERY_CACHE_KEY, target);
  } catch (error) {
    console.warn("[QueryPersist] Failed to remove cache.", error);
  }
}

/** Names the account that uses the cache from now on. False: the data in it is another one's. */
export function setCacheOwner(email: string | null): boolean {
  const isSame = !owner || owner === email;
  owner = email;
  return isSame;
}

/** Deletes what is stored and drops what waits to be written. */
export function discardStoredQueries(): Promise<void> {
  if (pending) clearTimeout(pending.timer);
  pending = null;
  return remove();
}

export function isPersistableQueryKey(queryKey: unknown): boolean {
  if (!Array.isArray(queryKey)) return false;
  const [head, second] = queryKey as unknown[];
  if (typeof head !== "string" || !Object.hasOwn(QUERY_PERSIST_MAX_AGE, head)) return false;
  return head === "words" ? Array.isArray(second) && second.length > 0 : Boolean(second);
}

function isWithinPersistAge(query: Pick<Query, "queryKey" | "state">): boolean {
  const maxAge = QUERY_PERSIST_MAX_AGE[String(query.queryKey[0])] ?? 0;
  const age = Date.now() - (query.state.dataUpdatedAt || 0);
  return age >= 0 && age <= maxAge;
}

export function shouldPersistQuery(query: Pick<Query, "queryKey" | "state">): boolean {
  return (
    query.state.status === "success" &&
    query.state.data !== undefined &&
    isPersistableQueryKey(query.queryKey) &&
    isWithinPersistAge(query)
  );
}

const persister: Persister = { persistClient: save, restoreClient: restore, removeClient: remove };

export const QUERY_PERSIST_OPTIONS = {
  persister,
  buster: QUERY_CACHE_BUSTER,
  maxAge: SNAPSHOT_MAX_AGE,
  dehydrateOptions: {
    shouldDehydrateQuery: shouldPersistQuery,
    // A mutation can hold a password or a key.
    shouldDehydrateMutation: () => false,
  },
};
