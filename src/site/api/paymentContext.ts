import { isRecord } from "@/api/readLike";

type Fields = Record<string, unknown>;

/** A record and the names that a value may have in it, the best one first. */
type Source = readonly [record: Fields, ...names: string[]];

const values = (sources: readonly Source[]) =>
  sources.flatMap(([record, ...names]) => names.map((name) => record[name]));

/** The first value that says something; false, 0 and an empty text do not. */
function text(...sources: Source[]): string | null {
  const value = values(sources).find(Boolean);
  return typeof value === "string" || typeof value === "number" ? String(value) : null;
}

/** The first value that is there, be it 0. */
function amount(...sources: Source[]): number | null {
  const value = values(sources).find((candidate) => (candidate ?? null) !== null);
  const number = typeof value === "string" && value.trim() ? Number(value) : value;
  return typeof number === "number" && Number.isFinite(number) ? number : null;
}

const firstRecord = (...candidates: unknown[]): Fields => candidates.find(isRecord) ?? {};

const STORE_PRODUCT_ID = ["store_product_id", "storeProductId"] as const;
const GOOGLE_PRODUCT_ID = ["google_play_product_id", "googlePlayProductId"] as const;
const BASE_PLAN_ID = ["store_base_plan_id", "storeBasePlanId"] as const;
const OFFER_ID = ["store_offer_id", "storeOfferId"] as const;
const ACCOUNT_ID = ["obfuscated_account_id", "obfuscatedAccountId"] as const;

function readProduct(reply: Fields, context: Fields) {
  const product = firstRecord(
    context.product,
    context.plan,
    reply.product,
    reply.plan,
    context.plan_code ? context : null,
  );
  const inStore = firstRecord(
    context.store_product,
    context.storeProduct,
    reply.store_product,
    reply.storeProduct,
  );
  return {
    ...product,
    plan_code: text(
      [product, "plan_code", "planCode"],
      [context, "plan_code"],
      [reply, "plan_code"],
    ),
    product_code: text(
      [product, "product_code", "productCode"],
      [context, "product_code"],
      [reply, "product_code"],
    ),
    name: text([product, "name", "product_name"], [context, "product_name"]),
    /** In minor units. */
    unit_amount: amount([product, "unit_amount", "amount"], [context, "unit_amount"]),
    currency: text([product, "currency"], [context, "currency"]),
    /** "subscription" renews by itself; anything else is bought once. */
    mode: text([product, "mode"], [context, "mode"]),
    recurring_interval: text(
      [product, "recurring_interval", "recurringInterval"],
      [context, "recurring_interval"],
    ),
    duration_days: amount([product, "duration_days", "durationDays"], [context, "duration_days"]),
    /** Within so many days a card must be used. */
    claim_validity_days: amount(
      [product, "claim_validity_days", "claimValidityDays"],
      [context, "claim_validity_days"],
    ),
    store_product_id: text(
      [product, ...STORE_PRODUCT_ID, ...GOOGLE_PRODUCT_ID],
      [context, ...STORE_PRODUCT_ID, ...GOOGLE_PRODUCT_ID],
      [inStore, ...STORE_PRODUCT_ID],
      [reply, ...STORE_PRODUCT_ID, ...GOOGLE_PRODUCT_ID],
    ),
    store_base_plan_id: text(
      [product, ...BASE_PLAN_ID],
      [context, ...BASE_PLAN_ID],
      [inStore, ...BASE_PLAN_ID],
    ),
    store_offer_id: text([product, ...OFFER_ID], [context, ...OFFER_ID], [inStore, ...OFFER_ID]),
    /** The buyer, as the Android shop is to know him. */
    obfuscated_account_id: text([product, ...ACCOUNT_ID], [context, ...ACCOUNT_ID]),
  };
}

export type PaymentProduct = ReturnType<typeof readProduct>;

/** The backend's record of one purchase attempt, whichever form its reply has. */
export function normalizePaymentContext(given: unknown) {
  const reply = firstRecord(given);
  const context = firstRecord(reply.payment_context, reply.paymentContext, reply.context, reply);
  const provider = ["payment_provider", "paymentProvider"] as const;
  return {
    /** "stripe" takes cards, "google_play" is the Android shop; no other can be used here. */
    paymentProvider: text(
      [context, ...provider],
      [reply, ...provider],
      [context, "provider"],
      [reply, "provider"],
    ),
    provider: text([context, ...provider, "provider"], [reply, ...provider, "provider"]),
    checkoutMode: text([context, "checkout_mode", "checkoutMode"], [reply, "checkout_mode"]),
    paymentContextId: text(
      [context, "payment_context_id", "paymentContextId"],
      [reply, "payment_context_id", "paymentContextId"],
    ),
    /** Names the purchase when the backend checks it with the Android shop. */
    purchaseId: text([context, "purchase_id", "purchaseId"], [reply, "purchase_id", "purchaseId"]),
    status: text([context, "status"], [reply, "status"]),
    purchaseKind:
      text([context, "purchase_kind", "purchaseKind"], [reply, "purchase_kind"]) ??
      "direct_membership",
    /** The bought card has been issued and can be used. */
    entitlementActive: context.entitlement_active === true || reply.entitlement_active === true,
    clientSecret: text(
      [context, "client_secret", "payment_intent_client_secret", "paymentIntentClientSecret"],
      [reply, "client_secret", "payment_intent_client_secret"],
    ),
    publishableKey: text(
      [context, "publishable_key", "publishableKey"],
      [reply, "publishable_key", "publishableKey"],
    ),
    product: readProduct(reply, context),
  };
}

export type PaymentContext = ReturnType<typeof normalizePaymentContext>;

/** A payment in one of these is over, and nothing has been bought. */
export const BILLING_TERMINAL_STATUSES: readonly string[] = [
  "failed",
  "canceled",
  "incomplete_expired",
];
