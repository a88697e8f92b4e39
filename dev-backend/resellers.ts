/*
 * Holds the resellers' books: levels with price lists, accounts with a balance in cents, ledger,
 * orders and receipts, in one state for each world. Requests reach an account by the signed-in
 * user's e-mail, through `findReseller` or `requireReseller`. A purchase has two separate halves:
 * `sell` writes the order and issues the cards, while `book` changes the balance and the ledger.
 * Neither calls the other, so whoever sells for money has to do both.
 */
import { cardProducts, type CardProduct, cashOffer, issueCard } from "./commerce";
import type { Context } from "./functions/types";
import type { CardRecord } from "./records";
import { Refusal } from "./refusal";
import { type World, worldState } from "./world";

export interface ResellerLevel {
  level_code: string;
  level_name: string;
  sort_order: number;
  /**
   * `sell` hands this on as the `delivery_mode` of the cards it issues.
   */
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
  /**
   * From this moment on, `findReseller` refuses the account even while its status is still
   * "active".
   */
  expires_at: string | null;
}

/** One movement of a reseller's balance. */
interface Movement {
  id: string;
  email: string;
  created_at: string;
  direction: "credit" | "debit";
  /**
   * Carries no sign; `direction` tells which way the money went.
   */
  amount_cents: number;
  /**
   * Includes this movement, so the newest entry of an account shows its present balance.
   */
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
  /**
   * Typed only by two fields; `sell` stores more on each order and casts for that reason. The
   * newest comes first here too.
   */
  orders: { seller: string; total_cents: number }[];
  /** What each purchase was answered, by its idempotency key. */
  receipts: Map<string, object>;
}

/** Resellers pay six tenths of what the store asks, until an administrator says otherwise. */
const usualPrices = (world: World) =>
  Object.fromEntries(
    cardProducts(world).flatMap((product) => {
      // A product without a cash offer is left out of the list instead of being listed at 0. An
      // offer of 999 gives 599.4 and is stored as 599.
      const offer = cashOffer(world, product);
      return offer ? [[product.product_code, Math.round(offer.unit_amount * 0.6)]] : [];
    }),
  );

/**
 * The sample state has to be filled through `state` itself: `book` would look the books up by
 * world while they are still being built, so the helpers `sell` and `move` take them as a
 * parameter.
 */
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
  // Gets a price list of its own instead of sharing the one spread from `gold`, so that changing
  // the prices of one level in place leaves the other alone.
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
  // Has no sales and no balance; its status makes `findReseller` refuse it, which shows the
  // suspended case.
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
  // Two days ago for the purchase and one day ago for the delivery, so a card is never delivered
  // before it was bought.
  const [boughtAt = "", soldAt = ""] = [2, 1].map((days) =>
    new Date(Date.now() - days * 86_400_000).toISOString(),
  );
  for (const reseller of [premium, paid]) {
    const cards = sell(world, state, reseller, product, 4, boughtAt);
    // The first of the four cards stays as it was issued; the other three each take on a different
    // state below.
    const [, delivered, redeemed, frozen] = cards;
    // `sell` puts its order at the front, so the first order is the one just made for this
    // reseller.
    const spent = state.orders[0]?.total_cents ?? 0;
    const entry = { created_at: boughtAt, note: null };
    const office = {
      operator_email: "admin@example.com",
      reason: "manual_topup",
      note: "首次充值",
    };
    const own = { operator_email: reseller.email, reason: "bulk_purchase" };
    // The top-up goes first, so that the balance covers the purchase. At 599 a card, four cost
    // 2396: the balance rises to 7396 and then falls to 5000. The note in `office` replaces the
    // null from `entry` because it is spread later.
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

/**
 * Gives undefined to a user who has no reseller account, but throws for one whose account is
 * inactive, terminated or past its end. Callers can therefore treat a returned account as active.
 */
export function findReseller({ world, requireUser }: Context): Reseller | undefined {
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

/**
 * Throws a plain error and not a `Refusal`, since an account with an unknown level means
 * inconsistent books, not a bad request. A level must stay in the list while any reseller names
 * it.
 */
export function levelOf({ levels }: Books, { level_code }: Reseller): ResellerLevel {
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
  // The operator is whoever is signed in, which need not be the reseller whose balance moves.
  const operator_email = requireUser().email;
  const created_at = now().toISOString();
  move(world, books(world), reseller, cents, { created_at, reason, operator_email, note });
}

/**
 * Changes the account in place; positive cents add to the balance, negative ones take from it.
 * Whether the balance covers a debit has to be settled before the call.
 */
function move(
  world: World,
  { ledger }: Books,
  reseller: Reseller,
  cents: number,
  more: Pick<Movement, "created_at" | "reason" | "operator_email" | "note">,
): void {
  // Must come before the entry is written, which reads the new balance: -2396 on 7396 becomes a
  // debit of 2396 with 5000 left.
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

/**
 * Records one order for the whole quantity and issues a separate card for each unit, all with the
 * same time. The price is copied into the order, so later changes to the level's list do not alter
 * it.
 */
export function sell(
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
