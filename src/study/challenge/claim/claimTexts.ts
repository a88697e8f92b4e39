import { errorBody, errorStatus } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";

const RESULT_ERRORS = new Map<string | undefined, MessageKey>([
  ["anonymous_attempt_not_yours", "challengeResult.notYours"],
  ["anonymous_attempt_not_claimed", "challengeResult.notClaimed"],
  ["anonymous_attempt_not_completed", "challengeResult.notCompleted"],
  ["anonymous_attempt_not_found", "challengeResult.notFoundResult"],
]);

export const isOthersResult = (error: unknown): boolean =>
  errorBody(error).error === "anonymous_attempt_not_yours";

/** Why a result does not show. */
export const challengeResultErrorText = (error: unknown, t: Translate): string =>
  t(RESULT_ERRORS.get(errorBody(error).error) ?? "challengeResult.loadFailed");

export type ClaimMode = "register" | "login";

/** Why the account for a result was not made or entered. */
export function claimErrorMessage(mode: ClaimMode, error: unknown, t: Translate): string {
  const status = errorStatus(error);
  const code = errorBody(error).error;
  if (code === "invalid_challenge_claim_token") return t("challengeResult.claimTokenInvalid");
  if (mode === "login") {
    return status === 401 ? t("auth.login.errorInvalidCredentials") : t("auth.login.errorGeneric");
  }
  if (status === 400) return code || t("auth.register.errorInvalidInfo");
  return t("auth.register.errorGeneric");
}
