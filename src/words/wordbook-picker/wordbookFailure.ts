import { QuotaError } from "@/api/quotaError";
import { asErrorLike, errorBody, isAuthRequiredError } from "@/api/serviceError";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { getMembershipUpsellMessage } from "@/session/membershipUpsell";
import { readableMessage } from "@/session/readableMessage";
import { dailyLimitUpsellText } from "./quotaTexts";

interface Texts {
  t: Translate;
  tn: TranslateCount;
}

/**
 * What the learner sees when a word or a new wordbook was refused: a short notice or, where a
 * membership is missing, the offer. An empty text leaves the offer's own description in place.
 */
export function wordbookFailure(
  error: unknown,
  texts: Texts,
  fallback: MessageKey,
): { kind: "upsell" | "toast"; text: string } {
  const { t } = texts;
  const dailyLimit = dailyLimitUpsellText(error, texts);
  if (dailyLimit !== null) return { kind: "upsell", text: dailyLimit };
  if (isAuthRequiredError(error)) {
    return { kind: "toast", text: t("library.addToWordbook.sessionExpired") };
  }
  const body = errorBody(error);
  // Words are refused for other reasons too; a bare refusal to make a wordbook has only this one.
  const trustBareStatus = !(error instanceof QuotaError);
  if (getMembershipUpsellMessage(error, { trustBareStatus }) !== null) {
    const feature = body.feature ?? asErrorLike(error).feature;
    const isCustom = feature === "create_custom_wordbook";
    return {
      kind: "upsell",
      text: isCustom ? t("library.addToWordbook.customWordbooksPaidOnly") : "",
    };
  }
  const isClosed = body.reason === "wordbook_not_writable";
  return {
    kind: "toast",
    text: isClosed
      ? body.message || t("library.addToWordbook.notWritable")
      : readableMessage(error, t(fallback)),
  };
}
