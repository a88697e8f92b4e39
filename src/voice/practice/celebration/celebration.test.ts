/*
 * Pins which scores count as a newly reached milestone, and how the number and timing of cheers
 * follow from the sound's length.
 */
import { expect, test } from "vitest";
import { planFlyingTexts } from "./flyingTexts";
import { milestoneForScore } from "./milestones";

test.each([
  [94.9, 0, null],
  [96, 90, 95],
  [99, 96, null],
  [100, 96, 100],
  [100, 100, null],
  ["97", undefined, 95],
  ["--", null, null],
])("a score of %j after a best of %j celebrates %j", (score, best, tier) => {
  expect(milestoneForScore(score, best)).toBe(tier);
});

// For 30,000 ms the travel time is capped at 7000, leaving 23,000: 15 spacings of 1500 and one
// more cheer.
test.each([
  [10_000, 5, 3500, 6500],
  [30_000, 16, 7000, 23_000],
  [2000, 4, 3500, 0],
])("a sound of %i ms carries %i different cheers", (soundMs, count, travelMs, lastDelay) => {
  const texts = planFlyingTexts(soundMs);
  expect(new Set(texts.map(({ key }) => key)).size).toBe(count);
  expect(texts.at(-1)).toMatchObject({ travelMs, delayMs: lastDelay });
});
