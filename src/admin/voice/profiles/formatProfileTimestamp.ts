import { isValid } from "date-fns";
import { readTime } from "@/i18n/readTime";

const BARE_DATE = /^\d{4}-\d{2}-\d{2}$/;

/** A bare date is that day where the reader is, and not in UTC. */
export function formatProfileTimestamp(time: string | null | undefined, locale: string): string {
  if (!time) return "—";
  const date = readTime(BARE_DATE.test(time) ? `${time}T00:00` : time);
  if (!isValid(date)) return time;
  return new Intl.DateTimeFormat(locale, { dateStyle: "medium", timeStyle: "short" }).format(date);
}
