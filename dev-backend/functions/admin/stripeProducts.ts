import { type Fields, fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionTable, type Routes } from "../types";
import { forAdministrators } from "./pointsAdmin";

/** What there is at the card processor, ready to be imported. */
const AT_PROCESSOR: Record<string, Fields> = {
  prod_quarter: {
    product_name: "季度会员",
    plan_code: "quarterly_subscription",
    unit_amount: 2400,
    currency: "usd",
    stripe_price_id: "price_quarter",
    recurring_interval: "month",
    checkout_mode: "subscription",
  },
  prod_once: {
    product_name: "会员 30 天",
    plan_code: "basic_30",
    unit_amount: 990,
    currency: "usd",
    stripe_price_id: "price_once",
    checkout_mode: "payment",
    duration_days: 30,
  },
};

const imported = worldState<Fields[]>(() => [
  {
    ...AT_PROCESSOR.prod_once,
    stripe_product_id: "prod_old",
    product_name: "旧版会员",
    plan_code: "basic_old",
    stripe_product_active: true,
    stripe_price_active: false,
    is_enabled: true,
    is_recommended: false,
  },
]);

/** Imported products that learners can choose. */
export const listedPlans = (world: World) =>
  imported(world)
    .filter(({ is_enabled, stripe_price_active }) => is_enabled && stripe_price_active)
    .map(({ product_name, checkout_mode, is_recommended, ...product }) => ({
      ...product,
      name: product_name,
      mode: checkout_mode,
      purchasable: true,
      recommended: is_recommended,
    }));

function productOf({ world }: Context, id: unknown): Fields {
  const found = imported(world).find(({ stripe_product_id }) => stripe_product_id === id);
  if (!found) throw new Refusal(404, { error: "商品尚未导入" });
  return found;
}

const PRODUCTS = "/api/billing/admin/products";

export const stripeProductsRoutes: Routes = (app) => {
  app.use(`${PRODUCTS}/*`, (c, next) => {
    c.var.context.requireAdmin();
    return next();
  });
  app.get(PRODUCTS, (c) =>
    c.json({ ok: true, products: imported(c.var.context.world), stripe_connected: true }),
  );
  app.post(PRODUCTS, async (c) => {
    const id = text(fields(await c.req.json()).stripe_product_id);
    const found = Object.hasOwn(AT_PROCESSOR, id) ? AT_PROCESSOR[id] : undefined;
    if (!found) throw new Refusal(404, { error: `Stripe 中没有商品 ${id}` });
    const products = imported(c.var.context.world);
    if (!products.some(({ stripe_product_id }) => stripe_product_id === id)) {
      const flags = { stripe_product_active: true, stripe_price_active: true, is_enabled: false };
      products.push({ ...found, ...flags, stripe_product_id: id });
    }
    return c.json({ ok: true });
  });
  app.post(`${PRODUCTS}/sync`, async (c) => {
    productOf(c.var.context, fields(await c.req.json()).stripe_product_id);
    return c.json({ ok: true });
  });
  app.patch(PRODUCTS, async (c) => {
    const { stripe_product_id, ...changes } = fields(await c.req.json());
    Object.assign(productOf(c.var.context, stripe_product_id), changes);
    return c.json({ ok: true });
  });
};

const topUps = worldState<Fields[]>(() => [
  {
    stripe_product_id: "prod_topup_small",
    product_name: "充值小包",
    plan_code: "topup_small",
    unit_amount: 2000,
    currency: "usd",
    effective_credit_cents: 2000,
    is_enabled: true,
  },
]);

export const stripeProductsFunctions: FunctionTable = {
  adminResellerTopUpService: forAdministrators(
    byAction({
      listProducts: (_payload, { world }) => ({ products: topUps(world) }),
      updateProduct: ({ stripe_product_id, credit_cents, is_enabled }, { world }) => {
        const product = topUps(world).find(
          (entry) => entry.stripe_product_id === stripe_product_id,
        );
        if (!product) throw new Refusal(404, { error: "not_found", message: "商品不存在" });
        if (credit_cents !== undefined) product.effective_credit_cents = credit_cents;
        if (is_enabled !== undefined) product.is_enabled = is_enabled;
        return {};
      },
    }),
  ),
};
