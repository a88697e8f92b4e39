/*
 * Reads and changes what the administrator manages in the card shop: products, prices, cards,
 * orders, discounts and gifts. Each request goes through call to one backend service, told apart
 * by its action. Example objects describe the replies and are also the source of the types. The
 * queries replace a missing list with an empty one, and every write names the same set of stale
 * keys. Creating a product takes up to three requests and remembers unfinished attempts in this
 * module.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { isUnanswered } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";

/**
 * T is inferred from the example, so a reply has the type of the example handed in. Writes whose
 * reply is not read leave it out.
 */
const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminEntitlementsService", { action, ...fields }, example);

/** What every card of a product grants, as it stood when the card was issued. */
export type BenefitConfig =
  | { type: "membership"; tier_code: string; duration_days: number }
  | { type: "discount"; campaign_code: string };

const product = {
  product_code: "",
  ...maybe({
    product_type: "",
    product_name: "",
    stripe_plan_code: "",
    claim_validity_days: 0,
    stock_total: 0,
    stock_remaining: 0,
  }),
};
/**
 * benefit_config and is_active stand in the type alone and not in the example. The first is
 * unknown, so a reader has to check its shape before using it.
 */
export type StoreProduct = typeof product & { benefit_config?: unknown; is_active?: boolean };

const price = { id: "", product_code: "", point_type_code: "", amount: "" };
type StoreProductPrice = typeof price & { is_active?: boolean };

/** A membership that is sold once for money, to which a card product may be bound. */
const oneTimeProduct = { plan_code: "", product_name: "", tier_code: "", duration_days: 0 };
export type StripeOneTimeProduct = typeof oneTimeProduct;

/**
 * One element in each list describes all of its entries. Both storeCatalogueQuery and isListed
 * read by this example.
 */
const catalogue = {
  products: [product],
  prices: [price],
  membership_tiers: [{ tier_code: "", tier_name: "" }],
  stripe_products: [oneTimeProduct],
};
export interface StoreCatalogue {
  products: StoreProduct[];
  prices: StoreProductPrice[];
  membership_tiers: { tier_code: string; tier_name: string }[];
  stripe_products: StripeOneTimeProduct[];
}

const asset = {
  id: "",
  ...maybe({
    benefit_type: "",
    status: "",
    code_prefix: "",
    source_type: "",
    current_holder_email: "",
    bound_email: "",
    expires_at: "",
  }),
};
export type CardAsset = typeof asset;

const order = {
  id: "",
  ...maybe({ user_email: "", product_name: "", status: "", created_at: "" }),
};
/**
 * The two kinds of order share every field but the amount: amount_spent here, amount_total for
 * cash.
 */
const pointOrder = { ...order, ...maybe({ amount_spent: 0 }) };
const cashOrder = { ...order, ...maybe({ amount_total: 0 }) };
export type PointRedemptionOrder = typeof pointOrder;
export type CashCardOrder = typeof cashOrder;

const campaign = {
  campaign_code: "",
  ...maybe({
    campaign_name: "",
    /** "percentage": taken off the price; otherwise an amount in hundredths. */
    discount_type: "",
    discount_value: 0,
    granted_count: 0,
    consumed_count: 0,
  }),
};
export type DiscountCampaign = typeof campaign & { is_active?: boolean };

const gift = {
  id: "",
  ...maybe({
    status: "",
    asset_id: "",
    benefit_type: "",
    gifter_email: "",
    gifter_display_name: "",
    target_email: "",
    claimed_by_email: "",
    token_expires_at: "",
    created_at: "",
  }),
};
export type AdminStoreGift = typeof gift;

const giftSettings = {
  ...maybe({ product_code: "" }),
  products: [{ product_code: "", product_name: "" }],
};
/**
 * Written out by hand, as it has more than the example giftSettings: enabled, is_active and a
 * product_code that may be null.
 */
export interface RegistrationGiftSettings {
  enabled?: boolean;
  product_code?: string | null;
  products?: { product_code: string; product_name: string; is_active?: boolean }[];
}

/**
 * "all" is a choice of the page and not a status, so no status is sent for it.
 */
const statusField = (status: string) => (status === "all" ? {} : { status });

export const storeCatalogueQuery = () =>
  queryOptions({
    queryKey: ["adminStoreProducts"],
    queryFn: async (): Promise<StoreCatalogue> => {
      // The lists are defaulted one by one, so a reply that lacks one still gives a whole
      // StoreCatalogue.
      const sent = await call("listProducts", {}, catalogue);
      return {
        products: sent.products ?? [],
        prices: sent.prices ?? [],
        membership_tiers: sent.membership_tiers ?? [],
        stripe_products: sent.stripe_products ?? [],
      };
    },
  });

export const registrationGiftQuery = () =>
  queryOptions({
    queryKey: ["adminRegistrationGiftSettings"],
    // The cast adds the fields that the example does not describe. They are optional, so a reader
    // has to expect them to be absent.
    queryFn: async () =>
      (await call("listRegistrationGiftSettings", {}, giftSettings)) as RegistrationGiftSettings,
  });

/**
 * The status is part of the key, so each filter is cached by itself. The shorter key
 * ["adminAssets"] in stale is a prefix of them all.
 */
export const cardAssetsQuery = (status: string) =>
  queryOptions({
    queryKey: ["adminAssets", status],
    queryFn: async () =>
      (await call("listAssets", statusField(status), { assets: [asset] })).assets ?? [],
  });

export const redemptionOrdersQuery = () =>
  queryOptions({
    queryKey: ["adminRedemptionOrders"],
    queryFn: async () =>
      (await call("listRedemptionOrders", {}, { orders: [pointOrder] })).orders ?? [],
  });

