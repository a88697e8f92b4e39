import { html } from "hono/html";
import type { Routes } from "../functions/types";
import { acceptPayment, type Payment, payments } from "../payments";
import { fields, text } from "../readers";
import { Refusal } from "../refusal";
import type { World } from "../world";
import script from "./script.js?raw";

/** More often than the application asks about one payment. */
const LATE_ASKS = 20;

function bySecret(world: World, secret: string): Payment {
  const payment = payments(world).find(({ clientSecret }) => clientSecret === secret);
  if (!payment) throw new Refusal(404, { error: "unknown_payment" });
  return payment;
}

const refusal = (type: string, message: string, { status }: Payment) => ({
  error: { type, message, payment_intent: { status } },
});

/** Charges a card by its last digits. */
function charge(payment: Payment, card: string, returnUrl: string): object {
  if (payment.status === "processing" || payment.status === "succeeded") {
    return refusal("invalid_request_error", "This payment has already been made.", payment);
  }
  if (card.endsWith("0002")) return refusal("card_error", "Your card was declined.", payment);
  if (card.endsWith("3220")) {
    const question = new URLSearchParams({ secret: payment.clientSecret, back: returnUrl });
    return { bank_page: `/api/billing/dev-card/bank?${question}` };
  }
  const isLate = card.endsWith("0077");
  acceptPayment(payment, isLate ? "processing" : "succeeded", isLate ? LATE_ASKS : undefined);
  return { paymentIntent: { status: payment.status } };
}

/** Plays the card processor: its library, its judgement, and the page of a careful bank. */
export const addCardProcessor: Routes = (app) => {
  app.get("/api/billing/dev-card/script.js", (c) =>
    c.body(script, 200, { "Content-Type": "text/javascript; charset=utf-8" }),
  );

  app.post("/api/billing/dev-card/confirm", async (c) => {
    const body = fields(await c.req.json());
    const payment = bySecret(c.var.context.world, text(body.client_secret));
    return c.json(charge(payment, text(body.card), text(body.return_url)));
  });

  app.get("/api/billing/dev-card/bank", (c) => {
    const answer = (outcome: string) => {
      const { pathname, searchParams } = new URL(c.req.url);
      searchParams.set("outcome", outcome);
      return `${pathname}/answer?${searchParams}`;
    };
    return c.html(
      html`<!doctype html>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>Your bank</title>
        <h1>Is this payment yours?</h1>
        <p><a href="${answer("succeeded")}">Approve</a></p>
        <p><a href="${answer("failed")}">Refuse</a></p>`,
    );
  });

  app.get("/api/billing/dev-card/bank/answer", (c) => {
    const { secret = "", back = "", outcome = "" } = c.req.query();
    const payment = bySecret(c.var.context.world, secret);
    if (outcome === "succeeded") acceptPayment(payment, "succeeded");
    const { pathname, searchParams } = new URL(back, c.req.url);
    searchParams.set("payment_intent", payment.id);
    searchParams.set("payment_intent_client_secret", secret);
    searchParams.set("redirect_status", outcome);
    return c.redirect(`${pathname}?${searchParams}`);
  });

  app.post("/api/billing/portal-session", (c) => {
    c.var.context.requireUser();
    return c.json({ ok: true, url: new URL("/api/billing/dev-card/portal", c.req.url).href });
  });

  app.get("/api/billing/dev-card/portal", (c) =>
    c.html(
      html`<!doctype html>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>Your subscription</title>
        <h1>Your subscription</h1>
        <p>Here the card processor lets members change their card or end their subscription.</p>
        <p><a href="/account">Back to QuillMere</a></p>`,
    ),
  );
};
