// @vitest-environment node
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  cacheAudioFile,
  clearAudioCache,
  enforceAudioCacheLimits,
  getAudioCacheStats,
  readCachedAudioBlob,
} from "./audioFileCache";

const DAY = 24 * 60 * 60 * 1000;
const files = new Map<string, Response>();
const cache = {
  match: async (url: string) => files.get(url)?.clone(),
  put: async (url: string, response: Response) => void files.set(url, response),
  delete: async (url: string) => files.delete(url),
  keys: async () => [...files.keys()],
};
const openCache = vi.fn(async () => cache);
let contentType = "audio/mpeg";
let status = 200;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["Date"], now: 0 });
  vi.stubGlobal(
    "window",
    Object.assign(new EventTarget(), { location: new URL("http://a.example") }),
  );
  vi.stubGlobal("caches", { open: openCache, delete: async () => files.clear() });
  vi.stubGlobal("fetch", async () => {
    return new Response("12345", { status, headers: { "Content-Type": contentType } });
  });
});

afterEach(async () => {
  await clearAudioCache();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Stores one file a second, in this order. */
async function store(...keys: string[]) {
  for (const key of keys) {
    expect(await cacheAudioFile(key, `/${key}.mp3`)).toEqual({ success: true, sizeBytes: 5 });
    vi.setSystemTime(Date.now() + 1000);
  }
}

const isKept = (key: string) => files.has(`http://a.example/__quillmere_audio_cache__/${key}`);

test("what was unused for longest makes room, its record with it", async () => {
  await store("first", "second", "third", "fourth");
  await readCachedAudioBlob("first");
  vi.setSystemTime(Date.now() + 1000);

  await enforceAudioCacheLimits(Date.now(), { items: 3, bytes: 100 });
  expect(isKept("second")).toBe(false);
  await enforceAudioCacheLimits(Date.now(), { items: 3, bytes: 9 });
  expect(isKept("first")).toBe(true);
  expect(await getAudioCacheStats()).toMatchObject({
    itemCount: 1,
    estimatedSizeBytes: 5,
    newestAccessedAt: new Date(4000).toISOString(),
    unexpectedErrors: [],
  });
});

test("passage recordings go after more than seven days without use, words stay", async () => {
  await cacheAudioFile("passage", "/p.mp3", { type: "listening" });
  await cacheAudioFile("word", "/w.mp3", { type: "word" });
  await enforceAudioCacheLimits(7 * DAY);
  expect(isKept("passage")).toBe(true);
  await enforceAudioCacheLimits(7 * DAY + 1);
  expect([isKept("passage"), isKept("word")]).toEqual([false, true]);
});

test("only sound is kept, and nothing fails", async () => {
  status = 404;
  expect(await cacheAudioFile("a", "/a.mp3")).toEqual({ success: false, skipped: true });
  status = 200;
  contentType = "text/html";
  expect(await cacheAudioFile("a", "/a.mp3")).toEqual({ success: false, skipped: true });
  contentType = "audio/mpeg";

  await store("a");
  const [name = ""] = files.keys();
  files.set(name, new Response("12345", { headers: { "Content-Type": "text/html" } }));
  expect(await readCachedAudioBlob("a")).toBeNull();
  expect(await getAudioCacheStats()).toMatchObject({ itemCount: 0, unexpectedErrors: [] });

  vi.spyOn(console, "warn").mockReturnValue();
  const full = new Error("The device is full");
  openCache.mockRejectedValueOnce(full).mockRejectedValueOnce(full).mockRejectedValueOnce(full);
  const failure = { success: false, error: "The device is full" };
  expect(await cacheAudioFile("a", "/a.mp3")).toEqual(failure);
  expect(await readCachedAudioBlob("a")).toBeNull();
  expect((await getAudioCacheStats()).unexpectedErrors).toEqual(["The device is full"]);
});