export const cashOrdersQuery = () =>
  queryOptions({
    queryKey: ["adminCashOrders"],
    queryFn: async () =>
      (await call("listCashCardOrders", {}, { orders: [cashOrder] })).orders ?? [],
  });

export const campaignsQuery = () =>
  queryOptions({
    queryKey: ["adminCampaigns"],
    queryFn: async (): Promise<DiscountCampaign[]> =>
      (await call("listCampaigns", {}, { campaigns: [campaign] })).campaigns ?? [],
  });

/**
 * Keyed by status like the cards, and covered by ["adminGifts"] in stale.
 */
export const adminGiftsQuery = (status: string) =>
  queryOptions({
    queryKey: ["adminGifts", status],
    queryFn: async () =>
      (await call("listGifts", statusField(status), { gifts: [gift] })).gifts ?? [],
  });

/** Cards, orders and gifts depend on one another, so that any change reads them all again. */
const stale = () => [
  ["adminStoreProducts"],
  ["adminRegistrationGiftSettings"],
  ["adminAssets"],
  ["adminRedemptionOrders"],
  ["adminCashOrders"],
  ["adminCampaigns"],
  ["adminGifts"],
  // What the administrator sees as a learner.
  ["storeProducts"],
  ["myEntitlements"],
  ["myDiscounts"],
];

interface NewProduct {
  product_code: string;
  product_type: string;
  product_name: string;
  benefit_config: BenefitConfig;
  stripe_plan_code: string | null;
  claim_validity_days: number;
  stock_total: number | null;
}

/**
 * The price is kept apart from the product because it is sent in a request of its own, after the
 * product exists.
 */
interface ProductCreation {
  product: NewProduct;
  /** A price in points can be given only here. */
  price: { point_type_code: string; amount: string } | null;
}

/**
 * Products that may exist, though their price was refused or their own answer got lost: the next try sends
 * only what is missing. With another stock or name it is not what was created, and the backend says that
 * the code is taken.
 */
const unfinished = new Set<string>();

/**
 * The name has to match as well as the code: a product that merely has the same code is not the
 * one this form tried to create.
 */
async function isListed({ product_code, product_name }: ProductCreation["product"]) {
  const { products = [] } = await call("listProducts", {}, catalogue);
  return products.some(
    (listed) => listed.product_code === product_code && listed.product_name === product_name,
  );
}

/**
 * Creates the product, then sets its price. If the price fails, the form stays in unfinished; the
 * next try finds the product listed and sends the price alone. If isListed itself fails, nothing
 * has been sent and the form stays remembered.
 */
async function createProduct({ product: fields, price: given }: ProductCreation) {
  // The price is left out of this key, so a retry with a corrected price still counts as the same
  // product.
  const form = JSON.stringify(fields);
  // The list is read on a retry only; a first try goes straight to the creation.
  if (!unfinished.has(form) || !(await isListed(fields))) {
    // Noted before the request, so that the form is already remembered if the answer gets lost.
    unfinished.add(form);
    await call("createProduct", fields).catch((failure: unknown) => {
      // A refusal that did arrive means that nothing was created, so the form is forgotten.
      // Without an answer the product may exist, and the next try has to look.
      if (!isUnanswered(failure)) unfinished.delete(form);
      throw failure;
    });
  }
  if (given) {
    await call("upsertPrice", { product_code: fields.product_code, ...given, is_active: true });
  }
  // Reached once everything was accepted. Leaving the form in the set would make a later identical
  // creation skip its request as long as the product is listed.
  unfinished.delete(form);
  return {};
}

export const productCreation = write(createProduct, stale);

/**
 * Only the code is required, so one field can be changed alone. The product type and the stock
 * have no place here; they are given at creation.
 */
interface ProductChange {
  product_code: string;
  product_name?: string | null;
  claim_validity_days?: number | null;
  is_active?: boolean;
  stripe_plan_code?: string | null;
  benefit_config?: BenefitConfig;
}

export const productWrite = write((change: ProductChange) => call("updateProduct", change), stale);

/**
 * These are the backend's own action names: cardWrite passes them on unchanged, so renaming one
 * here changes the request.
 */
export type CardAction =
  | "freezeAsset"
  | "unfreezeAsset"
  | "revokeAsset"
  | "revokeMembershipEntitlement";

interface CardMove {
  action: CardAction;
  asset_id: string;
  reason?: string;
}

export const cardWrite = write(({ action, ...fields }: CardMove) => call(action, fields), stale);

/**
 * The reply carries expired as a number. Cards of any status may be affected, and stale covers
 * every filter of their list.
 */
export const cardExpirySweep = unhurriedWrite(
  () => call("runExpirySweep", {}, { expired: 0 }),
  stale,
);

/**
 * For "fixed" the value is in hundredths, so 500 stands for 5.00.
 */
interface NewCampaign {
  campaign_code: string;
  campaign_name: string;
  discount_type: "percentage" | "fixed";
  discount_value: number;
}

export const campaignCreation = write(
  (fields: NewCampaign) => call("createCampaign", fields),
  stale,
);

export const discountGrant = write(
  (grant: { user_email: string; campaign_code: string }) => call("grantDiscount", grant),
  stale,
);

/**
 * Sends both settings together, so a caller that switches enabled has to pass the product_code
 * too, or null for none.
 */
export const registrationGiftWrite = write(
  (settings: { enabled: boolean; product_code: string | null }) =>
    call("updateRegistrationGiftSettings", settings),
  stale,
);
