import type { Stripe, StripeElements } from "@stripe/stripe-js";

const TAKEN = ["succeeded", "processing", "requires_capture"];

/** Where a bank that asks its customer sends the browser back to. */
const returnUrl = (paymentContextId: string) =>
  `${window.location.origin}/reseller-console?${new URLSearchParams({ topup_context_id: paymentContextId })}`;

/** Fails in the processor's own words. */
export async function chargeCard(
  stripe: Stripe,
  elements: StripeElements,
  paymentContextId: string,
): Promise<void> {
  const check = await elements.submit();
  if (check.error) throw new Error(check.error.message);
  const { error } = await stripe.confirmPayment({
    elements,
    redirect: "if_required",
    confirmParams: { return_url: returnUrl(paymentContextId) },
  });
  // Pressed again after the card was charged: only the credit is still to come.
  const isPaid = TAKEN.includes(error?.payment_intent?.status ?? "");
  if (error && !isPaid) throw new Error(error.message);
}
