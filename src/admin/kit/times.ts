import { isValid } from "date-fns";
import { readTime } from "@/i18n/dates";

type Time = string | number | null | undefined;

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
  const date = readTime(time);
  if (!time) return missing;
  return isValid(date) ? chineseTime.format(date) : String(time);
}

export function formatUtcDateTime(time: Time): string {
  const date = readTime(time);
  return isValid(date) ? `${chineseUtcTime.format(date)} UTC` : "—";
}
