/*
 * Lets administrators import and edit Stripe products over HTTP routes, and adjust the products
 * for reseller top-ups through an action table. The routes work on the world's paidProducts list
 * and the table on topUpProducts. Importing comes first: sync and patch look the product up in the
 * paid list and answer 404 until it is there.
 */
import { paidProducts, PRODUCTS_TO_IMPORT, topUpProducts } from "../../paidProducts";
import { fields, flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { byAction, type Context, type FunctionTable, type Routes } from "../types";
import { forAdministrators } from "./pointsAdmin";

function productOf({ world }: Context, id: unknown) {
  const found = paidProducts(world).find(({ stripe_product_id }) => stripe_product_id === id);
  if (!found) throw new Refusal(404, { error: "商品尚未导入" });
  return found;
}

const PRODUCTS = "/api/billing/admin/products";

export const stripeProductsRoutes: Routes = (app) => {
  // Registered ahead of the routes because handlers run in that order. When requireAdmin throws,
  // next is not called and the route does not run.
  app.use(`${PRODUCTS}/*`, (c, next) => {
    c.var.context.requireAdmin();
    return next();
  });
  app.get(PRODUCTS, (c) =>
    c.json({ ok: true, products: paidProducts(c.var.context.world), stripe_connected: true }),
  );
  app.post(PRODUCTS, async (c) => {
    const id = text(fields(await c.req.json()).stripe_product_id);
    const found = PRODUCTS_TO_IMPORT.find(({ stripe_product_id }) => stripe_product_id === id);
    if (!found) throw new Refusal(404, { error: `Stripe 中没有商品 ${id}` });
    const products = paidProducts(c.var.context.world);
    // Importing a product a second time changes nothing and still replies ok, so earlier edits to
    // it are kept.
    if (!products.some(({ stripe_product_id }) => stripe_product_id === id)) {
      // A copy is stored, because PATCH assigns to the stored object and would otherwise change
      // the shared PRODUCTS_TO_IMPORT entry.
      products.push({ ...found });
    }
    return c.json({ ok: true });
  });
  app.post(`${PRODUCTS}/sync`, async (c) => {
    // Called for its 404 alone; a product that has been imported gets ok and is left as it is.
    productOf(c.var.context, fields(await c.req.json()).stripe_product_id);
    return c.json({ ok: true });
  });
  app.patch(PRODUCTS, async (c) => {
    // The id is used for the lookup and kept out of the changes.
    const { stripe_product_id, ...changes } = fields(await c.req.json());
    Object.assign(productOf(c.var.context, stripe_product_id), changes);
    return c.json({ ok: true });
  });
};

export const stripeProductsFunctions: FunctionTable = {
  adminResellerTopUpService: forAdministrators(
    byAction({
      listProducts: (_payload, { world }) => ({ products: topUpProducts(world) }),
      updateProduct: ({ stripe_product_id, credit_cents, is_enabled }, { world }) => {
        const product = topUpProducts(world).find(
          (entry) => entry.stripe_product_id === stripe_product_id,
        );
        if (!product) throw new Refusal(404, { error: "not_found", message: "商品不存在" });
        // Undefined means the field was not sent and stays as it is, so a credit of 0 or a false
        // flag is still applied.
        if (credit_cents !== undefined) product.effective_credit_cents = number(credit_cents);
        if (is_enabled !== undefined) product.is_enabled = flag(is_enabled);
        return {};
      },
    }),
  ),
};
