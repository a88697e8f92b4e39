import {
  type CardProduct,
  cardProducts,
  cashOffer,
  compareTier,
  findCardProduct,
  grantDiscount,
  grantMembership,
  issueCard,
  tierName,
} from "../../commerce";
import { growthFlags } from "../../flags";
import { pointBalance } from "../../points";
import { flag, text } from "../../readers";
import type { CardRecord, UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { byAction, type Context, type FunctionTable } from "../types";
import { giftActions, pendingGift } from "./gifts";

const MAX_WRONG_CODES = 5;

const wrongCodes = worldState(() => new Map<string, number>());

export const storeFunctions: FunctionTable = {
  storeService: byAction({
    isEnabled: (_payload, { world }) => {
      const { store_enabled, cash_cards_enabled, gifting_enabled } = growthFlags(world);
      return { enabled: store_enabled, cash_cards_enabled, gifting_enabled };
    },

    listProducts: (_payload, { world }) => ({
      products: cardProducts(world)
        .filter(({ enabled }) => enabled)
        .map((product) => ({
          ...product,
          cash_purchase_available: cashOffer(world, product) !== undefined,
        })),
    }),

    redeemProduct: (payload, context) => {
      const user = context.requireUser();
      const idempotency_key = text(payload.idempotency_key);
      const entries = context.world.records("PointEntry");
      if (entries.find({ user_email: user.email, idempotency_key })) return {};

      const product = findCardProduct(context.world, text(payload.product_code));
      const price = product?.prices.find(({ id }) => id === payload.price_id);
      if (!product?.enabled || !price) throw refusal("product_not_found", "商品已下架");
      if (product.stock_total !== null && product.stock_remaining <= 0) {
        throw refusal("out_of_stock", "商品已售罄");
      }
      if (pointBalance(context.world, user, price.point_type_code) < BigInt(price.amount)) {
        throw refusal("insufficient_points", "积分不足");
      }
      if (product.stock_total !== null) product.stock_remaining -= 1;
      entries.create({
        user_email: user.email,
        point_type_code: price.point_type_code,
        amount: `-${price.amount}`,
        idempotency_key,
      });
      issueCard(context.world, product, {
        owner_email: user.email,
        source_type: "point_redemption",
      });
      return {};
    },

    listMyEntitlements: (_payload, context) => ({
      entitlements: context.world
        .records("CardAsset")
        .filter({ owner_email: context.requireUser().email }, { orderBy: "-created_date" })
        .map((card) => ownCard(card, context)),
    }),

    viewCode: (payload, context) => ({ code: usableCard(payload.asset_id, context).code }),

    listMyDiscounts: (_payload, { world, requireUser }) => ({
      discounts: world.records("UserDiscount").filter({ user_email: requireUser().email }),
    }),

    listMyMembershipEntitlements: (_payload, { world, requireUser }) => ({
      entitlements: world.records("MembershipPeriod").filter({ user_email: requireUser().email }),
    }),

    redeemMembershipCard: (payload, context) =>
      activate(usableCard(payload.asset_id, context), flag(payload.confirmed), context),

    redeemDiscountCard: (payload, context) =>
      activate(usableCard(payload.asset_id, context), true, context),

    previewRedeemByCode: (payload, context) => {
      const { world } = context;
      const product = findCardProduct(world, cardOfCode(payload.code, context).product_code);
      return {
        preview: {
          product_name: product?.product_name,
          tier_name: product && tierName(product.tier_code),
          duration_days: product?.duration_days,
        },
      };
    },

    redeemByCode: (payload, context) => {
      const card = cardOfCode(payload.code, context);
      const owner_email = context.requireUser().email;
      context.world.records("CardAsset").update(card.id, { owner_email });
      return activate(card, flag(payload.confirmed), context);
    },

    ...giftActions,
  }),
};

const refusal = (error: string, message: string) => new Refusal(409, { error, message });

const isUsable = ({ status }: CardRecord) => status === "available" || status === "claimed";

/** A card as its owner sees it: without its code. */
function ownCard({ code, ...card }: CardRecord, context: Context) {
  const gift = pendingGift(context.world, card.id);
  return {
    ...card,
    code_prefix: code.slice(0, 7),
    allow_gift: card.status === "available",
    pending_gift_id: gift?.id ?? null,
    pending_gift_target_email_masked: gift?.target_email_masked ?? null,
    pending_gift_token_expires_at: gift?.expires_at ?? null,
  };
}

function usableCard(id: unknown, { world, requireUser }: Context): CardRecord {
  const card = world.records("CardAsset").get(text(id));
  if (card?.owner_email === requireUser().email && isUsable(card)) return card;
  throw refusal("card_not_usable", "这张卡券现在不能使用");
}

/** The card that a typed code stands for. Too many wrong ones, and nobody is listened to any more. */
function cardOfCode(typed: unknown, { world, requireUser }: Context): CardRecord {
  const { email } = requireUser();
  const wrong = wrongCodes(world).get(email) ?? 0;
  if (wrong >= MAX_WRONG_CODES) throw codeRefusal(429, "too_many_attempts");
  const card = world.records("CardAsset").find({ code: text(typed).toUpperCase() });
  if (!card || !isUsable(card)) {
    wrongCodes(world).set(email, wrong + 1);
    throw codeRefusal(404, "activation_code_not_found");
  }
  const customer = text(card.delivery_email);
  if (customer && customer !== email) throw codeRefusal(403, "activation_code_email_mismatch");
  return card;
}

const codeRefusal = (status: 403 | 404 | 409 | 429, code: string) =>
  new Refusal(status, { code, error: code });

function activate(card: CardRecord, confirmed: boolean, context: Context) {
  const { world, now, requireUser } = context;
  const user = requireUser();
  const product = findCardProduct(world, card.product_code);
  if (!product) throw refusal("product_not_found", "这张卡券对应的商品不存在");
  const isMembership = card.benefit_type.startsWith("membership");
  if (isMembership && needsConfirmation(user, product) && !confirmed) {
    return { requires_confirmation: true, asset_id: card.id };
  }
  world
    .records("CardAsset")
    .update(card.id, { status: "redeemed", redeemed_at: now().toISOString() });
  if (isMembership) {
    return grantMembership(world, user, {
      tier_code: product.tier_code,
      days: product.duration_days,
      source: "membership_card",
      gifter: card.received_gifter_display_name,
    });
  }
  grantDiscount(world, user.email, product.campaign_code, card.expires_at);
  return {};
}

/** A higher card goes on top of a subscription, which is charged on; any other waits for its end. */
function needsConfirmation(user: UserRecord, { tier_code }: CardProduct): boolean {
  if (user.membership_source !== "stripe_subscription") return false;
  if (compareTier(user, tier_code) <= 0) {
    throw codeRefusal(409, "auto_renewing_subscription_conflict");
  }
  return true;
}
