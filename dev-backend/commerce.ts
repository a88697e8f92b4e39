import { randomBytes } from "node:crypto";
import { tierRecords } from "./capabilities";
import { sendMail } from "./mail";
import { isForSale, paidProducts } from "./paidProducts";
import type { CardRecord, UserRecord } from "./records";
import { worldState, type World } from "./world";

const DAY_MS = 86_400_000;

/** A card that the store, a payment or a reseller hands out. */
export interface CardProduct {
  product_code: string;
  product_type: CardRecord["benefit_type"];
  product_name: string;
  description: string;
  tier_code: UserRecord["membership_tier_code"];
  duration_days: number;
  claim_validity_days: number;
  /** Null: as many as are wanted. */
  stock_total: number | null;
  stock_remaining: number;
  /** In points. Large numbers leave a database as text. */
  prices: { id: string; point_type_code: string; amount: string }[];
  /** The product of the card processor that sells it; null where it is not sold for money. */
  stripe_plan_code: string | null;
  enabled: boolean;
  /** What a discount card stands for. */
  campaign_code: string | null;
}

const month: CardProduct = {
  product_code: "month_card",
  product_type: "membership_month",
  product_name: "会员月卡",
  description: "付费会员 30 天，可以自己用，也可以送人。",
  tier_code: "paid_member",
  duration_days: 30,
  claim_validity_days: 90,
  stock_total: 50,
  stock_remaining: 50,
  prices: [{ id: "price_month_study", point_type_code: "study", amount: "1000" }],
  stripe_plan_code: "basic_30",
  enabled: true,
  campaign_code: null,
};

/** The products of each world; change them in place. */
export const cardProducts = worldState<CardProduct[]>(() => [
  structuredClone(month),
  {
    ...structuredClone(month),
    product_code: "year_card",
    product_type: "membership_year",
    product_name: "高级会员年卡",
    description: "高级会员 365 天。",
    tier_code: "premium_member",
    duration_days: 365,
    stock_total: null,
    stock_remaining: 0,
    prices: [{ id: "price_year_study", point_type_code: "study", amount: "9000" }],
    stripe_plan_code: "premium_365",
  },
  {
    ...structuredClone(month),
    product_code: "discount_card",
    product_type: "discount_percentage",
    product_name: "八折优惠券",
    description: "下一次购买会员时自动抵扣。",
    stock_total: 5,
    stock_remaining: 0,
    prices: [{ id: "price_discount_event", point_type_code: "event", amount: "20" }],
    stripe_plan_code: null,
    campaign_code: "welcome_back",
  },
]);

interface Campaign {
  campaign_code: string;
  campaign_name: string;
  discount_type: "percentage" | "fixed";
  discount_value: number;
  is_active: boolean;
}

/** What is given away; administrators change it in place. */
export const offers = worldState(() => ({
  /** A card that each new account is sent. */
  gift: { enabled: true, product_code: "month_card" as string | null },
  campaigns: [
    {
      campaign_code: "welcome_back",
      campaign_name: "欢迎回来",
      discount_type: "percentage",
      discount_value: 20,
      is_active: true,
    },
  ] as Campaign[],
}));

/** Returns false for a campaign that does not exist. */
export function grantDiscount(
  world: World,
  user_email: string,
  code: string | null,
  expires_at = new Date(Date.now() + 30 * DAY_MS).toISOString(),
): boolean {
  const campaign = offers(world).campaigns.find(({ campaign_code }) => campaign_code === code);
  if (!campaign) return false;
  const { campaign_name, discount_type, discount_value } = campaign;
  world.records("UserDiscount").create({
    user_email,
    campaign_name,
    discount_type,
    discount_value,
    expires_at,
    status: "available",
  });
  return true;
}

const REGISTRATION_GIFT = "registration_gift";

