import { isValid } from "date-fns";
import { readTime } from "@/i18n/readTime";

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

/** What is no time stays as it came. */
const formatter =
  (format: (date: Date) => string) =>
  (time: Time, missing: string = "—") => {
    const date = readTime(time);
    if (!time) return missing;
    return isValid(date) ? format(date) : String(time);
  };

/** Local time to the second, the Chinese way. */
export const formatAdminLocaleTime = formatter((date) => chineseTime.format(date));

/** The browser's own way to write a time. */
export const formatBrowserTime = formatter((date) => date.toLocaleString());

export function formatUtcDateTime(time: Time): string {
  const date = readTime(time);
  return isValid(date) ? `${chineseUtcTime.format(date)} UTC` : "—";
}
