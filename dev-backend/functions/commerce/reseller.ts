import {
  cardProducts,
  type CardProduct,
  cashOffer,
  findCardProduct,
  issueCard,
} from "../../commerce";
import { number, text } from "../../readers";
import type { CardRecord } from "../../records";
import { Refusal } from "../../refusal";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";

export interface ResellerLevel {
  level_code: string;
  level_name: string;
  sort_order: number;
  code_visibility: "open" | "controlled";
  can_email_delivery: boolean;
  is_active: boolean;
  /** In cents; what is not listed is not sold to this level. */
  prices: Record<string, number>;
}

interface Reseller {
  email: string;
  display_name: string;
  level_code: string;
  balance_cents: number;
  status: "active" | "inactive" | "terminated";
  expires_at: string | null;
}

/** One movement of a reseller's balance. */
interface Movement {
  id: string;
  email: string;
  created_at: string;
  direction: "credit" | "debit";
  amount_cents: number;
  balance_after_cents: number;
  reason: string;
  operator_email: string | null;
  note: string | null;
}

interface Books {
  levels: ResellerLevel[];
  resellers: Reseller[];
  /** The newest first. */
  ledger: Movement[];
  orders: { seller: string; total_cents: number }[];
  /** What each purchase was answered, by its idempotency key. */
  receipts: Map<string, object>;
}

const MAX_QUANTITY = 1000;

/** Resellers pay six tenths of what the store asks, until an administrator says otherwise. */
const usualPrices = (world: World) =>
  Object.fromEntries(
    cardProducts(world).flatMap((product) => {
      const offer = cashOffer(world, product);
      return offer ? [[product.product_code, Math.round(offer.unit_amount * 0.6)]] : [];
    }),
  );

export const books = worldState<Books>((world) => {
  const gold: ResellerLevel = {
    level_code: "gold",
    level_name: "金牌代理",
    sort_order: 1,
    code_visibility: "open",
    can_email_delivery: true,
    is_active: true,
    prices: usualPrices(world),
  };
  const standard: ResellerLevel = {
    ...gold,
    level_code: "standard",
    level_name: "标准代理",
    sort_order: 2,
    code_visibility: "controlled",
    prices: usualPrices(world),
  };
  const premium: Reseller = {
    email: "premium@example.com",
    display_name: "子墨书店",
    level_code: "gold",
    balance_cents: 0,
    status: "active",
    expires_at: null,
  };
  const paid: Reseller = {
    ...premium,
    email: "paid@example.com",
    display_name: "一诺英语角",
    level_code: "standard",
  };
  const suspended: Reseller = {
    ...paid,
    email: "empty@example.com",
    display_name: "街角书屋",
    status: "inactive",
  };
  const state: Books = {
    levels: [gold, standard],
    resellers: [premium, paid, suspended],
    ledger: [],
    orders: [],
    receipts: new Map(),
  };
  const [product] = cardProducts(world);
  if (!product) return state;
  const [boughtAt = "", soldAt = ""] = [2, 1].map((days) =>
    new Date(Date.now() - days * 86_400_000).toISOString(),
  );
  for (const reseller of [premium, paid]) {
    const cards = sell(world, state, reseller, product, 4, boughtAt);
    const [, delivered, redeemed, frozen] = cards;
    const spent = state.orders[0]?.total_cents ?? 0;
    const entry = { created_at: boughtAt, note: null };
    const office = {
      operator_email: "admin@example.com",
      reason: "manual_topup",
      note: "首次充值",
    };
    const own = { operator_email: reseller.email, reason: "bulk_purchase" };
    move(world, state, reseller, 5000 + spent, { ...entry, ...office });
    move(world, state, reseller, -spent, { ...entry, ...own });
    const records = world.records("CardAsset");
    const sent = { delivery_email: "reader@example.com", delivered_at: soldAt };
    if (delivered) records.update(delivered.id, sent);
    if (redeemed) {
      const owner_email = sent.delivery_email;
      const used = { status: "redeemed", owner_email, redeemed_at: soldAt } as const;
      records.update(redeemed.id, { ...sent, ...used });
    }
    if (frozen) records.update(frozen.id, { status: "frozen" });
  }
  return state;
});

