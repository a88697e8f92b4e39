import "fake-indexeddb/auto";
import { get, set } from "idb-keyval";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const HOUR = 60 * 60 * 1000;
const now = new Date("2026-06-01T08:00:00Z").getTime();

beforeEach(() => {
  vi.useFakeTimers({ now, toFake: ["Date", "setTimeout", "clearTimeout"] });
  localStorage.clear();
  vi.resetModules();
});
afterEach(() => vi.useRealTimers());

const load = async () => ({
  ...(await import("./queryPersist")),
  ...(await import("./queryClient")),
});

const snapshot = (word: string) => ({
  timestamp: now,
  buster: "quillmere-cache-v3",
  clientState: { mutations: [], queries: [{ queryKey: ["word", word] }] as never[] },
});

test("only fresh word and study data goes into a snapshot", async () => {
  const { shouldPersistQuery } = await load();
  const persists = (queryKey: unknown[], ageHours = 0, status = "success", data: unknown = 1) =>
    shouldPersistQuery({
      queryKey,
      state: { status, data, dataUpdatedAt: now - ageHours * HOUR },
    } as never);
  expect(persists(["word", "w1"], 7 * 24)).toBe(true);
  expect(persists(["word", "w1"], 7 * 24 + 1)).toBe(false);
  expect(persists(["dueReviewQueue", "a@b"], 2)).toBe(true);
  expect(persists(["dueReviewQueue", "a@b"], 25)).toBe(false);
  expect(persists(["words", ["w1"]])).toBe(true);
  expect(persists(["words", []])).toBe(false);
  expect(persists(["word", ""])).toBe(false);
  expect(persists(["myPointBalances", "a@b"])).toBe(false);
  expect(persists(["word", "w1"], 0, "error")).toBe(false);
});

test("snapshots are gathered, wait for an animation and survive the page", async () => {
  const { QUERY_PERSIST_OPTIONS, QUERY_CACHE_KEY, getQueryPersistStore, holdSnapshots } =
    await load();
  const { persister } = QUERY_PERSIST_OPTIONS;
  const stored = () => get(QUERY_CACHE_KEY, getQueryPersistStore()!);

  await persister.persistClient(snapshot("first"));
  await persister.persistClient(snapshot("second"));
  holdSnapshots(6000);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await stored()).toBeUndefined();
  await vi.advanceTimersByTimeAsync(1500);
  await vi.waitFor(async () => expect(await stored()).toEqual(snapshot("second")));
  expect(await persister.restoreClient()).toEqual(snapshot("second"));

  await set(QUERY_CACHE_KEY, { clientState: { queries: "damaged" } }, getQueryPersistStore()!);
  expect(await persister.restoreClient()).toBeUndefined();
  expect(await stored()).toBeUndefined();
});

test("another account, or a session that has ended, never sees cached data", async () => {
  const { claimCache, queryClient, QUERY_PERSIST_OPTIONS } = await load();
  const { persister } = QUERY_PERSIST_OPTIONS;
  const fill = async () => {
    queryClient.setQueryData(["vocabularyWords", "mine"], ["secret"]);
    await persister.persistClient(snapshot("secret"));
    await vi.advanceTimersByTimeAsync(5000);
  };

  await claimCache("ann@example.com");
  await fill();
  await claimCache("ann@example.com");
  expect(queryClient.getQueryData(["vocabularyWords", "mine"])).toEqual(["secret"]);

  await claimCache("bob@example.com");
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
  expect(await persister.restoreClient()).toBeUndefined();

  await fill();
  await claimCache(null);
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
  const fresh = (vi.resetModules(), await load());
  expect(await fresh.QUERY_PERSIST_OPTIONS.persister.restoreClient()).toBeUndefined();
});
