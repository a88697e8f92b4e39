/*
 * Reads and changes resellers: their levels, the prices of each level, their accounts and
 * balances, and the key for entitlements. The requests share one service and differ in action;
 * example objects give the replies their types. Each write names the keys it makes stale, narrowed
 * to one level or one account where the change reaches no further. Topping up a balance also
 * carries an idempotency key, since a repeat could add the money twice.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { readTime } from "@/i18n/readTime";
import { createAttemptKeys } from "@/platform/attemptKey";

const callAdminReseller = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminResellerService", { action, ...fields }, example);

/**
 * code_visibility is required, while sort_order may be missing. The two switches in the type below
 * are not part of the example.
 */
const level = {
  level_code: "",
  level_name: "",
  /** "controlled": resellers see codes masked only. "open": they may read them. */
  code_visibility: "",
  ...maybe({ sort_order: 0 }),
};
export type ResellerLevel = typeof level & { can_email_delivery?: boolean; is_active?: boolean };

const keyStatus = maybe({ source: "", last4: "", created_at: "", issued_code_count: 0 });
export type EntitlementKeyStatus = typeof keyStatus & {
  configured?: boolean;
  can_generate?: boolean;
};

/**
 * The benefit is described one level deep, with each part wrapped in maybe by itself, so a reader
 * has to allow for a missing tier or duration.
 */
const eligibleProduct = {
  product_code: "",
  ...maybe({ product_name: "", benefit_config: maybe({ tier_code: "", duration_days: 0 }) }),
};
export type EligibleResellerProduct = typeof eligibleProduct;

/**
 * is_purchasable and the price are separate: a product can be listed for a level without being for
 * sale.
 */
const levelPrice = { product_code: "", ...maybe({ price_cents: 0 }) };
export type LevelProductPrice = typeof levelPrice & { is_purchasable?: boolean };

const account = {
  user_email: "",
  ...maybe({ display_name: "", level_code: "", status: "", expires_at: "", balance_cents: 0 }),
};
export type ResellerAccount = typeof account;

const transaction = {
  id: "",
  ...maybe({
    created_at: "",
    direction: "",
    amount_cents: 0,
    balance_after_cents: 0,
    reason: "",
    operator_email: "",
    note: "",
  }),
};
export type ResellerBalanceTransaction = typeof transaction;

/** The expiry is the first moment at which a reseller is no longer one. */
export const isResellerExpired = ({ expires_at }: ResellerAccount, now = Date.now()) =>
  readTime(expires_at).getTime() <= now;

/**
 * Both have to hold, as an account may pass its expiry while its status is still "active". A time
 * that cannot be read is NaN, and NaN <= now is false, so such an account does not count as
 * expired.
 */
export const isResellerActive = (reseller: ResellerAccount, now?: number) =>
  reseller.status === "active" && !isResellerExpired(reseller, now);

/** The last day on which a reseller still is one, in UTC; empty without a limit. */
export function resellerExpiryLastDay(expiresAt: string | null | undefined): string {
  // The expiry is the first moment that no longer counts, so one day is taken off: an expiry at
  // 00:00 UTC on the 2nd gives the 1st. 86,400,000 is a day in milliseconds.
  const lastMoment = new Date(readTime(expiresAt).getTime() - 86_400_000);
  // The check has to come first, because toISOString throws on an invalid date. The first ten
  // characters are the day without the time.
  return Number.isNaN(lastMoment.getTime()) ? "" : lastMoment.toISOString().slice(0, 10);
}

export const resellerLevelsQuery = () =>
  queryOptions({
    queryKey: ["resellerLevels"],
    queryFn: async (): Promise<ResellerLevel[]> =>
      (await callAdminReseller("listLevels", {}, { levels: [level] })).levels ?? [],
  });

const staleLevels = () => [["resellerLevels"]];

interface NewLevel {
  level_code: string;
  level_name: string;
  sort_order: number;
  code_visibility: string;
  can_email_delivery: boolean;
}
export const levelCreation = write(
  (fields: NewLevel) => callAdminReseller("createLevel", fields),
  staleLevels,
);

/**
 * Asks for at least one change beside the code; a level_code alone does not compile.
 */
type LevelChange = { level_code: string } & (
  | { level_name: string }
  | { code_visibility: string }
  | { can_email_delivery: boolean }
  | { is_active: boolean }
);
export const levelWrite = write(
  (change: LevelChange) => callAdminReseller("updateLevel", change),
  staleLevels,
);

