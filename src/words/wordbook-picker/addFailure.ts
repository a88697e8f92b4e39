import { asErrorLike, errorBody, isAuthRequiredError } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import { getMembershipUpsellMessage } from "@/session/membershipUpsell";
import { dailyLimitUpsellText } from "@/study/api/wordbooks";
import { readableMessage } from "@/session/readableMessage";

interface Texts {
  t: Translate;
  tn: TranslateCount;
}

/** What the learner sees: the offer to upgrade, or a short notice. */
export type WordbookFailure = { kind: "upsell" | "toast"; text: string };

/**
 * Null: no membership is missing. An empty text: one is missing, and the offer's own description
 * says enough. Any other text takes the place of that description.
 */
export function customWordbookPaywallText(
  error: unknown,
  options: { trustBareStatus: boolean },
  t: Translate,
): string | null {
  if (getMembershipUpsellMessage(error, options) === null) return null;
  const feature = errorBody(error).feature ?? asErrorLike(error).feature;
  return feature === "create_custom_wordbook"
    ? t("library.addToWordbook.customWordbooksPaidOnly")
    : "";
}

const toast = (text: string): WordbookFailure => ({ kind: "toast", text });

/** A session that has ended, or a membership that is missing; null for anything else. */
function accountFailure(
  error: unknown,
  t: Translate,
  trustBareStatus: boolean,
): WordbookFailure | null {
  if (isAuthRequiredError(error)) return toast(t("library.addToWordbook.sessionExpired"));
  const text = customWordbookPaywallText(error, { trustBareStatus }, t);
  return text === null ? null : { kind: "upsell", text };
}

export const createFailure = (error: unknown, { t }: Texts): WordbookFailure =>
  accountFailure(error, t, true) ??
  toast(readableMessage(error, t("library.addToWordbook.createFailed")));

export function addFailure(
  error: unknown,
  texts: Texts,
  fallback: MessageKey = "library.addToWordbook.addFailed",
): WordbookFailure {
  const { t } = texts;
  const dailyLimit = dailyLimitUpsellText(error, texts);
  if (dailyLimit !== null) return { kind: "upsell", text: dailyLimit };
  const account = accountFailure(error, t, false);
  if (account) return account;
  const body = errorBody(error);
  if (body.reason === "wordbook_not_writable") {
    return toast(body.message || t("library.addToWordbook.notWritable"));
  }
  return toast(readableMessage(error, t(fallback)));
}
