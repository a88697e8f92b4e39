import { addDays } from "date-fns";
import { SCHEDULE_PROBE_WINDOW_DAYS, type ScheduleProbe } from "@/study/api/reviewSchedule";

export interface ForecastDay {
  offset: number;
  count: number;
  /** "+3d" in the first week, month/day after it; today is named by the chart. */
  label: string;
  tone: "today" | "busy" | "quiet";
}

/** From this share of the fullest day on, a day stands out. */
const BUSY_SHARE = 0.6;
const DAYS_NAMED_BY_DISTANCE = 7;

export function buildForecast(
  probe: Partial<ScheduleProbe> | undefined,
  days: number,
  today: Date,
): { days: ForecastDay[]; peak: number } {
  const counts = new Map((probe?.date_counts ?? []).map((day) => [day.day_offset, day.count]));
  const shown = Array.from({ length: Math.min(days, SCHEDULE_PROBE_WINDOW_DAYS) }, (_, offset) => ({
    offset,
    count: counts.get(offset) ?? 0,
  }));
  const peak = Math.max(1, ...shown.map(({ count }) => count));

  const label = (offset: number) => {
    const date = addDays(today, offset);
    return offset < DAYS_NAMED_BY_DISTANCE
      ? `+${offset}d`
      : `${date.getMonth() + 1}/${date.getDate()}`;
  };
  const tone = (offset: number, count: number) => {
    if (offset === 0) return "today";
    return count > BUSY_SHARE * peak ? "busy" : "quiet";
  };
  return {
    days: shown.map(({ offset, count }) => ({
      offset,
      count,
      label: label(offset),
      tone: tone(offset, count),
    })),
    peak,
  };
}
