import { asErrorLike, errorBody } from "@/api/serviceError";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import {
  isQuestionLimitError,
  isRoundsLimitError,
  type ReinforcementUsage,
} from "@/study/api/reinforcement";

interface Texts {
  t: Translate;
  tn: TranslateCount;
}

const isUsedUp = (usage: Partial<ReinforcementUsage> | undefined): boolean =>
  usage?.limited === true && !(Number(usage.remaining) > 0);

export function formatReinforcementQuota(
  usage: Partial<ReinforcementUsage> | undefined,
  { t, tn }: Texts,
): string {
  if (!usage) return "";
  if (!usage.limited) return t("review.reinforcement.quotaUnlimited");
  return isUsedUp(usage)
    ? t("review.reinforcement.quotaExhausted")
    : tn("review.reinforcement.quotaRemaining", Number(usage.remaining));
}

/** What a refusal says about itself; empty for a mere failure. */
export const getReinforcementErrorDetail = (error: unknown): string =>
  asErrorLike(error).reason ? readableMessage(error, "") : "";

/** The upgrade offer when one of the day's limits is reached; null for any other error. */
export function getLimitUpsellText(error: unknown, t: Translate): string | null {
  if (isQuestionLimitError(error)) {
    return readableMessage(error, t("review.reinforcement.upsellDefault"));
  }
  if (isRoundsLimitError(error)) {
    return readableMessage(error, t("review.reinforcement.roundsUpsellDefault"));
  }
  return null;
}

export const isAlreadySubmitted = (error: unknown): boolean =>
  [errorBody(error).error, asErrorLike(error).message].includes("session_already_completed");

export const getSubmitErrorText = (error: unknown, t: Translate): string =>
  isAlreadySubmitted(error)
    ? t("review.reinforcement.alreadySubmitted")
    : t("review.reinforcement.submitFailed");
