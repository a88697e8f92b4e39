import { expect, test } from "vitest";
import { formatChallengeDuration, percentOf, splitDurationMs } from "./score";

test.each([
  [7, 8, 88],
  [1, 8, 13],
  [3, 0, 0],
])("%i of %i is %i %%", (part, total, percent) => {
  expect(percentOf(part, total)).toBe(percent);
});

test.each([
  [65_400, "1:05", { minutes: 1, seconds: 5 }],
  [59_999, "1:00", { minutes: 1, seconds: 0 }],
  [7_500, "0:08", { minutes: 0, seconds: 8 }],
  [0, "0:00", { minutes: 0, seconds: 0 }],
  [-500, "0:00", null],
  [Number.NaN, "0:00", null],
  [null, null, null],
  [undefined, null, null],
])("%s ms reads %s", (ms, clock, parts) => {
  expect(formatChallengeDuration(ms)).toBe(clock);
  expect(splitDurationMs(ms)).toEqual(parts);
});