/** A new account is sent a card, which it has to activate itself. */
export function sendRegistrationGift(world: World, { email }: UserRecord): void {
  const { enabled, product_code } = offers(world).gift;
  const product = findCardProduct(world, product_code ?? "");
  if (!enabled || !product) return;
  const { code } = issueCard(world, product, {
    source_type: REGISTRATION_GIFT,
    delivery_email: email,
  });
  sendMail(world, {
    to: email,
    template_key: "registration_membership_gift",
    values: { code },
    link: "/my-cards",
  });
}

export const hasUnusedGift = (world: World, delivery_email: string): boolean =>
  world
    .records("CardAsset")
    .find({ delivery_email, source_type: REGISTRATION_GIFT, status: "available" }) !== undefined;

/** What a card costs in money, and in which; undefined while it is not sold for any. */
export const cashOffer = (world: World, { stripe_plan_code }: CardProduct) =>
  paidProducts(world).find((sold) => sold.plan_code === stripe_plan_code && isForSale(sold));

export const findCardProduct = (world: World, productCode: string) =>
  cardProducts(world).find(({ product_code }) => product_code === productCode);

const newCode = () =>
  `QM-${randomBytes(14).toString("hex").toUpperCase().match(/.{4}/g)?.join("-")}`;

export function issueCard(
  world: World,
  product: CardProduct,
  given: Partial<CardRecord> = {},
): CardRecord {
  return world.records("CardAsset").create({
    product_code: product.product_code,
    benefit_type: product.product_type,
    owner_email: "",
    code: newCode(),
    status: "available",
    expires_at: new Date(Date.now() + product.claim_validity_days * DAY_MS).toISOString(),
    redeemed_at: null,
    received_gifter_display_name: null,
    ...given,
  });
}

export const tierName = (code: UserRecord["membership_tier_code"]) =>
  tierRecords.find(({ tier_code }) => tier_code === code)?.tier_name;

interface Grant {
  tier_code: UserRecord["membership_tier_code"];
  days: number;
  /** Such as "stripe_one_time", "stripe_subscription", "membership_card" or "manual". */
  source: string;
  gifter?: string | null;
}

const tierRank = (code: UserRecord["membership_tier_code"]) =>
  tierRecords.findIndex(({ tier_code }) => tier_code === code);

/** How a tier compares with the membership that a user has now: above 0 is a higher one. */
export function compareTier(
  user: UserRecord,
  tier_code: UserRecord["membership_tier_code"],
): number {
  const { membership_expires_at: end } = user;
  const isRunning = end === null || Date.parse(end) > Date.now();
  return tierRank(tier_code) - (isRunning ? tierRank(user.membership_tier_code) : 0);
}

/** For the list of memberships in the learner's account. */
export function notePeriod(
  world: World,
  { email }: Pick<UserRecord, "email">,
  { tier_code, source, gifter }: Omit<Grant, "days">,
  starts_at: string,
  expires_at: string | null,
): void {
  world.records("MembershipPeriod").create({
    user_email: email,
    tier_name: tierName(tier_code),
    source_type: source,
    gift: gifter ? { gifter_display_name: gifter } : null,
    starts_at,
    expires_at,
  });
}

/**
 * Begins a membership. What is not above the running one follows it, and the reply says so with
 * "frozen".
 */
export function grantMembership(
  world: World,
  user: UserRecord,
  grant: Grant,
): { state: "active" | "frozen" } {
  const step = compareTier(user, grant.tier_code);
  const isQueued = step <= 0;
  const start = (isQueued && Date.parse(user.membership_expires_at ?? "")) || Date.now();
  const expires_at = new Date(start + grant.days * DAY_MS).toISOString();
  if (step >= 0) {
    world.records("User").update(user.id, {
      membership_tier_code: grant.tier_code,
      membership_source: grant.source,
      membership_expires_at: expires_at,
    });
  }
  notePeriod(world, user, grant, new Date(start).toISOString(), expires_at);
  return { state: isQueued ? "frozen" : "active" };
}
