import { queryOptions, type QueryKey } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import { createRequest, readJson } from "@/api/request";

const billingPlan = {
  plan_code: "",
  name: "",
  /** "subscription" renews by itself; anything else is bought once. */
  mode: "",
  ...maybe({ recurring_interval: "", unit_amount: 0, currency: "", duration_days: 0 }),
};
export type BillingPlan = typeof billingPlan & { purchasable?: boolean; recommended?: boolean };

const billingStatus = maybe({
  membership_tier_name: "",
  membership_expires_at: "",
  membership_source: "",
  subscription_status: "",
  subscription_plan_code: "",
  subscription_plan_name: "",
  current_period_end: "",
  last_one_time_purchase: maybe({ plan_code: "", paid_at: "" }),
});
export type BillingStatus = typeof billingStatus & {
  cancel_at_period_end?: boolean;
  has_stripe_customer?: boolean;
};

/** Replies carry their fields at the top level. What is no JSON counts as an empty record. */
export const billingRequest = createRequest({
  base: "/api/billing",
  headers: () => ({ "Content-Type": "application/json" }),
  read: async (response) => (await readJson(response)) ?? {},
  failure: (status) => `Billing request failed with ${status}`,
  code: { field: "code" },
});

async function listBillingPlans(): Promise<BillingPlan[]> {
  const { plans } = await billingRequest<{ plans?: unknown }>("/plans");
  return (readLike(plans ?? [], [billingPlan]) ?? []) as BillingPlan[];
}

async function getBillingStatus(): Promise<BillingStatus> {
  return (readLike(await billingRequest("/status"), billingStatus) ?? {}) as BillingStatus;
}

/** The card processor's own page, on which members change and end their subscription. */
export const createBillingPortalSession = () =>
  billingRequest<{ url?: string }>("/portal-session", { method: "POST" });

export const billingPlansQuery = () =>
  queryOptions({
    queryKey: ["billingPlans"],
    queryFn: listBillingPlans,
    staleTime: 300_000,
    retry: 3,
  });

export const billingStatusQuery = (email: string) =>
  queryOptions({
    queryKey: ["billingStatus", email],
    queryFn: getBillingStatus,
    staleTime: 30_000,
  });

/** What a new, a renewed or a longer membership makes out of date. */
export const MEMBERSHIP_KEYS: readonly QueryKey[] = [
  ["billingStatus"],
  ["myMembershipCapabilities"],
  ["myMembershipEntitlements"],
  ["myEntitlements"],
];
