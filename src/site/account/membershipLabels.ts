import type { MessageKey } from "@/i18n/translate";

type Labels = ReadonlyMap<string | null | undefined, MessageKey>;

/** Where one period of a membership comes from. */
export const PERIOD_SOURCE_KEYS: Labels = new Map([
  ["manual", "account.membership.sourceManual"],
  ["stripe_one_time", "account.membership.sourceOneTime"],
  ["stripe_subscription", "account.membership.sourceSubscription"],
  ["membership_card", "account.membership.sourceMembershipCard"],
]);

/** Where a membership as a whole comes from. */
export const MEMBERSHIP_SOURCE_KEYS: Labels = new Map([
  ...PERIOD_SOURCE_KEYS,
  ["mixed", "account.membership.sourceMixed"],
]);

export const PLAN_KEYS: Labels = new Map([
  ["monthly_subscription", "account.membership.subscriptionPlanMonthly"],
  ["yearly_subscription", "account.membership.subscriptionPlanYearly"],
]);
