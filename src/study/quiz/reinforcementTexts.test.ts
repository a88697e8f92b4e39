import { expect, test } from "vitest";
import { RequestError } from "@/api/request";
import type { ErrorBody } from "@/api/serviceError";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import { ReinforcementError } from "@/study/api/reinforcement";
import {
  formatReinforcementQuota,
  getLimitUpsellText,
  getReinforcementErrorDetail,
  getSubmitErrorText,
} from "./reinforcementTexts";

const t: Translate = (key) => key.replace("review.reinforcement.", "");
const tn: TranslateCount = (key, count) => `${t(key as never)} ${count}`;

/** As the client throws it for a reply with this body. */
const refusal = (body: ErrorBody) => {
  const message = body.error ?? "Local API POST /functions/x/invoke failed with HTTP 403";
  return new ReinforcementError(new RequestError(message, 403, { ok: false, ...body }), "failed");
};

const QUESTIONS = "daily_reinforcement_limit";
const ROUNDS = "daily_reinforcement_rounds_limit";

test.each([
  [{ reason: `${QUESTIONS}_reached` }, "upsellDefault", ""],
  [{ feature: QUESTIONS, error: `${QUESTIONS}_reached` }, "upsellDefault", ""],
  [{ feature: QUESTIONS, reason: "quota", message: "今日已用完" }, "今日已用完", "今日已用完"],
  [
    { reason: `${ROUNDS}_reached`, error: "Two rounds a day" },
    "Two rounds a day",
    "Two rounds a day",
  ],
  [{ feature: ROUNDS }, "roundsUpsellDefault", ""],
  [{ message: "今日已用完" }, null, ""],
])("the upgrade offer and the detail for %j", (body, offer, detail) => {
  expect(getLimitUpsellText(refusal(body), t)).toBe(offer);
  expect(getReinforcementErrorDetail(refusal(body))).toBe(detail);
});

test.each([
  [{ error: "session_already_completed" }, "alreadySubmitted"],
  [{ error: "session_already_completed", message: "Handed in before." }, "alreadySubmitted"],
  [{ message: "Something else" }, "submitFailed"],
])("a submission refused with %j", (body, text) => {
  expect(getSubmitErrorText(refusal(body), t)).toBe(text);
});

test.each([
  [undefined, ""],
  [{ limited: false, remaining: 0 }, "quotaUnlimited"],
  [{ limited: true, remaining: 0 }, "quotaExhausted"],
  [{ limited: true, remaining: 3 }, "quotaRemaining 3"],
])("the quota line for %j", (usage, text) => {
  expect(formatReinforcementQuota(usage, { t, tn })).toBe(text);
});
