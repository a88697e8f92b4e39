// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { get, set } from "idb-keyval";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const HOUR = 60 * 60 * 1000;
const now = new Date("2026-06-01T08:00:00Z").getTime();

beforeEach(() => {
  vi.useFakeTimers({ now, toFake: ["Date", "setTimeout", "clearTimeout"] });
  vi.resetModules();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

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
  expect(persists(["word", "w1"], -1)).toBe(false);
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
  vi.setSystemTime(now - 24 * HOUR);
  expect(await persister.restoreClient()).toBeUndefined();

  await set(QUERY_CACHE_KEY, { clientState: { queries: "damaged" } }, getQueryPersistStore()!);
  expect(await persister.restoreClient()).toBeUndefined();
  expect(await stored()).toBeUndefined();
});

test("a database without any answer holds nobody up", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  vi.spyOn(indexedDB, "open").mockReturnValue({} as IDBOpenDBRequest);
  const { QUERY_PERSIST_OPTIONS, clearAccountData } = await load();
  const restored = QUERY_PERSIST_OPTIONS.persister.restoreClient();
  await vi.advanceTimersByTimeAsync(2500);
  expect(await restored).toBeUndefined();
  const cleared = clearAccountData();
  await vi.advanceTimersByTimeAsync(2500);
  await cleared;
});

test("another account, or a session that has ended, never sees cached data", async () => {
  const openPage = async () => {
    vi.resetModules();
    const { claimCache, queryClient, QUERY_PERSIST_OPTIONS } = await load();
    const { persister } = QUERY_PERSIST_OPTIONS;
    const fill = async () => {
      queryClient.setQueryData(["vocabularyWords", "mine"], ["secret"]);
      await persister.persistClient(snapshot("secret"));
      await vi.advanceTimersByTimeAsync(5000);
    };
    const cached = () => queryClient.getQueryCache().getAll().length;
    return { claimCache, fill, cached, restore: persister.restoreClient };
  };

  const annsTab = await openPage();
  await annsTab.claimCache("ann@example.com");
  await annsTab.fill();
  await annsTab.claimCache("ann@example.com");
  expect(annsTab.cached()).toBe(1);
  expect(await (await openPage()).restore()).toMatchObject(snapshot("secret"));

  const bobsTab = await openPage();
  await bobsTab.claimCache("bob@example.com");
  expect(await bobsTab.restore()).toBeUndefined();
  // The first tab is still open and writes once more.
  await annsTab.fill();
  expect(await bobsTab.restore()).toBeUndefined();

  await annsTab.fill();
  await annsTab.claimCache("bob@example.com");
  expect(annsTab.cached()).toBe(0);
  await annsTab.fill();
  const guestsTab = await openPage();
  await guestsTab.restore();
  await guestsTab.claimCache(null);
  expect(await (await openPage()).restore()).toBeUndefined();
});
