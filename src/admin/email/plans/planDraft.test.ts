/*
 * Pins down how a plan name becomes a key and how a draft becomes the payload, including the order
 * in which a faulty campaign is rejected. The cases share one valid broadcast draft and override
 * only what they are about.
 */
import { expect, test } from "vitest";
import { buildEmailPlanPayload, CAMPAIGN, EMAIL_PLAN_DEFAULTS, slugifyPlanKey } from "./planDraft";

/**
 * The spaces around the name and the capitals in the key are deliberate input: the payload must
 * come out as "Spring" and "spring_gift".
 */
const draft = {
  ...EMAIL_PLAN_DEFAULTS,
  name: " Spring ",
  plan_key: "Spring_Gift",
  template_key: "gift",
};

// The Chinese name has no usable character, so the fixed fallback is expected. "2024 Spring" needs
// a prefix to begin with a letter, and "A" a suffix to reach two characters.
test.each([
  ["Product announcement", "product_announcement"],
  ["newMemberGift", "new_member_gift"],
  ["会员通知", "new_plan"],
  ["2024 Spring", "plan_2024_spring"],
  ["A", "a_plan"],
  ["x".repeat(100), "x".repeat(80)],
  ["__a__b__", "a_b"],
])("the name %j proposes %j", (name, key) => {
  expect(slugifyPlanKey(name)).toBe(key);
});

test("addresses are read however they are separated, and hidden benefit fields are not sent", () => {
  // The snapshot "[" is broken JSON. The build still succeeds because a broadcast never reads it.
  const plan = buildEmailPlanPayload({
    ...draft,
    recipient_emails: "A@x.com; b@x.com,\n\n c@X.com；d@x.com，e@x.com <e@x.com>",
    activation_benefit_snapshot: "[",
  });
  expect(plan).toMatchObject({
    name: "Spring",
    plan_key: "spring_gift",
    // The last one is one person, to whom one mail goes.
    recipients: ["a@x.com", "b@x.com", "c@x.com", "d@x.com", "e@x.com <e@x.com>"],
    scheduled_at: null,
  });
  expect(plan).not.toHaveProperty("recipient_json");
});

test("a campaign needs a readable benefit", () => {
  // "0" days counts as not given, hence the 90 expected below.
  const campaign = { ...draft, plan_type: CAMPAIGN, activation_claim_validity_days: "0" };
  expect(buildEmailPlanPayload(campaign).recipient_json).toEqual({
    benefit_type: "membership_month",
    benefit_snapshot: { tier_code: "basic", duration_days: 30 },
    claim_validity_days: 90,
  });
  const build = (changes: object) => () => buildEmailPlanPayload({ ...campaign, ...changes });
  // Both benefit fields are bad here, and the snapshot is the one reported, since it is checked
  // first.
  expect(build({ activation_benefit_snapshot: "[]", activation_benefit_type: "" })).toThrow(
    "必须是 JSON 对象",
  );
  expect(build({ activation_benefit_type: " " })).toThrow("benefit type");
  expect(build({ plan_key: "1st" })).toThrow("slug");
});
