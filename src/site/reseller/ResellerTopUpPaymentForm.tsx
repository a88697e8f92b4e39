/*
 * Takes the card for a top-up whose payment context already exists. Submitting hands the write the
 * context's id and a function that confirms the card through Stripe. A paid order goes up to the
 * dialog through onCredited; a problem, a pending credit or another status is told here above the
 * button. It must be rendered inside Stripe's Elements provider, which the hooks and
 * PaymentElement depend on.
 */
import { PaymentElement, useElements, useStripe } from "@stripe/react-stripe-js";
import type { FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { usePaidNotice } from "@/session/paidNotice";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { useIsShown } from "@/ui/useIsShown";
import { formatCents, formatUsdCents } from "../api/money";
import {
  topUpWrite,
  type ResellerTopUpOrder,
  type ResellerTopUpPaymentContext,
} from "../api/resellerTopUp";
import { confirmCard } from "../payment/confirmCard";
import "./bankQuestion.css";
import { topUpOutcome } from "./topUpOutcome";

/** Where a bank that asks its customer sends the browser back to. */
const returnUrl = (paymentContextId: string) =>
  `${window.location.origin}/reseller-console?${new URLSearchParams({ topup_context_id: paymentContextId })}`;

export interface TopUpPaymentProps {
  context: ResellerTopUpPaymentContext;
  onCredited: (order: ResellerTopUpOrder) => void;
}

export function ResellerTopUpPaymentForm({ context, onCredited }: TopUpPaymentProps) {
  const { plan, payment_context_id } = context;
  const { t } = useI18n();
  const isShown = useIsShown();
  const stripe = useStripe();
  const elements = useElements();
  const topUp = useAction(topUpWrite, {
    failed: t("resellerTopUp.payFailed"),
    inline: true,
    // Whoever has closed the dialog would not know that he has paid, and pay again.
    done: (order) => (isShown.current ? null : topUpOutcome(order, t)),
    // Only a paid order moves the dialog on to its last step. With null or another status the form
    // stays, and outcome says why.
    onDone: (order) => order?.status === "paid" && onCredited(order),
  });
  // Null counts as a result as well: the write has finished, though no order came back.
  usePaidNotice(topUp.result !== undefined);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // Stripe's hooks give null until its script has loaded. The button is disabled for that time,
    // and this check also narrows the types for the charge.
    if (!stripe || !elements) return;
    // The same id goes into the write and into the return address, so a payment that passes
    // through the bank is picked up again under the same context.
    const contextId = payment_context_id ?? "";
    const charge = { stripe, elements, contextId, returnUrl: returnUrl(contextId) };
    topUp.run({ paymentContextId: contextId, pay: () => confirmCard(charge) });
  };

  // Undefined means that nothing has finished yet; it falls back to "paid" and so gives no remark.
  // Null gives the pending text. An order with a status other than "paid" has that status named.
  const outcome = () => {
    if (topUp.result === null) return t("resellerTopUp.pending");
    const status = topUp.result?.status ?? "paid";
    return status === "paid" ? null : t("resellerTopUp.orderStatus", { status });
  };
  // A problem takes precedence over what the last result would say.
  const remark = topUp.problem ?? outcome();

  return (
    <form onSubmit={submit} className="flex flex-col gap-4">
      <p className="rounded-lg bg-muted px-3.5 py-2.5 font-medium tabular-nums">
        {t("resellerTopUp.summary", {
          price: formatCents(plan?.total_price_cents, plan?.currency),
          credit: formatUsdCents(plan?.total_credit_cents),
        })}
      </p>
      <PaymentElement />
      {remark && <output className="text-sm text-muted-foreground">{remark}</output>}
      <Button
        type="submit"
        size="lg"
        className="w-full"
        busy={topUp.busy}
        disabled={!stripe || !elements}
      >
        {t(topUp.busy ? "resellerTopUp.submitting" : "resellerTopUp.submit")}
      </Button>
    </form>
  );
}
