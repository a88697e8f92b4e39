import { expect, test } from "vitest";
import { buildConsumptionHeatmap, heatmapLevels } from "./consumptionHeatmap";
import { formatLedgerDuration } from "./ledgerTexts";

test.each([
  ["Saturday", "2026-07-04T23:59:59Z", 91, 13],
  ["Friday", "2026-07-03T00:00:00Z", 90, 13],
  ["Sunday", "2026-07-05T12:00:00Z", 92, 14],
])("on a %s the weeks are whole but for the last", (_day, now, cells, weeks) => {
  const grid = buildConsumptionHeatmap([{ day: now.slice(0, 10), consumed: 7 }], Date.parse(now));
  expect(grid).toHaveLength(weeks);
  expect(grid.flat()).toHaveLength(cells);
  expect(grid.flat().at(-1)).toEqual({ date: now.slice(0, 10), consumed: 7 });
});

test.each([
  [[5], [1]],
  [
    [1, 2, 3, 4],
    [1, 1, 2, 3],
  ],
  [
    [1, 2, 3, 4, 5],
    [1, 1, 2, 3, 4],
  ],
  [
    [0, -2],
    [0, 0],
  ],
])("days with %j points have the levels %j", (amounts, levels) => {
  const days = amounts.map((consumed, index) => ({ day: `2026-07-0${index + 1}`, consumed }));
  const levelOf = heatmapLevels(buildConsumptionHeatmap(days, Date.parse("2026-07-09T00:00:00Z")));
  expect(amounts.map(levelOf)).toEqual(levels);
});

test.each([
  [59_499, "59 秒"],
  [59_500, "1 分 0 秒"],
  [3_600_000, "1 小时 0 分 0 秒"],
  [null, "0 秒"],
])("%j ms last %s", (duration, text) => {
  expect(formatLedgerDuration(duration)).toBe(text);
});
