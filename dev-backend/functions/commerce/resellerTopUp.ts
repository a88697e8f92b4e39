import { isForSale, topUpProducts } from "../../paidProducts";
import { findPayment, followPayment, isDelivered, sellers } from "../../payments";
import { number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { book, requireReseller } from "../../resellers";
import type { World } from "../../world";
import { byAction, type FunctionTable } from "../types";

const offered = (world: World) => topUpProducts(world).filter(isForSale);

sellers.set("reseller_topup", (order, context) => {
  const reseller = requireReseller(context);
  const product = offered(context.world).find(
    ({ plan_code }) => plan_code === text(order.plan_code),
  );
  const quantity = number(order.quantity);
  if (!product || !Number.isInteger(quantity) || quantity < 1 || quantity > 100) {
    throw new Refusal(400, { error: "这个充值选项暂时无法购买" });
  }
  const total_credit_cents = number(product.effective_credit_cents) * quantity;
  return {
    product: {
      plan_code: product.plan_code,
      total_price_cents: product.unit_amount * quantity,
      currency: product.currency,
      total_credit_cents,
    },
    deliver: () => {
      book(context, reseller, total_credit_cents, "card_topup");
    },
  };
});

const resellerTopUpService = byAction({
  listProducts: (_payload, context) => {
    requireReseller(context);
    return {
      products: offered(context.world).map(
        ({ stripe_product_id, plan_code, product_name, currency, ...product }) => ({
          stripe_product_id,
          plan_code,
          product_name,
          currency,
          unit_price_cents: product.unit_amount,
          unit_credit_cents: product.effective_credit_cents,
        }),
      ),
    };
  },
  getOrder: (payload, { world, requireUser }) => {
    const payment = findPayment(world, text(payload.payment_context_id));
    if (payment?.buyerId !== requireUser().id) throw new Refusal(404, { error: "找不到这笔充值" });
    followPayment(payment);
    const { total_credit_cents } = payment.product;
    return { order: { status: isDelivered(payment) ? "paid" : "pending", total_credit_cents } };
  },
});

export const resellerTopUpFunctions: FunctionTable = { resellerTopUpService };
