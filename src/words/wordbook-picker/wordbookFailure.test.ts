import "@/i18n/loadAllMessages";
import { expect, test } from "vitest";
import { QuotaError } from "@/api/quotaError";
import { RequestError } from "@/api/request";
import { toServiceError } from "@/api/serviceError";
import { translate, translateCount } from "@/i18n/translate";
import { dailyUsageText } from "./quotaTexts";
import { wordbookFailure } from "./wordbookFailure";

const texts = {
  t: (key: string, params?: Record<string, string | number>) => translate("en", key, params),
  tn: (key: string, count: number) => translateCount("en", key, count),
};

const refusal = (status: number, body: Record<string, unknown>) =>
  new RequestError("refused", status, { ok: false, ...body });

const limit = { error: "limit", reason: "daily_add_words_limit_reached" };
const paywall = { error: "membership_required" };
const locked = { error: "locked", reason: "wordbook_not_writable" };

test.each([
  // The quota comes first: such a refusal may name a missing membership as well.
  [
    "upsell",
    /you can add 1 new word per day/,
    refusal(403, { ...limit, membership_required: true, limit: 1 }),
  ],
  ["upsell", /today's new-word quota is used up/, refusal(403, limit)],
  ["toast", /session has expired/, refusal(401, {})],
  [
    "upsell",
    /^Registered members/,
    refusal(403, { ...paywall, feature: "create_custom_wordbook" }),
  ],
  ["upsell", /^$/, refusal(403, { ...paywall, feature: "premium_lists" })],
  ["toast", /^This wordbook is not writable$/, refusal(403, locked)],
  ["toast", /^Closed$/, refusal(403, { ...locked, message: "Closed" })],
  ["toast", /^Forbidden$/, refusal(403, { error: "Forbidden" })],
  ["toast", /^Failed to add/, new TypeError("Failed to fetch")],
])("a failed addition shows as %s %s", (kind, text, error) => {
  const refused = new QuotaError(error, "addWordToWordbook failed");
  const shown = wordbookFailure(refused, texts, "library.addToWordbook.addFailed");
  expect(shown).toEqual({ kind, text: expect.stringMatching(text) });
});

test("for creating a wordbook, a bare refusal means that a membership is missing", () => {
  const error = toServiceError(refusal(403, { error: "Forbidden" }), "createWordbook failed");
  const shown = wordbookFailure(error, texts, "library.addToWordbook.createFailed");
  expect(shown).toEqual({ kind: "upsell", text: "" });
});

test("today's quota is told only as far as it is known", () => {
  const lineOf = (usage: object) => dailyUsageText(usage, texts);
  expect([{}, { limited: null }, { limited: true, limit: 3 }].map(lineOf)).toEqual([
    null,
    null,
    null,
  ]);
  expect(lineOf({ limited: false })).toBe("Unlimited daily additions");
  expect(lineOf({ limited: true, remaining: 0, limit: 3 })).toMatch(/quota of 3 new words is used/);
});
