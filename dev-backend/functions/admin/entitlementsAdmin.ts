import { tierRecords } from "../../capabilities";
import {
  type CardProduct,
  cardProducts,
  cashOffer,
  findCardProduct,
  grantDiscount,
  offers,
} from "../../commerce";
import { isForSale, membershipProducts } from "../../paidProducts";
import { flag, number, text } from "../../readers";
import type { CardRecord, StoredRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import { byAction, type Context, type FunctionHandler, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const refusal = (status: 400 | 404 | 409, error: string, message: string) =>
  new Refusal(status, { error, message });

/** What is sold once for money; a card may lend a learner the same thing. */
const oneTimeProducts = (world: World) =>
  membershipProducts(world).filter(
    (product) => product.checkout_mode === "payment" && isForSale(product),
  );

type Campaigns = ReturnType<typeof offers>["campaigns"];

const isMembership = (type: string) => type.startsWith("membership");

const asProduct = (product: CardProduct) => ({
  product_code: product.product_code,
  product_type: product.product_type,
  product_name: product.product_name,
  claim_validity_days: product.claim_validity_days,
  stock_total: product.stock_total,
  stock_remaining: product.stock_total === null ? null : product.stock_remaining,
  stripe_plan_code: product.stripe_plan_code,
  is_active: product.enabled,
  benefit_config: isMembership(product.product_type)
    ? { type: "membership", tier_code: product.tier_code, duration_days: product.duration_days }
    : { type: "discount", campaign_code: product.campaign_code },
});

const asCard = ({ id, code, benefit_type, status, ...card }: CardRecord) => ({
  id,
  code_prefix: code.slice(0, 7),
  benefit_type,
  status,
  source_type: card.source_type,
  current_holder_email: card.owner_email,
  bound_email: card.delivery_email ?? null,
  expires_at: card.expires_at,
});

const ofStatus = <Row extends StoredRecord>(rows: Row[], status: unknown) =>
  status ? rows.filter((row) => row["status"] === status) : rows;

function requireProduct(world: World, code: unknown): CardProduct {
  const product = findCardProduct(world, text(code));
  if (!product) throw refusal(404, "product_not_found", "商品不存在");
  return product;
}

/** A card goes from the given states into another one; a gift that it was part of ends with it. */
const moves =
  (from: readonly CardRecord["status"][], to: CardRecord["status"]): FunctionHandler =>
  ({ asset_id, reason }, { world }) => {
    const card = world.records("CardAsset").get(text(asset_id));
    if (!card || !from.includes(card.status)) {
      throw refusal(409, "invalid_status", "卡券当前状态不允许此操作");
    }
    if (to !== "available" && !text(reason)) throw refusal(400, "reason_required", "请填写原因");
    const gift = world.records("StoreGift").find({ asset_id: card.id, status: "pending" });
    if (gift) {
      const status = to === "revoked" ? "revoked" : "cancelled";
      world.records("StoreGift").update(gift.id, { status });
    }
    world.records("CardAsset").update(card.id, { status: to });
    return {};
  };

function applyBenefit(
  world: World,
  product: CardProduct,
  config: unknown,
  planCode: unknown,
): void {
  const { tier_code, duration_days, campaign_code } = (config ?? {}) as Partial<CardProduct>;
  if (campaign_code) product.campaign_code = campaign_code;
  if (tier_code) product.tier_code = tier_code;
  if (duration_days) product.duration_days = duration_days;
  const sold = oneTimeProducts(world).find(({ plan_code }) => plan_code === planCode);
  if (sold && sold.duration_days !== product.duration_days) {
    throw refusal(400, "duration_mismatch", "绑定商品的时长与卡券不一致");
  }
  if (planCode !== undefined) product.stripe_plan_code = sold?.plan_code ?? null;
}

const products: FunctionTable = {
  listProducts: (_payload, { world }) => ({
    products: cardProducts(world).map(asProduct),
    prices: cardProducts(world).flatMap(({ product_code, prices }) =>
      prices.map((price) => ({ ...price, product_code, is_active: true })),
    ),
    membership_tiers: tierRecords.map(({ tier_code, tier_name }) => ({ tier_code, tier_name })),
    stripe_products: oneTimeProducts(world),
  }),
  createProduct: (payload, { world }) => {
    const product_code = text(payload.product_code);
    if (findCardProduct(world, product_code)) {
      throw refusal(409, "duplicate_code", "商品编码已存在");
    }
    const stock = payload.stock_total === null ? null : number(payload.stock_total);
    const product: CardProduct = {
      product_code,
      product_type: payload.product_type as CardProduct["product_type"],
      product_name: text(payload.product_name),
      description: "",
      tier_code: "paid_member",
      duration_days: 30,
      claim_validity_days: number(payload.claim_validity_days),
      stock_total: stock,
      stock_remaining: stock ?? 0,
      prices: [],
      stripe_plan_code: null,
      enabled: true,
      campaign_code: null,
    };
    applyBenefit(world, product, payload.benefit_config, payload.stripe_plan_code);
    cardProducts(world).push(product);
    return {};
  },
  upsertPrice: ({ product_code, point_type_code, amount }, { world }) => {
    const product = requireProduct(world, product_code);
    if (!/^[1-9]\d*$/.test(text(amount))) {
      throw refusal(400, "invalid_amount", "积分价格必须是正整数");
    }
    const type = text(point_type_code);
    product.prices = [
      ...product.prices.filter((price) => price.point_type_code !== type),
      { id: `price_${product.product_code}_${type}`, point_type_code: type, amount: text(amount) },
    ];
    return {};
  },
  updateProduct: ({ product_code, ...changes }, { world }) => {
    const product = requireProduct(world, product_code);
    applyBenefit(world, product, changes.benefit_config, changes.stripe_plan_code);
    if (changes.product_name) product.product_name = text(changes.product_name);
    if (changes.claim_validity_days) {
      product.claim_validity_days = number(changes.claim_validity_days);
    }
    if (changes.is_active !== undefined) product.enabled = flag(changes.is_active);
    return {};
  },
  listRegistrationGiftSettings: (_payload, { world }) => ({
    ...offers(world).gift,
    products: cardProducts(world)
      .filter(({ product_type }) => isMembership(product_type))
      .map(({ product_code, product_name, enabled }) => ({
        product_code,
        product_name,
        is_active: enabled,
      })),
  }),
  updateRegistrationGiftSettings: ({ enabled, product_code }, { world }) => {
    offers(world).gift = { enabled: flag(enabled), product_code: text(product_code) || null };
    return {};
  },
};

const cards: FunctionTable = {
  listAssets: ({ status }, { world }) => ({
    assets: ofStatus(
      world.records("CardAsset").filter({}, { orderBy: "-created_date" }),
      status,
    ).map(asCard),
  }),
  freezeAsset: moves(["available", "gift_pending", "claimed"], "frozen"),
  unfreezeAsset: moves(["frozen"], "available"),
  revokeAsset: moves(["available", "gift_pending", "claimed"], "revoked"),
  revokeMembershipEntitlement: moves(["redeemed"], "revoked"),
  runExpirySweep: (_payload, { world, now }) => {
    const due = world
      .records("CardAsset")
      .filter({ status: "available" })
      .filter(({ expires_at }) => Date.parse(expires_at) < now().getTime());
    for (const { id } of due) world.records("CardAsset").update(id, { status: "expired" });
    return { expired: due.length };
  },
  listGifts: ({ status }, { world }) => ({
    gifts: ofStatus(
      world.records("StoreGift").filter({}, { orderBy: "-created_date" }),
      status,
    ).map((gift) => ({
      ...gift,
      token: undefined,
      benefit_type: world.records("CardAsset").get(text(gift.asset_id))?.benefit_type,
      claimed_by_email: gift.status === "claimed" ? gift.target_email : null,
      token_expires_at: gift.expires_at,
      created_at: gift.created_date,
    })),
  }),
};

const ordersOf = (context: Context, source: string) =>
  context.world
    .records("CardAsset")
    .filter({}, { orderBy: "-created_date" })
    .filter(({ owner_email }) => owner_email)
    .filter(({ source_type }) => source_type === source)
    .map((card) => {
      const product = findCardProduct(context.world, card.product_code);
      return {
        id: `order_${card.id}`,
        user_email: card.owner_email,
        product_name: product?.product_name,
        status: "completed",
        created_at: card.created_date,
        amount_spent: number(product?.prices[0]?.amount ?? 0),
        amount_total: product && cashOffer(context.world, product)?.unit_amount,
      };
    });

const sales: FunctionTable = {
  listRedemptionOrders: (_payload, context) => ({ orders: ordersOf(context, "point_redemption") }),
  listCashCardOrders: (_payload, context) => ({ orders: ordersOf(context, "cash_purchase") }),
  listCampaigns: (_payload, { world }) => ({
    campaigns: offers(world).campaigns.map((campaign) => {
      const granted = world
        .records("UserDiscount")
        .filter({ campaign_name: campaign.campaign_name });
      return {
        ...campaign,
        granted_count: granted.length,
        consumed_count: ofStatus(granted, "consumed").length,
      };
    }),
  }),
  createCampaign: ({ action: _action, ...fields }, { world }) => {
    offers(world).campaigns.push({
      ...(fields as unknown as Campaigns[number]),
      is_active: true,
    });
    return {};
  },
  grantDiscount: ({ user_email, campaign_code }, { world }) => {
    const email = text(user_email);
    const isKnown = world.records("User").find({ email }) !== undefined;
    if (!isKnown || !grantDiscount(world, email, text(campaign_code))) {
      throw refusal(404, "not_found", "用户或活动不存在");
    }
    return {};
  },
};

export const entitlementsAdminFunctions: FunctionTable = {
  adminEntitlementsService: forAdministrators(byAction({ ...products, ...cards, ...sales })),
};
