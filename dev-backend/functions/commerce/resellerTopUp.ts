import { findPayment, followPayment, isDelivered, sellers } from "../../payments";
import { number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { byAction, type FunctionTable, type Routes } from "../types";
import { book, requireReseller } from "./reseller";

const small = {
  stripe_product_id: "prod_topup_small",
  plan_code: "topup_small",
  product_name: "充值小包",
  unit_price_cents: 2000,
  currency: "usd",
  unit_credit_cents: 2000,
};
const products = [
  small,
  {
    ...small,
    stripe_product_id: "prod_topup_large",
    plan_code: "topup_large",
    product_name: "充值大包",
    unit_price_cents: 78000,
    currency: "hkd",
    unit_credit_cents: 10500,
  },
];

sellers.set("reseller_topup", (order, context) => {
  const reseller = requireReseller(context);
  const product = products.find(({ plan_code }) => plan_code === text(order.plan_code));
  const quantity = number(order.quantity);
  if (!product || !Number.isInteger(quantity) || quantity < 1 || quantity > 100) {
    throw new Refusal(400, { error: "这个充值选项暂时无法购买" });
  }
  const total_credit_cents = product.unit_credit_cents * quantity;
  return {
    product: {
      plan_code: product.plan_code,
      total_price_cents: product.unit_price_cents * quantity,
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
    return { products };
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

export const resellerTopUpRoutes: Routes = () => {};
