import { queryOptions } from "@tanstack/react-query";
import { errorStatus } from "@/api/serviceError";
import { createPaymentContext, getPaymentContext } from "../api/billing";
import type { DistributionChannel } from "../api/distributionChannel";
import {
  BILLING_TERMINAL_STATUSES,
  normalizePaymentContext,
  type PaymentContext,
} from "../api/paymentContext";
import { isTaken } from "../payment/confirmCard";
import { findOpenPayment, forgetOpenPayment, noteOpenPayment } from "./openPayment";
import type { Order } from "./order";

/** Here the card processor waits for the buyer: nothing has been paid. */
const UNPAID_STATUSES: readonly string[] = [
  "requires_payment_method",
  "requires_confirmation",
  "requires_action",
  "incomplete",
];

const isOver = ({ status }: PaymentContext) => BILLING_TERMINAL_STATUSES.includes(status ?? "");

/**
 * Whether a payment that the buyer comes back to has been made, as far as can be told. The processor
 * knows it before the backend does.
 */
export function isSubmittedPayment(context: PaymentContext, redirectStatus: string): boolean {
  if (!context.status) return false;
  // A refusal in the address may be older: the buyer has then paid with another card.
  if (context.entitlementActive || context.status === "succeeded") return true;
  if (isOver(context) || redirectStatus === "failed") return false;
  return redirectStatus !== "" || !UNPAID_STATUSES.includes(context.status);
}

/** The payment that was under way when the page was left; null when a new one may begin. */
async function reopenPayment({ choice, order }: Attempt) {
  const open = findOpenPayment(choice);
  if (!open) return null;
  try {
    const context = normalizePaymentContext(await getPaymentContext(open.contextId));
    // A card that the buyer knows to be his: whoever chooses the same again wants another one.
    const isDone =
      open.isTold && order.purchaseKind === "entitlement_card" && context.entitlementActive;
    if (!isOver(context) && !isDone) {
      // Without the processor's word, the backend must know that it was paid. Made again, it is charged once.
      const isSubmitted = open.isTaken
        ? isSubmittedPayment(context, "succeeded")
        : context.entitlementActive || isTaken(context.status);
      return { context, isSubmitted };
    }
  } catch (error) {
    if (![403, 404].includes(errorStatus(error) ?? 0)) throw error;
  }
  forgetOpenPayment(choice);
  return null;
}

interface Attempt {
  order: Order;
  choice: string;
  channel: DistributionChannel;
  idempotencyKey: string;
}

async function loadPayment(attempt: Attempt) {
  const { order, choice, channel, idempotencyKey } = attempt;
  const { contextId, redirectStatus, purchaseKind, planCode, productCode } = order;
  if (contextId) {
    const context = normalizePaymentContext(await getPaymentContext(contextId));
    if (redirectStatus === "succeeded" && findOpenPayment(choice)?.contextId === contextId) {
      noteOpenPayment(choice, { contextId, isTaken: true });
    }
    return { context, isSubmitted: isSubmittedPayment(context, redirectStatus) };
  }
  const open = await reopenPayment(attempt);
  if (open) return open;
  const reply = await createPaymentContext({
    purchase_kind: purchaseKind,
    ...(purchaseKind === "entitlement_card"
      ? { product_code: productCode }
      : { plan_code: planCode }),
    distribution_channel: channel,
    idempotency_key: idempotencyKey,
  });
  return { context: normalizePaymentContext(reply), isSubmitted: false };
}

export const PAYMENT_KEY = "billingPaymentContext";

export const paymentQuery = (attempt: Attempt) => {
  const { order, channel, idempotencyKey } = attempt;
  const { purchaseKind, item, contextId } = order;
  return queryOptions({
    queryKey: [PAYMENT_KEY, purchaseKind, item, channel, contextId || idempotencyKey],
    queryFn: () => loadPayment(attempt),
    enabled: item !== "",
    retry: 1,
    staleTime: 60_000,
    // What has been paid must not turn into a failed load, nor a half-typed card number into nothing.
    refetchOnMount: false,
    refetchOnReconnect: false,
    refetchOnWindowFocus: false,
  });
};
