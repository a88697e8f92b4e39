import type { Locale } from "@/i18n/locale";
import { readTime } from "@/i18n/readTime";

/** The day as the language writes it, with the time of a 24-hour clock. */
export function formatSessionDateTime(time: string | null | undefined, locale: Locale): string {
  const date = readTime(time);
  if (Number.isNaN(date.getTime())) return "—";
  return date.toLocaleString(locale, {
    year: "numeric",
    month: "numeric",
    day: "numeric",
    hour: "2-digit",
    minute: "2-digit",
    // `hour12: false` has midnight as 24.
    hourCycle: "h23",
  });
}
