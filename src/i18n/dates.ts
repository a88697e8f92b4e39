import { format, isValid } from "date-fns";
import type { Locale } from "./locale";
import { readTime } from "./readTime";

/** A calendar day the way the language writes it, or a dash without one. */
export function formatDay(time: string | null | undefined, locale: Locale): string {
  const date = readTime(time);
  return Number.isNaN(date.getTime()) ? "—" : date.toLocaleDateString(locale);
}

/** Local time to the minute, the same in every language. */
export function formatMinute(time: string | null | undefined): string {
  const date = readTime(time);
  return isValid(date) ? format(date, "yyyy-MM-dd HH:mm") : "—";
}
