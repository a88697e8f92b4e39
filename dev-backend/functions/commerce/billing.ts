import { listedPlans } from "../admin/stripeProducts";
import { addCardProcessor } from "../../cardProcessor/processor";
import { findCardProduct, grantMembership, issueCard } from "../../commerce";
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
import type { Context, FunctionTable, Routes } from "../types";

const DAY_MS = 86_400_000;

const monthly = {
  plan_code: "monthly_subscription",
  name: "会员月付",
  mode: "subscription",
  recurring_interval: "month",
  unit_amount: 900 as number | null,
  currency: "usd",
  duration_days: 30,
  purchasable: true,
  recommended: false,
  store_product_id: "quillmere_monthly",
};

const plans = [
  monthly,
  {
    ...monthly,
    plan_code: "yearly_subscription",
    name: "会员年付",
    recurring_interval: "year",
    unit_amount: 7900,
    duration_days: 365,
    recommended: true,
    store_product_id: "quillmere_yearly",
  },
  { ...monthly, plan_code: "family_subscription", name: "家庭会员", unit_amount: null },
  {
    ...monthly,
    plan_code: "thirty_days",
    name: "会员 30 天",
    mode: "one_time",
    recurring_interval: null,
    store_product_id: "quillmere_thirty_days",
  },
];
type Plan = (typeof plans)[number];

/** What each user has with the card processor, by the user's id. */
const accounts = worldState(
  () =>
    new Map<string, Fields>([
      [
        "user_3",
        {
          has_stripe_customer: true,
          subscription_status: "active",
          subscription_plan_code: "yearly_subscription",
          subscription_plan_name: "会员年付",
          current_period_end: "2030-01-01T00:00:00.000Z",
          cancel_at_period_end: false,
        },
      ],
    ]),
);

function startPlan(world: World, userId: string, plan: Plan): void {
  const user = world.records("User").get(userId);
  if (!user) return;
  const isSubscription = plan.mode === "subscription";
  grantMembership(world, user, {
    tier_code: "paid_member",
    days: plan.duration_days,
    source: isSubscription ? "stripe_subscription" : "stripe_one_time",
  });
  const now = Date.now();
  accounts(world).set(userId, {
    ...accounts(world).get(userId),
    has_stripe_customer: true,
    ...(isSubscription
      ? {
          subscription_status: "active",
          subscription_plan_code: plan.plan_code,
          subscription_plan_name: plan.name,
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

sellers
  .set("direct_membership", (order, { world, requireUser }) => {
    const plan = plans.find(({ plan_code }) => plan_code === text(order.plan_code));
    if (!plan?.unit_amount) throw new Refusal(404, { error: "这个套餐暂时无法购买" });
    const { id } = requireUser();
    return { product: plan, deliver: () => startPlan(world, id, plan) };
  })
  .set("entitlement_card", (order, { world, requireUser }) => {
    const product = findCardProduct(world, text(order.product_code));
    if (!product?.cash_price_cents) throw new Refusal(404, { error: "这张卡暂时无法购买" });
    const { email } = requireUser();
    return {
      product: {
        product_code: product.product_code,
        name: product.product_name,
        unit_amount: product.cash_price_cents,
        currency: "usd",
        mode: "one_time",
        duration_days: product.duration_days,
        claim_validity_days: product.claim_validity_days,
      },
      deliver: () =>
        void issueCard(world, product, { owner_email: email, source_type: "cash_purchase" }),
    };
  });

function openPayment(order: Fields, context: Context): Payment {
  const { world, requireUser } = context;
  const { id: buyerId } = requireUser();
  const idempotencyKey = text(order.idempotency_key);
  const known = payments(world).find(
    (payment) => payment.idempotencyKey === idempotencyKey && payment.buyerId === buyerId,
  );
  if (known) return known;
  const kind = text(order.purchase_kind) || "direct_membership";
  const sell = sellers.get(kind);
  if (!sell) throw new Refusal(400, { error: "unknown_purchase_kind" });
  const id = world.newId("payment");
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

export const billingFunctions: FunctionTable = {};

export const billingRoutes: Routes = (app) => {
  app.get("/api/billing/plans", (c) =>
    c.json({ ok: true, plans: [...plans, ...listedPlans(c.var.context.world)] }),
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
    if (payment?.buyerId !== requireUser().id) throw new Refusal(404, { error: "找不到这笔付款" });
    followPayment(payment);
    return c.json(paymentReply(payment));
  });

  app.post("/api/billing/google-play/verify", async (c) => {
    const { world, requireUser } = c.var.context;
    const { id } = requireUser();
    const body = fields(await c.req.json());
    checkPlayPurchase(body);
    const payment = payments(world).find(
      (entry) => `purchase_${entry.id}` === body.purchase_id && entry.buyerId === id,
    );
    if (!payment) throw new Refusal(404, { error: "purchase_not_found", code: "not_found" });
    if (payment.status === "requires_payment_method") acceptPayment(payment, "processing");
    return c.json({ ok: true });
  });

  app.post("/api/billing/google-play/restore", async (c) => {
    const { world, requireUser } = c.var.context;
    const { id } = requireUser();
    const body = fields(await c.req.json());
    checkPlayPurchase(body);
    const plan = plans.find(({ store_product_id }) => store_product_id === body.product_id);
    if (!plan) throw new Refusal(404, { error: "purchase_not_found", code: "not_found" });
    startPlan(world, id, plan);
    return c.json({ ok: true });
  });

  addCardProcessor(app);
};
