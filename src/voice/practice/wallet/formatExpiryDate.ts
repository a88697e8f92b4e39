import { readTime } from "@/i18n/readTime";

/** A short date in the reader's language; null for what is no date. */
export function formatExpiryDate(value: string | null, locale: string): string | null {
  const date = readTime(value);
  if (Number.isNaN(date.getTime())) return null;
  const parts = { year: "numeric", month: "short", day: "numeric" } as const;
  return new Intl.DateTimeFormat(locale, parts).format(date);
}
