/*
 * Holds the product form as text and turns it into the product and price that are sent. typeChange
 * and bindingChange return partial drafts to be laid over the current one, which keeps type,
 * duration and bound plan in step. readProductDraft then reads the merged draft and throws on
 * input it cannot accept.
 */
import { readFigure, readNumber, readOptionalNumber } from "@/admin/kit/readNumber";
import type { BenefitConfig, StripeOneTimeProduct } from "../api/entitlements";
import { isMembershipType } from "./storeLabels";

export const EMPTY_PRODUCT = {
  product_code: "",
  product_type: "membership_month",
  product_name: "",
  tier_code: "paid_member",
  duration_days: "30",
  /** Empty: for points only. */
  stripe_plan_code: "",
  campaign_code: "",
  claim_validity_days: "90",
  stock_total: "",
  point_type_code: "general_points",
  point_amount: "",
};
export type ProductDraft = typeof EMPTY_PRODUCT;

/** Another type has another duration, and may be bound to another product. */
export function typeChange(product_type: string): Partial<ProductDraft> {
  // Types without an entry give undefined, and spreading that adds no key: a change to
  // "discount_fixed" leaves a duration of "30" in the draft as it was.
  const days = { membership_year: "365", membership_month: "30" }[product_type];
  return { product_type, stripe_plan_code: "", ...(days && { duration_days: days }) };
}

/** A product for money says itself what it gives. */
export const bindingChange = (product: StripeOneTimeProduct | undefined): Partial<ProductDraft> =>
  product
    ? {
        stripe_plan_code: product.plan_code,
        tier_code: product.tier_code,
        duration_days: String(product.duration_days),
        product_type: product.duration_days === 365 ? "membership_year" : "membership_month",
      }
    : { stripe_plan_code: "" };

/** What is sent for a form. Throws what is wrong with it. */
export function readProductDraft(draft: ProductDraft) {
  const isMembership = isMembershipType(draft.product_type);
  const benefit_config: BenefitConfig = isMembership
    ? {
        type: "membership",
        tier_code: draft.tier_code,
        duration_days: Number(draft.duration_days),
      }
    : { type: "discount", campaign_code: draft.campaign_code.trim() };
  // Checked after trimming, so a code of blanks counts as missing.
  if (benefit_config.type === "discount" && !benefit_config.campaign_code) {
    throw new Error("请填写折扣活动编码");
  }
  const amount = readFigure(draft.point_amount);
  // A validity read as 0 falls back to 90 days, but a stock of 0 is kept and only an empty one
  // becomes null. A discount sends no plan code even if the draft still holds one.
  return {
    product: {
      product_code: draft.product_code.trim(),
      product_type: draft.product_type,
      product_name: draft.product_name.trim(),
      benefit_config,
      stripe_plan_code: (isMembership && draft.stripe_plan_code) || null,
      claim_validity_days: readNumber(draft.claim_validity_days) || 90,
      stock_total: readOptionalNumber(draft.stock_total),
    },
    price: amount ? { point_type_code: draft.point_type_code, amount } : null,
  };
}
