/*
 * Turns loosely shaped answers of the Google Play shell into products, purchase records and error
 * codes that the checkout can rely on. Each reader tries several spellings of a field in a fixed
 * order and yields null or an empty record where nothing fits, so that odd input does not throw by
 * itself. For a purchase, the answer is first asserted to be complete, then its record is
 * extracted, then the verification fields are read from that. Failures carry a `code`, which the
 * classifier maps to one of a few outcomes, each with its message. Nothing is kept between calls.
 */
import { isRecord } from "@/api/readLike";
import type { MessageKey } from "@/i18n/translate";
import type { GooglePlayVerification } from "../api/billing";

type Fields = Record<string, unknown>;

/** Shells of different age name the same thing differently. */
const PURCHASE_ID = ["purchaseId", "purchase_id", "orderId", "order_id"] as const;
const PURCHASE_TOKEN = ["purchaseToken", "purchase_token", "token"] as const;
const PRODUCT_ID = ["productId", "product_id"] as const;
const PRICE = ["formattedPrice", "formatted_price", "price"] as const;
const CURRENCY = ["priceCurrencyCode", "price_currency_code", "currencyCode", "currency"] as const;

/**
 * Anything that is no record becomes an empty one, so fields can be read without a check at every
 * level.
 */
const toFields = (value: unknown): Fields => (isRecord(value) ? value : {});

const pick = (record: Fields, names: readonly string[]) => names.map((name) => record[name]);

/**
 * Skips null and undefined only: 0, false and an empty string count as present and end the search.
 */
const firstPresent = (...candidates: unknown[]): unknown =>
  candidates.find((candidate) => (candidate ?? null) !== null);

/**
 * Numbers are passed over, not converted, so a price of 68 gives null.
 */
function firstNonEmptyString(...candidates: unknown[]): string | null {
  const found = candidates.find((value) => typeof value === "string" && value.trim());
  return typeof found === "string" ? found.trim() : null;
}

/**
 * An array is the list itself. Otherwise the first name that holds an array wins, even an empty
 * one, and a record without such a list counts as its own single entry: { purchaseToken: "t" } is
 * a list of one purchase.
 */
function listIn(result: unknown, ...names: string[]): Fields[] {
  if (Array.isArray(result)) return result.map(toFields);
  const fields = toFields(result);
  const list = pick(fields, names).find(Array.isArray);
  if (list) return list.map(toFields);
  return isRecord(result) ? [fields] : [];
}

export interface GooglePlayProduct {
  productId: string | null;
  /** In the shop's own words, such as "HK$68.00". */
  formattedPrice: string | null;
  currencyCode: string | null;
}

const firstOf = (value: unknown) => toFields(Array.isArray(value) ? value[0] : undefined);

/** Where a product keeps its price when it does not say it right away. */
function pricingPhase(details: Fields): Fields {
  const once = firstPresent(
    details.oneTimePurchaseOfferDetails,
    details.one_time_purchase_offer_details,
  );
  // A one-time offer goes before a subscription, of which only the first phase of the first offer
  // is read.
  if (once) return toFields(once);
  const offer = firstOf(
    firstPresent(details.subscriptionOfferDetails, details.subscription_offer_details),
  );
  const phases = firstPresent(offer.pricingPhases, offer.pricing_phases);
  // The phases are either a bare array or a record with the list inside. If a level is missing,
  // firstOf ends in an empty record and the price in null.
  if (Array.isArray(phases)) return firstOf(phases);
  const { pricingPhaseList, pricing_phase_list } = toFields(phases);
  return firstOf(firstPresent(pricingPhaseList, pricing_phase_list));
}

function normalizeGooglePlayProduct(details: Fields): GooglePlayProduct {
  const phase = pricingPhase(details);
  return {
    productId: firstNonEmptyString(...pick(details, [...PRODUCT_ID, "id"])),
    formattedPrice: firstNonEmptyString(
      ...pick(details, [...PRICE, "priceString"]),
      ...pick(phase, PRICE),
    ),
    currencyCode: firstNonEmptyString(...pick(details, CURRENCY), ...pick(phase, CURRENCY)),
  };
}

export const normalizeStoreProducts = (result: unknown): GooglePlayProduct[] =>
  listIn(result, "products", "productDetails", "product_details")
    .map(normalizeGooglePlayProduct)
    .filter(({ productId }) => productId);

const purchaseList = (result: unknown) =>
  listIn(result, "purchases", "activePurchases", "active_purchases", "items");

/** Each purchase once, whichever of the results names it. Without a token nothing can be checked. */
export function purchasesWithToken(...results: unknown[]): Fields[] {
  // Keyed by the trimmed token. A later record with the same token is dropped, and the order of
  // first appearance is kept.
  const byToken = new Map<unknown, Fields>();
  for (const purchase of results.flatMap(purchaseList)) {
    const token = firstNonEmptyString(...pick(purchase, PURCHASE_TOKEN));
    if (token && !byToken.has(token)) byToken.set(token, purchase);
  }
  return [...byToken.values()];
}

export function extractPurchaseRecord(result: unknown): Fields {
  const fields = toFields(result);
  const { purchase, purchaseResult, purchase_result } = fields;
  // A purchase named outright goes before the first entry of a list; if there is neither, the
  // answer itself is taken for the purchase.
  const inside = [purchase, toFields(purchaseResult).purchase, toFields(purchase_result).purchase];
  return inside.find(isRecord) ?? purchaseList(result)[0] ?? fields;
}

export const googlePlayError = (message: string, code: unknown) =>
  Object.assign(new Error(message), { code });

