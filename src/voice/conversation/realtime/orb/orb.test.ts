/*
 * These tests run the fluid, the swimmer and the syllable estimator on made-up input, without a
 * canvas or real frames.
 */
import { expect, test } from "vitest";
import { createFluidField } from "./fluidField";
import { createOrbSwimmer } from "./orbSwimmer";
import { createSyllableRateEstimator, paceFromSyllableRate } from "./speechPace";

/**
 * Nothing fades and no whirls are added, so changes come from the flow alone.
 */
const STILL = {
  densityDissipation: 1,
  velocityDissipation: 1,
  curl: 0,
  pressureIterations: 6,
  maxSpeed: 6,
};

function paint(seconds: number[], push = 0) {
  const fluid = createFluidField(32, STILL);
  // A radius of 0 is raised to one cell, and 0.5 of 32 cells puts the centre on cell 16, 16.
  const splat = { x: 0.5, y: 0.5, forceX: push, forceY: 0, radius: 0 };
  fluid.splat({ ...splat, color: [0.5, 0.25, 0] });
  for (const step of seconds) fluid.step(step);
  const pixels = new Uint8ClampedArray(32 * 32 * 4);
  fluid.render(pixels);
  return [...pixels];
}

test("dye shows its hue at full brightness, flows with the water and survives a long pause", () => {
  const centre = (16 * 32 + 16) * 4;
  // The strongest channel, 0.5, is scaled to 255 and 0.25 to 128; the strength itself goes into
  // the alpha, 0.5 * 255 rounded to 128.
  expect(paint([]).slice(centre, centre + 4)).toEqual([255, 128, 0, 128]);
  expect(paint([]).slice(0, 4)).toEqual([0, 0, 0, 0]);
  const left = centre - 4;
  const right = centre + 4;
  const flowed = paint([0.01, 0.01], 4);
  expect(flowed[right + 3]).toBeGreaterThan(flowed[left + 3]!);
  // One step is cut to 0.05 s, however long the pause.
  expect(paint([5], 4)).toEqual(paint([0.05], 4));
});

test("the swimmer stays at home, takes the same way each time, and stirs only for a voice", () => {
  const swim = () => {
    const swimmer = createOrbSwimmer(24_301);
    return Array.from({ length: 2000 }, (_, i) => swimmer.step((i % 100) / 100, i / 2000, 16));
  };
  const way = swim();
  expect(way).toEqual(swim());
  expect(Math.max(...way.map(({ x, y }) => Math.hypot(x, y)))).toBeLessThanOrEqual(0.66 + 1e-9);
  // Level i / 2000 must exceed 0.02, which 40 only equals.
  expect(way.map(({ force }) => force > 0).indexOf(true)).toBe(41);
});

test("faster syllables give a faster pace", () => {
  const paceOf = (syllablesPerSecond: number) => {
    const estimator = createSyllableRateEstimator();
    let rate = 0;
    for (let time = 0; time < 5000; time += 16) {
      // Each syllable is loud for its first 40%. At a rate of 0 the sound is loud throughout, so
      // old onsets leave the window and no new ones follow.
      const isLoud = ((time * syllablesPerSecond) / 1000) % 1 < 0.4;
      rate = estimator.push(isLoud ? 0.2 : 0.01, time);
    }
    return paceFromSyllableRate(rate);
  };
  const [silence, slow, fast] = [paceOf(0), paceOf(3), paceOf(6)];
  expect(silence).toBe(0);
  expect(slow).toBeCloseTo(0.3, 0);
  expect(fast).toBeGreaterThan(0.8);
});
