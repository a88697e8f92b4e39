const DAY_MS = 24 * 60 * 60 * 1000;
const SPAN_DAYS = 90;

export interface HeatmapCell {
  /** A UTC date, such as "2026-03-01". */
  date: string;
  consumed: number;
}

const utcDayOf = (time: number) => new Date(time).toISOString().slice(0, 10);

/** Weeks from Sunday to Saturday, up to today. */
export function buildConsumptionHeatmap(
  days: readonly { day: string; consumed?: number | null }[],
  now = Date.now(),
): HeatmapCell[][] {
  const consumedOn = new Map(days.map(({ day, consumed }) => [day, Number(consumed) || 0]));
  const today = Math.floor(now / DAY_MS) * DAY_MS;
  const first = today - (SPAN_DAYS - 1) * DAY_MS;
  const weeks: HeatmapCell[][] = [];
  for (let day = first - new Date(first).getUTCDay() * DAY_MS; day <= today; day += DAY_MS) {
    const date = utcDayOf(day);
    if (new Date(day).getUTCDay() === 0) weeks.push([]);
    weeks.at(-1)?.push({ date, consumed: consumedOn.get(date) ?? 0 });
  }
  return weeks;
}

/** How strongly an amount is drawn, from 0 to 4: by quarters of the days that had any. */
export function heatmapLevels(weeks: readonly HeatmapCell[][]): (consumed: number) => number {
  const amounts = weeks
    .flat()
    .map(({ consumed }) => consumed)
    .filter((consumed) => consumed > 0)
    .toSorted((a, b) => a - b);
  const last = amounts.length - 1;
  const thresholds = [0.25, 0.5, 0.75].map(
    (part) => amounts[Math.min(last, Math.floor(amounts.length * part))] ?? 0,
  );
  return (consumed) =>
    consumed > 0 ? 1 + thresholds.filter((threshold) => consumed > threshold).length : 0;
}