/** What the backend needs to check a purchase with the shop. */
export function purchaseVerificationFields(
  purchase: Fields,
  expectedProductId?: string | null,
  localPurchaseId?: string | null,
): GooglePlayVerification {
  const products = firstPresent(purchase.products, purchase.product_ids);
  // The id of the local payment goes before the shop's order id, which serves when there is none,
  // as in a restore.
  const purchase_id = firstNonEmptyString(localPurchaseId, ...pick(purchase, PURCHASE_ID));
  const purchase_token = firstNonEmptyString(...pick(purchase, PURCHASE_TOKEN));
  const product_id = firstNonEmptyString(
    ...pick(purchase, PRODUCT_ID),
    Array.isArray(products) ? products[0] : products,
    expectedProductId,
  );
  // An incomplete set is never returned. The code "purchase_invalid" ends up as "verify_failed"
  // through the pattern /invalid/.
  if (!purchase_id || !purchase_token || !product_id) {
    throw googlePlayError(
      "Google Play purchase is missing verification fields",
      "purchase_invalid",
    );
  }
  return { purchase_id, purchase_token, product_id };
}

/** "Item already-owned" and "item_already_owned" are the same. */
const toCode = (value: unknown) =>
  (typeof value === "string" || typeof value === "number" ? String(value) : "")
    .trim()
    .toLowerCase()
    .replaceAll(/[\s-]+/g, "_");

const UNFINISHED_STATES: Record<string, readonly string[]> = {
  pending: ["2", "pending", "item_pending", "purchase_pending"],
  cancelled: ["cancelled", "canceled", "user_cancelled", "user_canceled"],
  already_owned: ["7", "already_owned", "item_already_owned"],
};

function readGooglePlayPurchaseState(record: Fields): string | undefined {
  const { status, purchaseState, purchase_state } = record;
  const state = toCode(firstPresent(status, purchaseState, purchase_state));
  // Undefined means that nothing speaks against the purchase, not that it is known to be paid: an
  // unknown or absent state gives the same.
  return Object.keys(UNFINISHED_STATES).find((name) => UNFINISHED_STATES[name]?.includes(state));
}

/** Fails unless the shop's answer reports a purchase that has been paid. */
export function assertGooglePlayPurchaseCompleted(result: unknown): void {
  const fields = toFields(result);
  // Thrown as it is, so that its own code or message reaches the classifier.
  if (fields.error) throw fields.error;
  const code = firstPresent(fields.responseCode, fields.response_code, fields.billingResponseCode);
  // A missing code is no failure; then the state alone decides.
  if (code !== undefined && !["0", "ok", "success", "purchased"].includes(toCode(code))) {
    throw googlePlayError("Google Play purchase did not complete", code);
  }
  // The outer answer is asked first, the purchase inside it only if that reports no unfinished
  // state.
  const state =
    readGooglePlayPurchaseState(fields) ??
    readGooglePlayPurchaseState(extractPurchaseRecord(result));
  // The name is thrown, not the raw state: a "2" means pending here, but as an error code it would
  // be classed as billing_unavailable.
  if (state) throw googlePlayError(`Google Play purchase ${state}`, state);
}

/**
 * The keys make up GooglePlayErrorCode, and `satisfies` checks the values as message keys without
 * widening them.
 */
const MESSAGE_KEYS = {
  billing_unavailable: "checkout.googlePlayUnavailable",
  pending: "checkout.googlePlayPending",
  cancelled: "checkout.googlePlayCancelled",
  already_owned: "checkout.googlePlayAlreadyOwned",
  product_unavailable: "checkout.googlePlayProductUnavailable",
  restore_none: "checkout.googlePlayRestoreNone",
  verify_failed: "checkout.googlePlayVerifyFailed",
  purchase_failed: "checkout.googlePlayPurchaseFailed",
} as const satisfies Record<string, MessageKey>;

export type GooglePlayErrorCode = keyof typeof MESSAGE_KEYS;

export const googlePlayErrorMessageKey = (code: GooglePlayErrorCode): MessageKey =>
  MESSAGE_KEYS[code];

function purchaseErrorCode(failure: unknown): string {
  const { code, errorCode, error_code, data, message } = (failure ?? {}) as Fields;
  // A code goes before the message, and the failure itself comes last, which lets a thrown string
  // be classified by its text.
  return toCode(firstPresent(code, errorCode, error_code, toFields(data).code, message, failure));
}

/** The first that fits. The numbers are the shop's own response codes. */
const CLASSES: readonly [GooglePlayErrorCode, RegExp][] = [
  ["product_unavailable", /^product_unavailable$/],
  ["restore_none", /^restore_none$/],
  ["cancelled", /^(1|(user_|purchase_)?cancell?ed)$/],
  ["already_owned", /^(7|(item_)?already_owned)$/],
  ["billing_unavailable", /^(2|3|(billing|service)_unavailable|billing_not_available)$/],
  ["pending", /pending/],
  ["cancelled", /cancel/],
  ["already_owned", /already.*own|own.*already/],
  ["verify_failed", /verify|invalid|not_found/],
];

export function classifyGooglePlayError(failure: unknown): GooglePlayErrorCode {
  const code = purchaseErrorCode(failure);
  // Exact codes stand before loose patterns. "The user has CANCELED it" becomes
  // "the_user_has_canceled_it", misses the exact ones and is caught by /cancel/; what fits nowhere
  // is "purchase_failed".
  return CLASSES.find(([, pattern]) => pattern.test(code))?.[0] ?? "purchase_failed";
}
