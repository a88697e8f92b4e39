// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { invokeFunction, type Payload } from "@/api/localApi";
import { queryClient } from "@/api/queryClient";
import { RequestError } from "@/api/request";
import { claimSession } from "@/api/sessionOwner";
import { dueReviewQueueQuery, type ReviewRating } from "@/study/api/reviewSchedule";
import { NO_MISSED_SENSES, type ReviewSaveEntry } from "./reviewItem";
import { getReviewSaves } from "./reviewSaves";
import { classifyReviewSaveError, describeSaveFailure } from "./saveFailure";
import { summarizeRound } from "./saveQueue";

vi.mock("@/api/localApi", async (original) => ({
  ...(await original<object>()),
  invokeFunction: vi.fn(),
}));

const backend = vi.mocked(invokeFunction);
const failure = (status: number, data: object = {}) => new RequestError("failed", status, data);

const NOW = Date.now();

const entry = (
  word: string,
  finalRating: ReviewRating,
  senses: string[] = [],
): ReviewSaveEntry => ({
  saveId: word,
  item: { word_ref: word, word: { id: `id-${word}`, word } },
  finalRating,
  missed: senses.length === 0 ? NO_MISSED_SENSES : { ids: senses, senses: [], slotRefs: "a" },
  reviewRunId: "run",
  ratedAt: NOW,
});

const submitted = () =>
  backend.mock.calls
    .map(([, payload]) => payload as Payload)
    .filter(({ action }) => action === "submitReviewResult")
    .map(({ word_ref, rating }) => [word_ref, rating]);

beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  backend.mockReset().mockResolvedValue({});
  localStorage.clear();
});

test("saves run one by one, a failing one stops no other, and a retry sends the newest rating", async () => {
  const saves = getReviewSaves("order@example.com");
  backend.mockRejectedValueOnce(failure(500));
  saves.enqueueReviewSave(entry("one", 4));
  saves.enqueueReviewSave(entry("two", 4));
  // Rated anew while the first rating is still on its way.
  saves.enqueueReviewSave(entry("one", 1));
  await saves.whenIdle();
  expect(submitted()).toEqual([
    ["one", 4],
    ["two", 4],
  ]);
  expect(saves.getQueue().failed).toEqual([entry("one", 1)]);

  for (const failed of saves.getQueue().failed) saves.enqueueReviewSave(failed);
  await saves.whenIdle();
  expect(submitted().at(-1)).toEqual(["one", 1]);
  expect(saves.getQueue()).toMatchObject({
    pending: [],
    failed: [],
    tallies: { run: { ratings: { 1: 1, 2: 0, 3: 0, 4: 1 } } },
  });
});

test("the network's return sends what has failed, unless someone else has signed in since", async () => {
  const saves = getReviewSaves("left@example.com");
  backend.mockRejectedValueOnce(new TypeError("Failed to fetch"));
  saves.enqueueReviewSave(entry("word", 4));
  await saves.whenIdle();

  claimSession("next@example.com");
  window.dispatchEvent(new Event("online"));
  await saves.whenIdle();
  expect(submitted()).toHaveLength(1);

  claimSession("left@example.com");
  window.dispatchEvent(new Event("online"));
  await saves.whenIdle();
  expect(submitted()).toHaveLength(2);
});

test("when only the senses fail, the rating counts once and the retry brings the senses", async () => {
  const saves = getReviewSaves("senses@example.com");
  backend.mockResolvedValueOnce({}).mockRejectedValueOnce(failure(500));
  saves.enqueueReviewSave(entry("word", 2, ["s1", "s2"]));
  await saves.whenIdle();
  const counted = { ratings: { 1: 0, 2: 1, 3: 0, 4: 0 } };
  expect(saves.getQueue()).toMatchObject({
    failed: [{ saveId: "word" }],
    tallies: { run: { ...counted, missedSenses: 0 } },
  });

  backend.mockResolvedValueOnce({ data: { already_applied: true } });
  for (const failed of saves.getQueue().failed) saves.enqueueReviewSave(failed);
  await saves.whenIdle();
  expect(saves.getQueue()).toMatchObject({
    failed: [],
    tallies: { run: { ...counted, missedSenses: 2 } },
  });
});

test("a save without any answer is given up, and the next one goes out", async () => {
  vi.useFakeTimers();
  const saves = getReviewSaves("silence@example.com");
  backend.mockReturnValueOnce(new Promise(() => {}));
  saves.enqueueReviewSave(entry("silence", 4));
  saves.enqueueReviewSave(entry("word", 4));
  await vi.advanceTimersByTimeAsync(30_000);
  vi.useRealTimers();
  expect(saves.getQueue()).toMatchObject({ pending: [], failed: [{ saveId: "silence" }] });
  expect(submitted()).toHaveLength(2);
});

