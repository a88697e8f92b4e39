import { formatDistance, type Locale as DateLocale } from "date-fns";
import { enUS } from "date-fns/locale/en-US";
import { zhCN } from "date-fns/locale/zh-CN";
import { zhTW } from "date-fns/locale/zh-TW";
import type { Locale } from "@/i18n/locale";
import { readTime } from "@/i18n/readTime";

export const DATE_LOCALES: Record<Locale, DateLocale> = { en: enUS, "zh-CN": zhCN, "zh-TW": zhTW };

/** Such as "5 minutes ago"; empty for what is no time. */
export function formatRelativeTime(timestamp: string | null | undefined, locale: DateLocale) {
  const time = readTime(timestamp).getTime();
  if (Number.isNaN(time)) return "";
  const now = Date.now();
  // A device whose clock is slow must not see what was just written in the future.
  return formatDistance(Math.min(time, now), now, { addSuffix: true, locale });
}
