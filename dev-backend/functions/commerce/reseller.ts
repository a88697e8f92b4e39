/*
 * Gives resellers their console: they buy cards in bulk from a prepaid balance, list their orders
 * and codes, and mail or view single codes. Prices and permissions come from the reseller's level;
 * orders and receipts live in the world's books. The cards are ordinary "CardAsset" records marked
 * with the seller's e-mail, which is how later actions find them. codeView derives the status that
 * the console shows and that delivery and viewing check.
 */
import { cardProducts, findCardProduct } from "../../commerce";
import { number, text } from "../../readers";
import type { CardRecord } from "../../records";
import { Refusal } from "../../refusal";
import { book, books, findReseller, levelOf, requireReseller, sell } from "../../resellers";
import type { World } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";

const MAX_QUANTITY = 1000;

/**
 * Every refusal comes before the first change, so a refused purchase leaves stock, balance and
 * receipts as they were.
 */
function purchase(payload: Payload, context: Context) {
  const { world } = context;
  const reseller = requireReseller(context);
  const state = books(world);
  // The reseller's e-mail is part of the key, so equal keys from two resellers do not meet.
  const key = `${reseller.email} ${text(payload.idempotency_key)}`;
  const earlier = state.receipts.get(key);
  // A repeat gets the first receipt without a second charge, even if stock or balance has changed.
  // Refusals are not stored, so the same key can be tried again after one.
  if (earlier) return earlier;

  const quantity = number(payload.quantity);
  const product = cardProducts(world).find(
    (entry) => entry.product_code === text(payload.product_code) && entry.enabled,
  );
  const price = levelOf(state, reseller).prices[product?.product_code ?? ""];
  const refuse = (code: string) => new Refusal(409, { error: code, code });
  // The test is for undefined, so a price of 0 still counts as purchasable.
  if (!product || price === undefined) throw refuse("not_purchasable");
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > MAX_QUANTITY) {
    throw refuse("invalid_quantity");
  }
  // A stock_total of null means no limit; such a product is neither checked here nor counted down
  // below.
  if (product.stock_total !== null && product.stock_remaining < quantity) {
    throw refuse("out_of_stock");
  }
  // A balance equal to the total is enough: 3 cards at 500 cents need 1500.
  if (reseller.balance_cents < price * quantity) throw refuse("insufficient_balance");

  const cards = sell(world, state, reseller, product, quantity);
  book(context, reseller, -price * quantity, "bulk_purchase");
  if (product.stock_total !== null) product.stock_remaining -= quantity;
  // orders[0] is taken as the order just made, which relies on sell putting new orders at the
  // front.
  const receipt = { order: state.orders[0], assets: cards.map(({ id }) => ({ id })) };
  state.receipts.set(key, receipt);
  return receipt;
}

/** A code as its seller sees it. */
function codeView(world: World, { code, status, ...card }: CardRecord) {
  // The full code stays out of the view, which has only its first 7 characters. "assigned" is
  // derived: the record still says "available", but delivered_at is set. The owner's e-mail
  // appears only once the code is redeemed.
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
  // This is the derived status, so callers have to allow for "assigned" as well as "available".
  return { reseller, card, status: codeView(context.world, card).status };
}

const resellerConsoleService = byAction({
  myAccount: (_payload, context) => {
    const reseller = findReseller(context);
    // Someone who is no reseller gets a null account here, not a refusal, so the page can ask
    // without handling an error.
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
    // The status filter runs after codeView because "assigned" exists only there; a code already
    // sent is therefore not listed under "available".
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
    // "assigned" is allowed so that a code can be sent again; the new address and time then
    // replace the old ones.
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
    // Both conditions must hold: the card's delivery mode is open and its status is one of the
    // three. A redeemed code can still be viewed.
    if (card.delivery_mode !== "open" || !isShown) {
      throw new Refusal(403, { error: "code_hidden", code: "code_hidden" });
    }
    return { code: card.code };
  },
});

export const resellerFunctions: FunctionTable = { resellerConsoleService };
