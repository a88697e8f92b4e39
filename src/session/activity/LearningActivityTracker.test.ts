// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { claimSession } from "@/api/sessionOwner";
import { LearningActivityTracker } from "./LearningActivityTracker";

let calls: string[];
let sessions: number;
let heartbeatStatus: string;
let tracker: LearningActivityTracker;
let detach: () => void;

const settle = () => vi.advanceTimersByTimeAsync(1);

beforeEach(() => {
  vi.useFakeTimers();
  calls = [];
  sessions = 0;
  heartbeatStatus = "active";
  vi.spyOn(document, "hasFocus").mockReturnValue(true);
  vi.stubGlobal("fetch", async (_url: string, init: { body: string }) => {
    const { payload } = JSON.parse(init.body) as {
      payload: Record<string, string | number | undefined>;
    };
    const { action, source_ref: source, session_id: id, sequence } = payload;
    calls.push([action, source ?? id, sequence].filter((part) => part !== undefined).join(" "));
    if (action === "start") sessions += 1;
    const data = { ok: true, session_id: `s${sessions}`, session_status: heartbeatStatus };
    return new Response(JSON.stringify({ ok: true, result: { data } }), {
      headers: { "Content-Type": "application/json" },
    });
  });
  tracker = new LearningActivityTracker();
  detach = tracker.attachGlobalListeners();
  tracker.setAuth(true, "ann@example.com");
});
afterEach(() => {
  detach();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test("the latest enabled page drives the session and hands it back when it goes", async () => {
  tracker.register("page", "learn", "list-1", true);
  await settle();
  tracker.register("sheet", "word_detail", "w1", true);
  await settle();
  tracker.unregister("sheet");
  await settle();
  tracker.unregister("page");
  await settle();
  expect(calls).toEqual([
    "start list-1",
    "stop s1",
    "start w1",
    "stop s2",
    "start list-1",
    "stop s3",
  ]);
});

test("heartbeats run until the learner has been idle for 90 seconds", async () => {
  tracker.register("page", "review", "w1", true);
  await vi.advanceTimersByTimeAsync(89_000);
  expect(calls).toEqual(["start w1", "heartbeat s1 1", "heartbeat s1 2"]);
  await vi.advanceTimersByTimeAsync(6500);
  expect(calls.at(-1)).toBe("stop s1");
  window.dispatchEvent(new Event("keydown"));
  await settle();
  expect(calls.at(-1)).toBe("start w1");

  heartbeatStatus = "closed";
  await vi.advanceTimersByTimeAsync(30_000);
  await vi.advanceTimersByTimeAsync(5000);
  // The backend ended it, so there is nothing to stop; the learner is still here.
  expect(calls.slice(-2)).toEqual(["heartbeat s2 1", "start w1"]);
});

test("leaving the page sends the stop by beacon, or as a call where beacons fail", async () => {
  const sendBeacon = vi.fn(() => true);
  Object.defineProperty(navigator, "sendBeacon", { value: sendBeacon, configurable: true });
  tracker.register("page", "review", "w1", true);
  await settle();
  window.dispatchEvent(new Event("pagehide"));
  await settle();
  expect(sendBeacon).toHaveBeenCalledOnce();
  expect(calls).toEqual(["start w1"]);

  window.dispatchEvent(new Event("focus"));
  await settle();
  sendBeacon.mockReturnValue(false);
  window.dispatchEvent(new Event("pagehide"));
  await settle();
  expect(calls.slice(-2)).toEqual(["start w1", "stop s2"]);
});

test("input while the service is down leaves no calls behind", async () => {
  const refused = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    throw new TypeError("Failed to fetch");
  });
  vi.stubGlobal("fetch", refused);
  tracker.register("page", "review", "w1", true);
  await settle();
  for (let i = 0; i < 50; i++) window.dispatchEvent(new Event("scroll"));
  await vi.advanceTimersByTimeAsync(1000);
  expect(refused).toHaveBeenCalledTimes(2);
});

test("a call that gets no answer holds up the study time for half a minute only", async () => {
  const answer = fetch;
  vi.stubGlobal("fetch", () => new Promise(() => {}));
  tracker.register("page", "review", "w1", true);
  await settle();
  vi.stubGlobal("fetch", answer);
  await vi.advanceTimersByTimeAsync(35_000);
  expect(calls).toEqual(["start w1"]);
});

test("a session that has ended is asked once, until the learner is back", async () => {
  const refused = vi.fn(async () => Response.json({ ok: false }, { status: 401 }));
  vi.stubGlobal("fetch", refused);
  claimSession("ann@example.com");
  tracker.register("page", "review", "w1", true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(refused).toHaveBeenCalledOnce();

  claimSession("ann@example.com");
  await vi.advanceTimersByTimeAsync(5000);
  expect(refused).toHaveBeenCalledTimes(2);
});
