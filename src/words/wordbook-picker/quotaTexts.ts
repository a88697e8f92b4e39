import { QuotaError } from "@/api/quotaError";
import { ServiceError } from "@/api/serviceError";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import type { DailyAddWordsUsage } from "../api/wordbooks";

interface Texts {
  t: Translate;
  tn: TranslateCount;
}

/** The line that tells how many words may still be added today; null when the reply does not. */
export function dailyUsageText(usage: DailyAddWordsUsage, { t, tn }: Texts): string | null {
  const { limited, remaining, limit } = usage;
  if (limited === false) return t("library.addToWordbook.unlimitedDaily");
  if (!limited || typeof remaining !== "number") return null;
  return remaining > 0
    ? tn("library.addToWordbook.remainingToday", remaining)
    : tn("library.addToWordbook.limitReachedToday", limit ?? 0);
}

/** The upgrade offer for an addition beyond today's quota; null for any other error. */
export function dailyLimitUpsellText(error: unknown, { t, tn }: Texts): string | null {
  if (!(error instanceof ServiceError) || error.reason !== "daily_add_words_limit_reached") {
    return null;
  }
  const limit = error instanceof QuotaError ? error.limit : null;
  return limit === null
    ? t("library.addToWordbook.dailyLimitReachedNoCount")
    : tn("library.addToWordbook.dailyLimitReached", limit);
}
