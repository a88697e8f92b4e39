import type { Fields } from "./readers";
import type { TierCode } from "./records";
import { type World, worldState } from "./world";

/** A product of the card processor that administrators have imported. All that costs money is one. */
export interface PaidProduct extends Fields {
  stripe_product_id: string;
  plan_code: string;
  product_name: string;
  /** In hundredths of the currency. */
  unit_amount: number;
  currency: string;
  checkout_mode: "subscription" | "payment";
  recurring_interval: string | null;
  duration_days: number;
  tier_code: TierCode;
  stripe_price_active: boolean;
  is_enabled: boolean;
  is_recommended: boolean;
  /** What one unit adds to a reseller's balance; null for a membership. */
  effective_credit_cents: number | null;
}

const product = (
  plan_code: string,
  product_name: string,
  unit_amount: number,
  more: Partial<PaidProduct> = {},
): PaidProduct => ({
  stripe_product_id: `prod_${plan_code}`,
  stripe_price_id: `price_${plan_code}`,
  plan_code,
  product_name,
  unit_amount,
  currency: "usd",
  checkout_mode: "payment",
  recurring_interval: null,
  duration_days: 30,
  tier_code: "paid_member",
  stripe_product_active: true,
  stripe_price_active: true,
  is_enabled: true,
  is_recommended: false,
  effective_credit_cents: null,
  ...more,
});

const monthly = { checkout_mode: "subscription", recurring_interval: "month" } as const;
const yearly = { ...monthly, recurring_interval: "year", duration_days: 365 } as const;

const TOP_UP = { duration_days: 0 };

/** The yearly prices are those that the site's comparison of the memberships names. */
export const paidProducts = worldState<PaidProduct[]>(() => [
  product("monthly_subscription", "基础版月付", 249, {
    ...monthly,
    store_product_id: "quillmere_monthly",
  }),
  product("yearly_subscription", "基础版年付", 1999, {
    ...yearly,
    store_product_id: "quillmere_yearly",
  }),
  product("premium_yearly", "高级版年付", 9999, {
    ...yearly,
    tier_code: "premium_member",
    is_recommended: true,
  }),
  product("basic_30", "付费会员 30 天", 300),
  product("premium_365", "高级会员 365 天", 9999, {
    duration_days: 365,
    tier_code: "premium_member",
  }),
  product("basic_old", "旧版会员", 990, { stripe_price_active: false }),
  product("topup_small", "充值小包", 2000, { ...TOP_UP, effective_credit_cents: 2000 }),
  product("topup_large", "充值大包", 78_000, {
    ...TOP_UP,
    currency: "hkd",
    effective_credit_cents: 10_500,
  }),
]);

/** What there is at the card processor, ready to be imported. */
export const PRODUCTS_TO_IMPORT = [
  product("premium_monthly", "高级版月付", 999, {
    ...monthly,
    tier_code: "premium_member",
    is_enabled: false,
  }),
];

const isTopUp = ({ effective_credit_cents }: PaidProduct) => effective_credit_cents !== null;

export const topUpProducts = (world: World) => paidProducts(world).filter(isTopUp);

export const membershipProducts = (world: World) =>
  paidProducts(world).filter((entry) => !isTopUp(entry));

export const isForSale = ({ is_enabled, stripe_price_active }: PaidProduct) =>
  is_enabled && stripe_price_active;