export const entitlementKeyQuery = () =>
  queryOptions({
    queryKey: ["adminEntitlementKeyStatus"],
    // Without a status the result is null and not undefined, which the query library does not
    // accept as data.
    queryFn: async (): Promise<EntitlementKeyStatus | null> =>
      (await callAdminReseller("getEntitlementKeyStatus", {}, { status: keyStatus })).status ??
      null,
  });

export const entitlementKeyCreation = write(
  () => callAdminReseller("generateEntitlementKey"),
  () => [["adminEntitlementKeyStatus"]],
);

/**
 * Prices are cached by level, so changing one level leaves the lists of the others alone.
 */
export const levelPricesQuery = (level_code: string) =>
  queryOptions({
    queryKey: ["resellerLevelProducts", level_code],
    queryFn: async (): Promise<LevelProductPrice[]> =>
      (await callAdminReseller("listLevelProducts", { level_code }, { products: [levelPrice] }))
        .products ?? [],
  });

export const eligibleProductsQuery = () =>
  queryOptions({
    queryKey: ["resellerEligibleProducts"],
    queryFn: async () =>
      (await callAdminReseller("listEligibleProducts", {}, { products: [eligibleProduct] }))
        .products ?? [],
  });

/**
 * The level and the product together name the entry that is set.
 */
interface LevelPriceChange {
  level_code: string;
  product_code: string;
  is_purchasable: boolean;
  /** Null for what the level does not sell. */
  price_cents: number | null;
}
export const levelPriceWrite = write(
  (change: LevelPriceChange) => callAdminReseller("setLevelProduct", change),
  // A reseller's own page may be open in the same browser.
  ({ level_code }) => [["resellerLevelProducts", level_code], ["resellerPurchasableProducts"]],
);

/**
 * An empty status sends no filter and is cached under "all". Every such key begins with
 * "adminResellers", so one stale key covers them.
 */
export const resellersQuery = (status: string) =>
  queryOptions({
    queryKey: ["adminResellers", status || "all"],
    queryFn: async () =>
      (await callAdminReseller("listResellers", status ? { status } : {}, { resellers: [account] }))
        .resellers ?? [],
  });

export const resellerLedgerQuery = (user_email: string) =>
  queryOptions({
    queryKey: ["resellerBalanceTx", user_email],
    queryFn: async () => {
      // Kept in a variable of its own to give the reply its type; the entries come back in the
      // order the service sent them.
      const example = { transactions: [transaction] };
      const reply = await callAdminReseller("listBalanceTransactions", { user_email }, example);
      return reply.transactions ?? [];
    },
  });

/** It may be the administrator himself, whose menu then leads to the resellers' console. */
const staleResellers = () => [["adminResellers"], ["myResellerAccountMenuGate"]];

interface Promotion {
  user_email: string;
  level_code: string;
  display_name: string;
  note: string | null;
}
/**
 * A new reseller may belong in any of the filtered lists, so all of them become stale.
 */
export const resellerPromotion = write(
  (fields: Promotion) => callAdminReseller("promoteUser", fields),
  staleResellers,
);

export const resellerLevelChange = write(
  (fields: { user_email: string; level_code: string }) => callAdminReseller("changeLevel", fields),
  staleResellers,
);

/**
 * The flag chooses between two backend actions and is not sent itself: true calls
 * reactivateReseller, false suspendReseller.
 */
export const resellerSwitch = write(
  ({ user_email, active }: { user_email: string; active: boolean }) =>
    callAdminReseller(active ? "reactivateReseller" : "suspendReseller", { user_email }),
  staleResellers,
);

export const resellerExpiryWrite = write(
  /** The last valid day, or null for no limit. */
  (fields: { user_email: string; expires_at: string | null }) =>
    callAdminReseller("setExpiry", fields),
  staleResellers,
);

/**
 * The amount is in hundredths, so 1250 adds 12.50. The note is required here, unlike in a
 * promotion, where it may be null.
 */
interface BalanceTopUp {
  user_email: string;
  amount_cents: number;
  note: string;
}

/** They outlive the dialog and the page: left without an answer, it is often filled in again for the same money. */
const topUps = createAttemptKeys("admin_topup_", { isKept: true });

/**
 * The attempt is known by the text of all its fields. The same account, amount and note give the
 * same text and so belong to one attempt; another note makes it a new top-up. JSON keeps the order
 * of the fields, so callers have to build them in the same order. Afterwards both the balance in
 * the list and this account's ledger are stale.
 */
export const resellerTopUp = write(
  (fields: BalanceTopUp) =>
    topUps.attempt(JSON.stringify(fields), (idempotency_key) =>
      callAdminReseller("topUpBalance", { ...fields, idempotency_key }),
    ),
  ({ user_email }) => [["adminResellers"], ["resellerBalanceTx", user_email]],
);