function findReseller({ world, requireUser }: Context): Reseller | undefined {
  const { email } = requireUser();
  const reseller = books(world).resellers.find((entry) => entry.email === email);
  const isOver = Date.parse(reseller?.expires_at ?? "") <= Date.now();
  if (reseller && (reseller.status !== "active" || isOver)) {
    throw new Refusal(403, { error: "reseller_suspended", code: "reseller_suspended" });
  }
  return reseller;
}

/** The signed-in user's account as a reseller, or a refusal. */
export function requireReseller(context: Context): Reseller {
  const reseller = findReseller(context);
  if (!reseller) throw new Refusal(403, { error: "not_a_reseller", code: "not_a_reseller" });
  return reseller;
}

function levelOf({ levels }: Books, { level_code }: Reseller): ResellerLevel {
  const level = levels.find((entry) => entry.level_code === level_code);
  if (!level) throw new Error(`No such level: ${level_code}`);
  return level;
}

/** Moves a reseller's balance and writes it down. */
export function book(
  context: Context,
  reseller: Reseller,
  cents: number,
  reason: string,
  note: string | null = null,
): void {
  const { world, now, requireUser } = context;
  const operator_email = requireUser().email;
  const created_at = now().toISOString();
  move(world, books(world), reseller, cents, { created_at, reason, operator_email, note });
}

function move(
  world: World,
  { ledger }: Books,
  reseller: Reseller,
  cents: number,
  more: Pick<Movement, "created_at" | "reason" | "operator_email" | "note">,
): void {
  reseller.balance_cents += cents;
  ledger.unshift({
    id: world.newId("reseller_movement"),
    email: reseller.email,
    direction: cents > 0 ? "credit" : "debit",
    amount_cents: Math.abs(cents),
    balance_after_cents: reseller.balance_cents,
    ...more,
  });
}

function sell(
  world: World,
  state: Books,
  reseller: Reseller,
  product: CardProduct,
  quantity: number,
  created_at = new Date().toISOString(),
): CardRecord[] {
  const { code_visibility, prices } = levelOf(state, reseller);
  const price = prices[product.product_code] ?? 0;
  const seller = reseller.email;
  state.orders.unshift({
    id: world.newId("reseller_order"),
    seller,
    created_at,
    product_name: product.product_name,
    quantity,
    unit_price_cents: price,
    total_cents: price * quantity,
    status: "completed",
  } as Books["orders"][number]);
  return Array.from({ length: quantity }, () =>
    issueCard(world, product, {
      source_type: "reseller",
      created_date: created_at,
      seller,
      delivery_mode: code_visibility,
    }),
  );
}

function purchase(payload: Payload, context: Context) {
  const { world } = context;
  const reseller = requireReseller(context);
  const state = books(world);
  const key = `${reseller.email} ${text(payload.idempotency_key)}`;
  const earlier = state.receipts.get(key);
  if (earlier) return earlier;

  const quantity = number(payload.quantity);
  const product = cardProducts(world).find(
    (entry) => entry.product_code === text(payload.product_code) && entry.enabled,
  );
  const price = levelOf(state, reseller).prices[product?.product_code ?? ""];
  const refuse = (code: string) => new Refusal(409, { error: code, code });
  if (!product || price === undefined) throw refuse("not_purchasable");
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > MAX_QUANTITY) {
    throw refuse("invalid_quantity");
  }
  if (product.stock_total !== null && product.stock_remaining < quantity) {
    throw refuse("out_of_stock");
  }
  if (reseller.balance_cents < price * quantity) throw refuse("insufficient_balance");

  const cards = sell(world, state, reseller, product, quantity);
  book(context, reseller, -price * quantity, "bulk_purchase");
  if (product.stock_total !== null) product.stock_remaining -= quantity;
  const receipt = { order: state.orders[0], assets: cards.map(({ id }) => ({ id })) };
  state.receipts.set(key, receipt);
  return receipt;
}

