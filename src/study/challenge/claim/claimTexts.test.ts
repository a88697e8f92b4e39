import { expect, test } from "vitest";
import { challengeResultErrorText, claimErrorMessage, type ClaimMode } from "./claimTexts";

const t = (key: string) => key;

test.each<[ClaimMode, number, string | undefined, string]>([
  ["register", 400, "invalid_challenge_claim_token", "challengeResult.claimTokenInvalid"],
  ["login", 400, "invalid_challenge_claim_token", "challengeResult.claimTokenInvalid"],
  ["login", 401, "invalid_credentials", "auth.login.errorInvalidCredentials"],
  ["login", 400, "Bad request", "auth.login.errorGeneric"],
  ["register", 400, "That name is too long.", "That name is too long."],
  ["register", 400, undefined, "auth.register.errorInvalidInfo"],
  ["register", 500, "Down", "auth.register.errorGeneric"],
])("%s, %i %s", (mode, status, error, text) => {
  expect(claimErrorMessage(mode, { status, data: { error } }, t)).toBe(text);
});

test.each([
  ["anonymous_attempt_not_yours", "challengeResult.notYours"],
  [undefined, "challengeResult.loadFailed"],
])("a result refused with %s", (error, text) => {
  expect(challengeResultErrorText({ data: { error } }, t)).toBe(text);
});
