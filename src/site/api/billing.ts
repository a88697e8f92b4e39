import { queryOptions, type QueryKey } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { maybe, readLike } from "@/api/readLike";
import { createRequest, readJson } from "@/api/request";
import { write } from "@/api/write";
import { safeLink } from "@/ui/safeLink";
import { resolveClientDistributionChannel, type DistributionChannel } from "./distributionChannel";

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

export async function getBillingStatus(): Promise<BillingStatus> {
  return (readLike(await billingRequest("/status"), billingStatus) ?? {}) as BillingStatus;
}

/** A membership that renews by itself: a further one would be paid twice. */
export const hasLiveSubscription = (status: BillingStatus | undefined): boolean =>
  ["active", "trialing"].includes(status?.subscription_status ?? "");

interface PaymentOrder {
  /** "direct_membership", "entitlement_card" or "reseller_topup". */
  purchase_kind: string;
  plan_code?: string;
  product_code?: string;
  quantity?: number;
  distribution_channel: DistributionChannel;
  /** The same for every try at one purchase: the backend then answers with the same payment. */
  idempotency_key: string;
}

/** Begins a payment. Its replies come in several forms, see `normalizePaymentContext`. */
export const createPaymentContext = (order: PaymentOrder) =>
  billingRequest("/payment-context", { method: "POST", json: order });

export const getPaymentContext = (id: string) =>
  billingRequest(`/payment-context?payment_context_id=${encodeURIComponent(id)}`);

export const createResellerTopUpPaymentContext = (
  planCode: string,
  quantity: number,
  idempotencyKey: string,
) =>
  createPaymentContext({
    purchase_kind: "reseller_topup",
    plan_code: planCode,
    quantity,
    distribution_channel: resolveClientDistributionChannel(),
    idempotency_key: idempotencyKey,
  });

/** A purchase in the Android shop, as the backend checks it there. */
export interface GooglePlayVerification {
  purchase_id: string;
  purchase_token: string;
  product_id: string;
}

async function sendGooglePlayPurchase(
  step: "verify" | "restore",
  { purchase_id, purchase_token, product_id }: GooglePlayVerification,
): Promise<void> {
  if (![purchase_id, purchase_token, product_id].every((field) => field.trim())) {
    const work = step === "verify" ? "verification" : "restoration";
    throw Object.assign(new Error(`Google Play purchase ${work} fields are required`), {
      code: "purchase_invalid",
    });
  }
  await billingRequest(`/google-play/${step}`, {
    method: "POST",
    json: { purchase_id, purchase_token, product_id },
  });
}

export const verifyGooglePlayPurchase = (purchase: GooglePlayVerification) =>
  sendGooglePlayPurchase("verify", purchase);

export const restoreGooglePlayPurchase = (purchase: GooglePlayVerification) =>
  sendGooglePlayPurchase("restore", purchase);

/** Yields the address of the card processor's page on which members change and end a subscription. */
export const billingPortalWrite = write(async () => {
  const asked = billingRequest<{ url?: string }>("/portal-session", { method: "POST" });
  const { url } = await withDeadline(asked);
  const address = safeLink(url ?? "");
  if (!address) throw new Error("createBillingPortalSession failed");
  return address;
});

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
    // What was bought in another tab must not be on sale in this one.
    refetchOnWindowFocus: true,
  });

/** What a new, a renewed or a longer membership makes out of date. */
export const MEMBERSHIP_KEYS: readonly QueryKey[] = [
  ["billingStatus"],
  ["myMembershipCapabilities"],
  ["myMembershipEntitlements"],
  ["myEntitlements"],
];
