import type { Stripe, StripeElements, StripeError } from "@stripe/stripe-js";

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
  /** A bank may want to ask on a page of its own: then the buyer leaves this one, and comes back here. */
  returnUrl: string;
  /** Called when the card's fields are in order, right before the payment may take place. */
  onBegin?: () => void;
}

/** Charges the card that has been typed. Null: the processor has not taken the payment yet. */
export async function confirmCard(charge: CardCharge): Promise<string | null> {
  const { stripe, elements, returnUrl, onBegin } = charge;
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
    .finally(() => window.removeEventListener("pageshow", startAnew));
  // A second press after a lost answer fails, since the payment has been made already.
  const status = (paymentIntent ?? error?.payment_intent)?.status;
  if (status && isTaken(status)) return status;
  if (error) throw new CardError(error);
  return null;
}
