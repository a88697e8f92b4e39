/*
 * Sells memberships and entitlement cards and reports on their payments. Each kind of purchase has
 * an entry in the shared sellers map, which turns an order into a product and a deliver callback;
 * openPayment stores both in the world's list of payments. The routes find a payment there, follow
 * it and reply with its state. Starting a plan writes to two places, the user's membership and the
 * per-world accounts, and billingStatus merges them. Restoring a Google Play purchase is the
 * exception: it starts the plan without a payment.
 */
import { addCardProcessor } from "../../cardProcessor/processor";
import { cashOffer, findCardProduct, grantMembership, issueCard } from "../../commerce";
import { isForSale, membershipProducts, type PaidProduct } from "../../paidProducts";
import {
  acceptPayment,
  findPayment,
  followPayment,
  isDelivered,
  type Payment,
  payments,
  sellers,
} from "../../payments";
import { type Fields, fields, text } from "../../readers";
import type { UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import { publicUser } from "../../users";
import { type World, worldState } from "../../world";
import type { Context, Routes } from "../types";

const DAY_MS = 86_400_000;

/** What each user has with the card processor, by the user's id. */
const accounts = worldState(
  () =>
    new Map<string, Fields>([
      [
        "user_3",
        {
          has_stripe_customer: true,
          subscription_status: "active",
          subscription_plan_code: "premium_yearly",
          subscription_plan_name: "高级版年付",
          current_period_end: "2030-01-01T00:00:00.000Z",
          cancel_at_period_end: false,
        },
      ],
    ]),
);

/**
 * Grants the membership first, then notes what the user has with the card processor. A user who no
 * longer exists is skipped without an error, and no account entry is made.
 */
function startPlan(world: World, userId: string, plan: PaidProduct): void {
  const user = world.records("User").get(userId);
  if (!user) return;
  const isSubscription = plan.checkout_mode === "subscription";
  grantMembership(world, user, {
    tier_code: plan.tier_code,
    days: plan.duration_days,
    source: isSubscription ? "stripe_subscription" : "stripe_one_time",
  });
  const now = Date.now();
  // The old entry is spread first, so a one-time purchase leaves the subscription fields alone and
  // a subscription keeps the last one-time purchase. The period is counted from now: 30 days from
  // 1 March end on 31 March.
  accounts(world).set(userId, {
    ...accounts(world).get(userId),
    has_stripe_customer: true,
    ...(isSubscription
      ? {
          subscription_status: "active",
          subscription_plan_code: plan.plan_code,
          subscription_plan_name: plan.product_name,
          current_period_end: new Date(now + plan.duration_days * DAY_MS).toISOString(),
          cancel_at_period_end: false,
        }
      : {
          last_one_time_purchase: {
            plan_code: plan.plan_code,
            paid_at: new Date(now).toISOString(),
          },
        }),
  });
}

const plansForSale = (world: World) => membershipProducts(world).filter(isForSale);

/** A product as learners are offered it. */
const asPlan = ({ product_name, checkout_mode, is_recommended, ...product }: PaidProduct) => ({
  ...product,
  name: product_name,
  mode: checkout_mode,
  purchasable: true,
  recommended: is_recommended,
});

// An entry checks the order and refuses it at once, while deliver runs later. The callback holds
// on to the buyer and the plan or product found here, so delivery needs neither the request nor a
// second lookup.
sellers
  .set("direct_membership", (order, { world, requireUser }) => {
    const plan = plansForSale(world).find(({ plan_code }) => plan_code === text(order.plan_code));
    if (!plan) throw new Refusal(404, { error: "这个套餐暂时无法购买" });
    const { id } = requireUser();
    return { product: asPlan(plan), deliver: () => startPlan(world, id, plan) };
  })
  .set("entitlement_card", (order, { world, requireUser }) => {
    const product = findCardProduct(world, text(order.product_code));
    // An unknown product and one without a cash offer both leave offer empty and end in the same
    // 404.
    const offer = product && cashOffer(world, product);
    if (!offer) throw new Refusal(404, { error: "这张卡暂时无法购买" });
    const { email } = requireUser();
    return {
      product: {
        product_code: product.product_code,
        name: product.product_name,
        unit_amount: offer.unit_amount,
        currency: offer.currency,
        mode: "one_time",
        duration_days: product.duration_days,
        claim_validity_days: product.claim_validity_days,
      },
      // The card goes to the e-mail address that the buyer had when the payment was opened.
      deliver: () =>
        void issueCard(world, product, { owner_email: email, source_type: "cash_purchase" }),
    };
  });

/**
 * Finds or creates the payment for an order. The order of steps matters: the known payment is
 * looked for before the seller is asked, so a repeated request succeeds even if the product has
 * since left the shop.
 */
function openPayment(order: Fields, context: Context): Payment {
  const { world, requireUser } = context;
  const { id: buyerId } = requireUser();
  const idempotencyKey = text(order.idempotency_key);
  // The key counts per buyer: two users who send the same key get a payment each, while one user
  // who sends it twice gets the first payment back, whatever else the second order says.
  const known = payments(world).find(
    (payment) => payment.idempotencyKey === idempotencyKey && payment.buyerId === buyerId,
  );
  if (known) return known;
  // An order that names no kind is taken as a membership purchase.
  const kind = text(order.purchase_kind) || "direct_membership";
  const sell = sellers.get(kind);
  if (!sell) throw new Refusal(400, { error: "unknown_purchase_kind" });
  const id = world.newId("payment");
  // The seller's product and deliver are spread in last. If the seller throws, the push below is
  // not reached and no payment is stored.
  const payment: Payment = {
    id,
    idempotencyKey,
    buyerId,
    kind,
    provider: text(order.distribution_channel).startsWith("android") ? "google_play" : "stripe",
    status: "requires_payment_method",
    clientSecret: `${id}_secret_test`,
    asksLeft: 0,
    ...sell(order, context),
  };
  payments(world).push(payment);
  return payment;
}

/**
 * entitlement_active can be true only for a delivered card purchase; a membership shows in the
 * billing status instead.
 */
const paymentReply = (payment: Payment) => ({
  ok: true,
  payment_context_id: payment.id,
  purchase_id: `purchase_${payment.id}`,
  purchase_kind: payment.kind,
  payment_provider: payment.provider,
  status: payment.status,
  entitlement_active: payment.kind === "entitlement_card" && isDelivered(payment),
  client_secret: payment.clientSecret,
  publishable_key: "pk_embedded",
  plan: payment.product,
});

function billingStatus(world: World, user: UserRecord) {
  // Payments are followed before the user is read, and the user is read again afterwards, so that
  // a plan started by one of them is already in this reply. Card purchases are left out, as they
  // do not change the membership fields.
  for (const payment of payments(world)) {
    if (payment.buyerId === user.id && payment.kind === "direct_membership") followPayment(payment);
  }
  const current = publicUser(world.records("User").get(user.id) ?? user);
  return {
    ok: true,
    membership_tier_name: current.membership_tier_name,
    membership_expires_at: current.membership_expires_at,
    membership_source: current.membership_source,
    ...accounts(world).get(user.id),
  };
}

/** The shop's own word on a purchase. A token with "bad" in it is a forged one. */
function checkPlayPurchase(body: Fields): void {
  if (text(body.purchase_token).includes("bad")) {
    throw new Refusal(400, { error: "purchase_invalid", code: "purchase_invalid" });
  }
}

export const billingRoutes: Routes = (app) => {
  app.get("/api/billing/plans", (c) =>
    c.json({ ok: true, plans: plansForSale(c.var.context.world).map(asPlan) }),
  );

  app.get("/api/billing/status", (c) => {
    const { world, requireUser } = c.var.context;
    return c.json(billingStatus(world, requireUser()));
  });

  app.post("/api/billing/payment-context", async (c) =>
    c.json(paymentReply(openPayment(fields(await c.req.json()), c.var.context))),
  );

  app.get("/api/billing/payment-context", (c) => {
    const { world, requireUser } = c.var.context;
    const payment = findPayment(world, c.req.query("payment_context_id") ?? "");
    // A missing payment gives undefined here, which differs from any user id, so an unknown
    // payment and another buyer's payment get the same 404.
    if (payment?.buyerId !== requireUser().id) throw new Refusal(404, { error: "找不到这笔付款" });
    followPayment(payment);
    return c.json(paymentReply(payment));
  });

  app.post("/api/billing/google-play/verify", async (c) => {
    const { world, requireUser } = c.var.context;
    const { id } = requireUser();
    const body = fields(await c.req.json());
    checkPlayPurchase(body);
    // Clients know a purchase by the prefixed id from paymentReply, so the prefix is added before
    // comparing: payment "x1" matches "purchase_x1".
    const payment = payments(world).find(
      (entry) => `purchase_${entry.id}` === body.purchase_id && entry.buyerId === id,
    );
    if (!payment) throw new Refusal(404, { error: "purchase_not_found", code: "not_found" });
    // Only a payment still waiting for its method is accepted, so verifying again does not set a
    // later status back to processing.
    if (payment.status === "requires_payment_method") acceptPayment(payment, "processing");
    return c.json({ ok: true });
  });

  app.post("/api/billing/google-play/restore", async (c) => {
    const { world, requireUser } = c.var.context;
    const { id } = requireUser();
    const body = fields(await c.req.json());
    checkPlayPurchase(body);
    // The search covers all membership products, not just those for sale, so a plan that has been
    // withdrawn can still be restored.
    const plan = membershipProducts(world).find(
      ({ store_product_id }) => store_product_id === body.product_id,
    );
    if (!plan) throw new Refusal(404, { error: "purchase_not_found", code: "not_found" });
    startPlan(world, id, plan);
    return c.json({ ok: true });
  });

  addCardProcessor(app);
};