/** A code as its seller sees it. */
function codeView(world: World, { code, status, ...card }: CardRecord) {
  const { id, delivery_mode, delivery_email, delivered_at, redeemed_at } = card;
  return {
    id,
    delivery_mode,
    delivery_email,
    delivered_at,
    redeemed_at,
    product_name: findCardProduct(world, card.product_code)?.product_name,
    created_at: card.created_date,
    code_prefix: code.slice(0, 7),
    status: status === "available" && delivered_at ? "assigned" : status,
    delivery_status: delivered_at ? "sent" : null,
    redeemed_by_email: status === "redeemed" ? card.owner_email : null,
  };
}

function requireOwnCode(payload: Payload, context: Context) {
  const reseller = requireReseller(context);
  const id = text(payload.asset_id);
  const card = context.world.records("CardAsset").find({ id, seller: reseller.email });
  if (!card) throw new Refusal(404, { error: "code_not_found", code: "code_not_found" });
  return { reseller, card, status: codeView(context.world, card).status };
}

const resellerConsoleService = byAction({
  myAccount: (_payload, context) => {
    const reseller = findReseller(context);
    if (!reseller) return { account: null };
    const { email: _email, ...account } = reseller;
    const { level_name, code_visibility, can_email_delivery } = levelOf(
      books(context.world),
      reseller,
    );
    return { account: { ...account, level_name, code_visibility, can_email_delivery } };
  },
  listPurchasableProducts: (_payload, context) => {
    const { prices } = levelOf(books(context.world), requireReseller(context));
    const products = cardProducts(context.world).filter(
      ({ enabled, product_code }) => enabled && prices[product_code] !== undefined,
    );
    return {
      products: products.map((product) => ({
        product_code: product.product_code,
        product_name: product.product_name,
        product_type: product.product_type,
        tier_code: product.tier_code,
        duration_days: product.duration_days,
        unit_price_cents: prices[product.product_code],
      })),
    };
  },
  purchase,
  listOrders: (_payload, context) => {
    const { email } = requireReseller(context);
    return { orders: books(context.world).orders.filter(({ seller }) => seller === email) };
  },
  listCodes: (payload, context) => {
    const { email } = requireReseller(context);
    const wanted = text(payload.status);
    return {
      codes: context.world
        .records("CardAsset")
        .filter({ seller: email }, { orderBy: "-created_date" })
        .map((card) => codeView(context.world, card))
        .filter(({ status }) => !wanted || status === wanted),
    };
  },
  deliverCode: (payload, context) => {
    const { reseller, card, status } = requireOwnCode(payload, context);
    const address = text(payload.customer_email);
    if (!levelOf(books(context.world), reseller).can_email_delivery) {
      const code = "email_delivery_disabled";
      throw new Refusal(403, { error: code, code });
    }
    if (!["available", "assigned"].includes(status)) {
      throw new Refusal(409, { error: "这个激活码已经不能发送了。" });
    }
    if (!/^\S+@\S+$/.test(address)) throw new Refusal(400, { error: "邮箱地址不正确。" });
    context.world.records("CardAsset").update(card.id, {
      delivery_email: address,
      delivered_at: context.now().toISOString(),
    });
    context.sendMail({
      to: address,
      template_key: "reseller_code",
      values: { reseller_name: reseller.display_name, code: card.code },
      link: "/my-cards",
    });
    return {};
  },
  viewCode: (payload, context) => {
    const { card, status } = requireOwnCode(payload, context);
    const isShown = ["available", "assigned", "redeemed"].includes(status);
    if (card.delivery_mode !== "open" || !isShown) {
      throw new Refusal(403, { error: "code_hidden", code: "code_hidden" });
    }
    return { code: card.code };
  },
});

export const resellerFunctions: FunctionTable = { resellerConsoleService };
