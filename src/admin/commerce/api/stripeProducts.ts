/*
 * Reads the admin's Stripe product list and defines its writes: import, sync and a change of
 * flags. The reply passes through readLike with a sample record before the page sees it. The
 * writes come from one builder, which hands `write` the query keys of this list and of the billing
 * plans.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import { write } from "@/api/write";
import { billingPlansQuery, billingRequest } from "@/site/api/billing";

const stripeProduct = {
  stripe_product_id: "",
  ...maybe({
    product_name: "",
    plan_code: "",
    unit_amount: 0,
    currency: "",
    stripe_price_id: "",
    recurring_interval: "",
    /** "subscription", or bought once. */
    checkout_mode: "",
    duration_days: 0,
  }),
};
/**
 * These flags are absent from the sample, so readLike is not told about them and they may be
 * undefined. Readers treat a missing flag as false.
 */
export type StripeProductRecord = typeof stripeProduct & {
  stripe_product_active?: boolean;
  stripe_price_active?: boolean;
  is_enabled?: boolean;
  is_recommended?: boolean;
};

const PRODUCTS = "/admin/products";

export const stripeProductsQuery = () =>
  queryOptions({
    queryKey: ["adminStripeProducts"],
    queryFn: async () => {
      const reply = await billingRequest<{ products?: unknown; stripe_connected?: boolean }>(
        PRODUCTS,
      );
      const products = readLike(reply.products ?? [], [stripeProduct]);
      // Throwing puts the query in its error state, so the page never maps over something that is
      // not a list.
      if (!Array.isArray(products)) throw new Error("商品列表无法读取");
      return {
        products: products as StripeProductRecord[],
        isConnected: reply.stripe_connected === true,
      };
    },
  });

/** Learners choose among these plans, too. */
const stale = () => [stripeProductsQuery().queryKey, billingPlansQuery().queryKey];

const productWrite = <Input extends { stripe_product_id: string }>(
  method: string,
  path = PRODUCTS,
) => write((fields: Input) => billingRequest<object>(path, { method, json: fields }), stale);

interface ProductId {
  stripe_product_id: string;
}

export const stripeProductImport = productWrite<ProductId>("POST");
export const stripeProductSync = productWrite<ProductId>("POST", `${PRODUCTS}/sync`);
export const stripeProductWrite = productWrite<
  ProductId & { is_enabled?: boolean; is_recommended?: boolean }
>("PATCH");
