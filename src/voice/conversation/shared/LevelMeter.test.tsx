// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LevelMeter } from "./LevelMeter";

beforeEach(() => {
  // React expects this flag wherever act is used.
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("the meter shows what was heard without a render, and rests when nobody listens", () => {
  const container = document.createElement("div");
  const root = createRoot(container);
  // Heights are the root of four times the level: 0.25 gives 100 %, 0.01 gives 20 %, NaN counts as
  // 0 and rests at 3 %, and 9 is cut to 100 %.
  const levels = [0.25, 0.01, NaN, 9];
  const show = (active: boolean) =>
    act(() => root.render(<LevelMeter active={active} level={() => levels.shift() ?? 0} />));
  const heights = () =>
    [...container.querySelectorAll("span")].map(({ style }) =>
      Math.round(parseFloat(style.height)),
    );

  show(true);
  // Four samples at 70 ms each, so 28 of the 32 bars stay at rest.
  vi.advanceTimersByTime(4 * 70);
  expect(heights()).toEqual([...Array<number>(28).fill(3), 100, 20, 3, 100]);

  show(false);
  expect(heights()).toEqual(Array(32).fill(3));
  // The effect's cleanup must have cleared the interval.
  expect(vi.getTimerCount()).toBe(0);
  act(() => root.unmount());
});
