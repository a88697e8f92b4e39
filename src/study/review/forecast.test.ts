import { expect, test } from "vitest";
import { buildForecast } from "./forecast";

test("a forecast marks days above 0.6 of the peak, names later days by date and ends at 61 days", () => {
  const probe = {
    date_counts: [
      { day_offset: 0, count: 9 },
      { day_offset: 1, count: 10 },
      { day_offset: 2, count: 6 },
      { day_offset: 8, count: 7 },
    ],
  };
  const { days, peak } = buildForecast(probe, 90, new Date(2026, 11, 28));
  expect(peak).toBe(10);
  expect(days).toHaveLength(61);
  expect(days[0]).toMatchObject({ count: 9, tone: "today" });
  expect(days.slice(1, 9).map(({ count, label, tone }) => [count, label, tone])).toEqual([
    [10, "+1d", "busy"],
    [6, "+2d", "quiet"],
    [0, "+3d", "quiet"],
    [0, "+4d", "quiet"],
    [0, "+5d", "quiet"],
    [0, "+6d", "quiet"],
    [0, "1/4", "quiet"],
    [7, "1/5", "busy"],
  ]);
});
