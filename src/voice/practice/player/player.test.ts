/*
 * Checks the player's rules without any audio: which region a row of events leaves behind, when a
 * loop jumps back, and how envelopes are computed and snapped to. The loop's cases feed events
 * through the reducer and look only at the final state.
 */
import { expect, test } from "vitest";
import { computePeakEnvelope, snapToSilence } from "./envelope";
import { INITIAL_LOOP_STATE, loopJumpTarget, loopReducer, type LoopEvent } from "./loop";

const after = (...events: LoopEvent[]) => events.reduce(loopReducer, INITIAL_LOOP_STATE);
const span = (startSeconds: number, endSeconds: number) => ({ startSeconds, endSeconds });
const set = (startSeconds: number, endSeconds: number): LoopEvent => ({
  type: "set",
  ...span(startSeconds, endSeconds),
});

// The first pause comes 0.2 seconds after the mark, less than the 0.25 a region needs, so there is
// none. The edge dragged to 9 stops at 3.75, which is 4 less that same minimum.
test.each<[string, LoopEvent[], ReturnType<typeof span> | null, boolean]>([
  [
    "a pause at once",
    [
      { type: "play", at: 1 },
      { type: "pause", at: 1.2 },
    ],
    null,
    false,
  ],
  [
    "a pause after a while",
    [
      { type: "play", at: 1 },
      { type: "pause", at: 4 },
    ],
    span(1, 4),
    false,
  ],
  [
    "the next pause",
    [
      { type: "pause", at: 3 },
      { type: "play", at: 3 },
      { type: "pause", at: 5 },
    ],
    span(3, 5),
    false,
  ],
  ["a pause in a sentence's loop", [set(2, 6), { type: "pause", at: 4 }], span(2, 4), true],
  [
    "an edge dragged past the other",
    [set(2, 4), { type: "adjust", edge: "startSeconds", at: 9, duration: 10 }],
    span(3.75, 4),
    true,
  ],
  [
    "an edge dragged past the end",
    [set(2, 4), { type: "adjust", edge: "endSeconds", at: 99, duration: 10 }],
    span(2, 10),
    true,
  ],
  ["a press on Loop without a region", [{ type: "toggle" }], null, false],
])("%s", (_name, events, region, enabled) => {
  expect(after(...events)).toMatchObject({ region, enabled });
});

test.each([
  [5, null],
  [6, 2],
  [1.8, null],
  [1.7, 2],
])("a loop from 2 to 6 that is at %d goes on at %j", (time, target) => {
  expect(loopJumpTarget(after(set(2, 6)), time)).toBe(target);
});

test("an envelope has a hundred points a second, and marks snap to its nearest silence", () => {
  // The gap makes points 51 to 59 fully silent. From 0.7 the nearest of them is 59; from 0.1 the
  // search ends at point 45 and finds nothing, so the time stays.
  const samples = Float32Array.from({ length: 44_100 }, (_, index) =>
    index > 22_050 && index < 26_460 ? 0 : Math.sin(index),
  );
  const envelope = computePeakEnvelope(samples, 44_100);
  expect(envelope).toHaveLength(100);
  expect(Math.max(...envelope)).toBe(1);
  expect(snapToSilence(envelope, 0.7)).toBeCloseTo(0.59);
  expect(snapToSilence(envelope, 0.1)).toBe(0.1);
  expect(computePeakEnvelope(new Float32Array(), 48_000)).toHaveLength(0);
});
