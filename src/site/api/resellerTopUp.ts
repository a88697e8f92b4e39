import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { maybe, readLike } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";
import { createAttemptKeys, type AttemptKeys } from "@/platform/attemptKey";
import { createResellerTopUpPaymentContext } from "./billing";

const callResellerTopUpService = <T extends object>(action: string, fields: object, example: T) =>
  callService("resellerTopUpService", { action, ...fields }, example);

export const RESELLER_TOPUP_MIN_QUANTITY = 1;
export const RESELLER_TOPUP_MAX_QUANTITY = 100;

const topUpProduct = {
  stripe_product_id: "",
  plan_code: "",
  ...maybe({
    product_name: "",
    /** In minor units of `currency`; what is credited is in US cents. */
    unit_price_cents: 0,
    currency: "",
    unit_credit_cents: 0,
  }),
};
export type ResellerTopUpProduct = typeof topUpProduct;

const topUpPayment = maybe({
  payment_context_id: "",
  client_secret: "",
  publishable_key: "",
  plan: maybe({ total_price_cents: 0, currency: "", total_credit_cents: 0 }),
});
export type ResellerTopUpPaymentContext = typeof topUpPayment;

const topUpOrder = { status: "", ...maybe({ total_credit_cents: 0 }) };
export type ResellerTopUpOrder = typeof topUpOrder;

export const topUpProductsQuery = () =>
  queryOptions({
    queryKey: ["resellerTopUpProducts"],
    queryFn: async () =>
      (await callResellerTopUpService("listProducts", {}, { products: [topUpProduct] })).products ??
      [],
  });

interface TopUpChoice {
  planCode: string;
  quantity: number;
  /** Of one visit to the dialog: the next one begins payments of its own. */
  attempts: AttemptKeys;
}

export const topUpAttempts = () => createAttemptKeys("reseller_topup_");

/** Nothing is charged yet: the card is asked for with what this brings. */
export const topUpPaymentWrite = write(async ({ planCode, quantity, attempts }: TopUpChoice) => {
  const reply = await attempts.attempt(String(quantity), (key) =>
    createResellerTopUpPaymentContext(planCode, quantity, key),
  );
  return readLike(reply, topUpPayment) as ResellerTopUpPaymentContext;
});

const getResellerTopUpOrder = async (paymentContextId: string) =>
  (
    await callResellerTopUpService(
      "getOrder",
      { payment_context_id: paymentContextId },
      { order: topUpOrder },
    )
  ).order;

const FINAL_STATUSES = ["paid", "expired", "refunded"];
const MAX_ASKS = 15;
const PAUSE_MS = 1000;

/** The order once it is decided, or null when that takes too long. */
async function waitForTopUp(paymentContextId: string): Promise<ResellerTopUpOrder | null> {
  for (let asks = 0; asks < MAX_ASKS; asks += 1) {
    // The card has been charged: a lost answer must not read like a failed payment.
    const asked = getResellerTopUpOrder(paymentContextId);
    const order = await withDeadline(asked).catch(() => null);
    if (order && FINAL_STATUSES.includes(order.status)) return order;
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  }
  return null;
}

interface TopUp {
  paymentContextId: string;
  /** Charges the card, or fails. */
  pay: () => Promise<unknown>;
}

/** Goes on when its dialog has closed, and the new balance is read in any case. */
export const topUpWrite = unhurriedWrite(
  async ({ paymentContextId, pay }: TopUp) => {
    await pay();
    return waitForTopUp(paymentContextId);
  },
  () => [["myResellerAccount"]],
);