test("the day's numbers move with each save, whatever a refetch brings", async () => {
  const email = "numbers@example.com";
  const dueQueue = dueReviewQueueQuery(email);
  const numbers = () => queryClient.getQueryData(dueQueue.queryKey);
  const answer = (...refs: string[]) => ({
    items: refs.map((word_ref) => ({ word_ref })),
    active_due_word_refs: refs,
    active_due_count: 20,
    reviewed_today_count: 0,
  });
  const saves = getReviewSaves(email);
  queryClient.setQueryData(dueQueue.queryKey, answer("first"));
  saves.enqueueReviewSave(entry("brought by a refill", 4));
  await saves.whenIdle();
  expect(numbers()).toMatchObject({ active_due_count: 19, reviewed_today_count: 1 });

  let arrive: (reply: object) => void = () => {};
  backend.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  void queryClient.fetchQuery({ ...dueQueue, staleTime: 0 });
  saves.enqueueReviewSave(entry("first", 4));
  await saves.whenIdle();
  arrive(answer("first"));
  await vi.waitFor(() =>
    expect(numbers()).toMatchObject({ items: [], active_due_count: 19, reviewed_today_count: 1 }),
  );
});

test("a rating counts for no later review of its word", async () => {
  const saves = getReviewSaves("ann@example.com");
  const ratedAt = NOW - 48 * 60 * 60 * 1000;
  for (const [word, reviewedAt] of [
    ["two", NOW],
    ["three", ratedAt - 1],
  ] as const) {
    const progress = [{ updated_date: new Date(reviewedAt).toISOString() }];
    vi.stubGlobal("fetch", async () => Response.json({ ok: true, result: progress }));
    saves.enqueueReviewSave({ ...entry(word, 2, ["s1"]), ratedAt });
    // oxlint-disable-next-line no-await-in-loop
    await saves.whenIdle();
  }
  vi.unstubAllGlobals();
  expect(submitted()).toEqual([["three", 2]]);
  const senses = backend.mock.calls.filter(([name]) => name === "reviewProgressService");
  expect(senses).toHaveLength(2);
});

test("a rating that is refused a day later, too, is given up; one without an answer waits on", async () => {
  const saves = getReviewSaves("refused@example.com");
  const ratedAt = NOW - 25 * 60 * 60 * 1000;
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, result: [] }));
  backend.mockRejectedValueOnce(failure(404)).mockRejectedValueOnce(failure(404));
  backend.mockRejectedValueOnce(failure(403, { code: "SESSION_EXPIRED" }));
  backend.mockRejectedValueOnce(failure(429)).mockRejectedValueOnce(failure(502));
  saves.enqueueReviewSave(entry("today", 4));
  for (const word of ["gone", "signed out", "too many", "broken"]) {
    saves.enqueueReviewSave({ ...entry(word, 4), ratedAt });
  }
  await saves.whenIdle();
  vi.unstubAllGlobals();
  expect(saves.getQueue().failed.map(({ saveId }) => saveId)).toEqual([
    "today",
    "signed out",
    "too many",
    "broken",
  ]);
});

test("a stale reply counts nothing", async () => {
  const saves = getReviewSaves("stale@example.com");
  backend.mockResolvedValueOnce({ data: { stale: true } });
  saves.enqueueReviewSave(entry("word", 2, ["s1"]));
  await saves.whenIdle();
  expect(backend).toHaveBeenCalledOnce();
  expect(saves.getQueue()).toEqual({ pending: [], failed: [], tallies: {} });
});

test.each([
  [failure(401), "auth", "review.error.saveFailedWordAuth"],
  [failure(403, { code: "SESSION_EXPIRED" }), "auth", "review.error.saveFailedWordAuth"],
  [failure(403, { error: "Invalid session" }), "auth", "review.error.saveFailedWordAuth"],
  [failure(403, { message: " No. " }), "forbidden", "review.error.saveFailedWordReason"],
  [failure(403), "forbidden", "review.error.saveFailedWordServer"],
  [failure(503), "server", "review.error.saveFailedWordServer"],
  [failure(400), "network", "review.error.saveFailedWord"],
  [new TypeError("Failed to fetch"), "network", "review.error.saveFailedWord"],
])("a failed save is told by its cause: %o", (error, reason, messageKey) => {
  expect(classifyReviewSaveError(error)).toBe(reason);
  expect(describeSaveFailure(error, "word")[0]).toBe(messageKey);
});

test.each([
  [{ 1: 1, 2: 0, 3: 1, 4: 0 }, 50],
  [{ 1: 0, 2: 1, 3: 1, 4: 1 }, 67],
  [{ 1: 0, 2: 0, 3: 0, 4: 0 }, 0],
])("the mastery rate of %o is %i", (ratings, percent) => {
  expect(summarizeRound({ ratings, missedSenses: 0 }).masteryPercent).toBe(percent);
});
