import { errorBody, errorStatus } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";

export const MIN_PASSWORD_LENGTH = 8;

/** What stands in the way of sending the form. */
export function passwordProblem(password: string, confirmation: string): MessageKey | null {
  if (password.length < MIN_PASSWORD_LENGTH) return "auth.register.errorPasswordLength";
  return password === confirmation ? null : "auth.register.errorPasswordMismatch";
}

export function registrationProblem(error: unknown, t: Translate): string {
  if (errorStatus(error) === 409) return t("auth.register.errorEmailTaken");
  if (errorStatus(error) !== 400) return t("auth.register.errorGeneric");
  return errorBody(error).error || t("auth.register.errorInvalidInfo");
}
