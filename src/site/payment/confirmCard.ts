import type { PaymentIntentResult, Stripe, StripeElements, StripeError } from "@stripe/stripe-js";
import { withDeadline } from "@/api/deadline";
import { noAnswerText } from "@/session/noAnswerText";
import { getPaymentContext } from "../api/billing";
import { normalizePaymentContext } from "../api/paymentContext";

const TAKEN_STATUSES: readonly string[] = ["succeeded", "processing", "requires_capture"];

/** The card processor has taken the payment; whatever is left to do, the buyer has done his part. */
export const isTaken = (status: string | null | undefined) => TAKEN_STATUSES.includes(status ?? "");

/** Only these say for sure that nothing has been paid. */
const REFUSALS: readonly string[] = ["card_error", "validation_error"];

/** In the processor's own words, which may be none. */
export class CardError extends Error {
  override name = "CardError";
  readonly isRefusal: boolean;

  constructor({ message, type }: Pick<StripeError, "message" | "type">) {
    super(message);
    this.isRefusal = REFUSALS.includes(type);
  }
}

interface CardCharge {
  stripe: Stripe;
  elements: StripeElements;
  /** Under which the backend knows the payment. */
  contextId: string;
  /** A bank may want to ask on a page of its own: then the buyer leaves this one, and comes back here. */
  returnUrl: string;
  /** Called when the card's fields are in order, right before the payment may take place. */
  onBegin?: () => void;
}

/** The status of a payment that the backend knows to have been made. */
async function findTaken(contextId: string): Promise<string | null> {
  const { status } = normalizePaymentContext(await withDeadline(getPaymentContext(contextId)));
  return isTaken(status) ? status : null;
}

const unanswered = (): PaymentIntentResult => ({
  error: { type: "api_connection_error", message: noAnswerText() },
});

/** Charges the card that has been typed. Null: the processor has not taken the payment yet. */
export async function confirmCard(charge: CardCharge): Promise<string | null> {
  const { stripe, elements, contextId, returnUrl, onBegin } = charge;
  const fields = await elements.submit();
  // No refusal: an earlier press, whose answer was lost, may have paid all the same.
  if (fields.error) throw new Error(fields.error.message);

  onBegin?.();
  // On the way back from the bank, browsers may show this page as it was left: waiting for ever.
  const startAnew = () => window.location.reload();
  window.addEventListener("pageshow", startAnew);
  const { error, paymentIntent } = await stripe
    .confirmPayment({
      elements,
      redirect: "if_required",
      confirmParams: { return_url: returnUrl },
    })
    .catch(unanswered)
    .finally(() => window.removeEventListener("pageshow", startAnew));
  // A second press after a lost answer fails, since the payment has been made already.
  const status = (paymentIntent ?? error?.payment_intent)?.status;
  if (status && isTaken(status)) return status;
  if (!error) return null;
  const failure = new CardError(error);
  const taken = failure.isRefusal ? null : await findTaken(contextId).catch(() => null);
  if (taken) return taken;
  throw failure;
}
