import { toast } from "sonner";
import { beforeEach, expect, test, vi } from "vitest";
import { callService } from "@/api/serviceReply";
import { deleteCachedAudio, getCachedAudioUrl } from "./audioFileCache";
import { playTextAudio, playWordAudio } from "./audioService";

vi.mock("@/api/serviceReply", () => ({ callService: vi.fn() }));
vi.mock("./audioFileCache", () => ({
  cacheAudioFile: vi.fn(async () => ({ success: true })),
  deleteCachedAudio: vi.fn(),
  getCachedAudioUrl: vi.fn(async () => null),
}));

/** Plays every address but those in `refusals`. */
class FakeAudio extends EventTarget {
  static readonly refusals = new Map<string, string>();
  static played: string[] = [];
  src = "";
  paused = true;
  error = "broken";
  onerror?: () => void;
  onended?: () => void;

  async play() {
    const refusal = FakeAudio.refusals.get(this.src);
    this.paused = refusal === "NotAllowedError";
    if (!refusal) return void FakeAudio.played.push(this.src);
    if (refusal === "NotSupportedError") this.onerror?.();
    throw new DOMException("", refusal);
  }
  pause() {
    this.paused = true;
  }
  removeAttribute() {}
  load() {}
}

const speech = vi.mocked(callService);
const cachedUrl = vi.mocked(getCachedAudioUrl);
const release = vi.fn();
const settle = () => new Promise((resolve) => setTimeout(resolve));

/** A reply that comes when the test says so. */
function heldReply() {
  let arrive = (_audioUrl: string) => {};
  let fail = (_error: Error) => {};
  const reply = new Promise<object>((resolve, reject) => {
    arrive = (audio_url) => resolve({ audio_url });
    fail = reject;
  });
  speech.mockReturnValueOnce(reply);
  return { arrive, fail };
}

beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal("Audio", FakeAudio);
  URL.revokeObjectURL = release;
  FakeAudio.played = [];
  FakeAudio.refusals.clear();
});

test("who asks while a sound is being made gets it, and hears it once", async () => {
  const word = { id: "joined", word: "joined" };
  const reply = heldReply();
  const asked = [
    playWordAudio(word, { resolveOnly: true }),
    playWordAudio(word),
    playWordAudio(word),
    playWordAudio(word, { resolveOnly: true }),
  ];
  await settle();
  reply.arrive("/joined.wav");
  const results = await Promise.all(asked);

  expect(speech).toHaveBeenCalledTimes(1);
  expect(FakeAudio.played).toEqual(["/joined.wav"]);
  expect(results[0]).toMatchObject({ url: "/joined.wav", audio: null });
  expect(results[1]?.audio).toBe(results[2]?.audio);
});

test("two quick presses on a known sound are heard as one", async () => {
  const word = { id: "known", audio_cache: { word: "/known.wav" } };
  const [first, second] = await Promise.all([playWordAudio(word), playWordAudio(word)]);
  expect([first?.audio?.paused, second?.audio?.paused]).toEqual([true, false]);
});

test("a forced request takes the place of the older one, and keeps it when that fails", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const word = { id: "forced", word: "forced" };
  const [older, forced] = [heldReply(), heldReply()];
  const first = playWordAudio(word);
  await settle();
  const second = playWordAudio(word, { forceRegenerate: true });
  older.fail(new Error("No credit"));
  expect(await first).toBeNull();

  const joined = playWordAudio(word);
  await settle();
  forced.arrive("/new.wav");
  expect(await joined).toEqual(await second);
  expect(speech).toHaveBeenCalledTimes(2);
  expect(FakeAudio.played).toEqual(["/new.wav"]);
});

test("a word whose answer is lost can be asked for again", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  vi.useFakeTimers();
  const word = { id: "lost", word: "lost" };
  heldReply();
  const lost = playWordAudio(word);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await lost).toBeNull();
  vi.useRealTimers();

  speech.mockResolvedValueOnce({ audio_url: "/found.wav" });
  await playWordAudio(word);
  expect(FakeAudio.played).toEqual(["/found.wav"]);
});

test("a late sound does not talk over the next card", async () => {
  const reply = heldReply();
  const slow = playWordAudio({ id: "slow", word: "slow" });
  await settle();
  await playWordAudio({ id: "next", audio_cache: { word: "/next.wav" } });
  reply.arrive("/slow.wav");
  expect((await slow)?.audio).toBeNull();
  expect(FakeAudio.played).toEqual(["/next.wav"]);
});

test("a refused start leaves the good file alone", async () => {
  cachedUrl.mockResolvedValueOnce("blob:good");
  FakeAudio.refusals.set("blob:good", "NotAllowedError");
  const onError = vi.fn();
  await playWordAudio({ id: "quiet", word: "quiet" }, { onError });
  await settle();
  expect(onError).toHaveBeenCalledTimes(1);
  expect(deleteCachedAudio).not.toHaveBeenCalled();
  expect(speech).not.toHaveBeenCalled();
});

test("a broken file is replaced in the element that the caller holds", async () => {
  cachedUrl.mockResolvedValueOnce("blob:broken");
  FakeAudio.refusals.set("blob:broken", "NotSupportedError");
  speech.mockResolvedValueOnce({ audio_url: "/whole.wav" });
  const onError = vi.fn();
  const result = await playWordAudio({ id: "broken", word: "broken" }, { onError });
  await settle();
  expect(result?.audio?.src).toBe("/whole.wav");
  expect(FakeAudio.played).toEqual(["/whole.wav"]);
  expect(deleteCachedAudio).toHaveBeenCalledTimes(1);
  expect(release).toHaveBeenCalledTimes(1);
  expect(onError).not.toHaveBeenCalled();
});

test("each failure is told once: a word's by a toast, a text's to its caller", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const showToast = vi.spyOn(toast, "error");
  const failure = Object.assign(new Error(), { data: { code: "QUOTA_EXCEEDED" } });
  FakeAudio.refusals.set("blob:broken", "NotSupportedError");
  const onError = vi.fn();

  speech.mockRejectedValue(failure);
  cachedUrl.mockResolvedValueOnce("blob:broken");
  await playTextAudio({ text: "x", type: "script", metadata: { wordId: "1" }, onError });
  await settle();
  expect(onError.mock.calls).toEqual([[failure]]);
  await expect(playTextAudio({ text: "x", metadata: { wordId: "1" } })).rejects.toBe(failure);
  expect(showToast).not.toHaveBeenCalled();

  expect(await playWordAudio({ id: "failing", word: "failing" })).toBeNull();
  expect(await playWordAudio({ word: "without an id" })).toBeNull();
  const text = "TTS 额度不足，请稍后重试或联系管理员切换路由";
  expect(showToast.mock.calls.map(([message]) => message)).toEqual([text]);
});
