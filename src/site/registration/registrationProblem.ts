import { errorBody, errorStatus } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";

export const MIN_PASSWORD_LENGTH = 8;

/** A text of ours, which follows the page's language, or the server's own wording. */
export type RegistrationProblem = { key: MessageKey } | { text: string };

/** What stands in the way of sending the form. */
export function passwordProblem(
  password: string,
  confirmation: string,
): RegistrationProblem | null {
  if (password.length < MIN_PASSWORD_LENGTH) return { key: "auth.register.errorPasswordLength" };
  if (password !== confirmation) return { key: "auth.register.errorPasswordMismatch" };
  return null;
}

export function registrationProblem(error: unknown): RegistrationProblem {
  if (errorStatus(error) === 409) return { key: "auth.register.errorEmailTaken" };
  if (errorStatus(error) !== 400) return { key: "auth.register.errorGeneric" };
  const text = errorBody(error).error;
  return text ? { text } : { key: "auth.register.errorInvalidInfo" };
}
