import { isValid } from "date-fns";

type Time = string | number | null | undefined;

const read = (time: Time) => new Date(time || Number.NaN);

const chineseTime = new Intl.DateTimeFormat("zh-CN", {
  dateStyle: "short",
  timeStyle: "medium",
  hourCycle: "h23",
});
const chineseUtcTime = new Intl.DateTimeFormat("zh-CN", {
  dateStyle: "short",
  timeStyle: "medium",
  hourCycle: "h23",
  timeZone: "UTC",
});

/** Local time to the second, the Chinese way; what is no time stays as it came. */
export function formatAdminLocaleTime(time: Time, missing = "—"): string {
  const date = read(time);
  if (!time) return missing;
  return isValid(date) ? chineseTime.format(date) : String(time);
}

export function formatUtcDateTime(time: Time): string {
  const date = read(time);
  return isValid(date) ? `${chineseUtcTime.format(date)} UTC` : "—";
}
