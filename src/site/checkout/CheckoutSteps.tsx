/*
 * Decides which step of a purchase the buyer sees: paying, waiting for what was bought, or a
 * notice that he has it already. A payment panel reports back through submit or confirm, which
 * pass the payment to confirmSubmission; the resulting submission comes in again as a prop and
 * switches the view. Open payments are noted by choice, so that another view of the same purchase
 * can join the one already begun. The order of the returns below matters, since each relies on the
 * earlier ones having been ruled out.
 */
import { useQuery } from "@tanstack/react-query";
import { CircleCheck } from "lucide-react";
import { useEffect, useEffectEvent, type ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { useAuth } from "@/session/AuthProvider";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { billingStatusQuery } from "../api/billing";
import type { PaymentContext } from "../api/paymentContext";
import { GooglePlayPanel } from "./GooglePlayPanel";
import { followOpenPayment, forgetOpenPayment, noteOpenPayment } from "./openPayment";
import { buildCheckoutReturnUrl, type Order } from "./order";
import { OrderSummaryCard } from "./OrderSummaryCard";
import {
  type CheckoutSubmission,
  confirmSubmission,
  isInSight,
  isSubscribedTo,
  submissions,
} from "./purchase";
import { StripePaymentPanel } from "./StripePaymentPanel";
import { SubmittedCard } from "./SubmittedCard";

interface CheckoutStepsProps {
  context: PaymentContext;
  /** The buyer comes back to a payment that has been made already. */
  isSubmitted: boolean;
  order: Order;
  choice: string;
  /**
   * Null when there is none for this very choice.
   */
  submission: CheckoutSubmission | null;
}

/** First the payment, in the way that the backend has chosen, then the wait for what it bought. */
export function CheckoutSteps(props: CheckoutStepsProps) {
  const { context, isSubmitted, order, choice, submission } = props;
  const { t } = useI18n();
  const { user, refreshUser } = useAuth();
  const { paymentContextId, paymentProvider, product, clientSecret, publishableKey } = context;
  const { item, purchaseKind } = order;
  // The id from the address wins over the one just loaded, so a buyer who returns stays with the
  // payment he began. The || also passes over an empty id.
  const contextId = order.contextId || (paymentContextId ?? "");

  // Not awaited: progress is read from the submissions store and not from this call.
  const confirm = (status: string) =>
    void confirmSubmission(
      { choice, status, paymentContextId: contextId, item, purchaseKind },
      { refreshUser, mode: product.mode },
    );
  // For a payment made just now. It is noted as taken before the confirmation starts; a restored
  // purchase skips this and calls confirm directly.
  const submit = (status: string) => {
    noteOpenPayment(choice, { contextId, isTaken: true });
    // Someone who did not wait for it must know that he has paid.
    if (!isInSight({ purchaseKind, item })) void say("success", t("checkout.paymentSubmitted"));
    confirm(status);
  };
  // Runs for a buyer who returns to a finished payment. If the store already holds a submission
  // for this choice, a second confirmation is not started. As an effect event it sees the current
  // values without making the effect below run again for them.
  const resume = useEffectEvent(() => {
    if (submissions.get()?.choice !== choice) confirm(context.status ?? "");
  });
  useEffect(() => {
    if (isSubmitted) resume();
  }, [isSubmitted]);

  // Does nothing if the payment begun is this one, or if this page is already past paying.
  // Otherwise the page is loaded anew with the id of the payment already begun.
  const join = useEffectEvent((begun: string) => {
    if (begun === contextId || isSubmitted || submission) return;
    // A payment of its own would be charged as well; the same one can be made only once.
    window.location.replace(buildCheckoutReturnUrl({ ...order, contextId: begun }));
  });
  // The return value of followOpenPayment is the effect's cleanup, so following ends on unmount
  // and starts afresh when the choice changes.
  useEffect(() => followOpenPayment(choice, (begun) => join(begun)), [choice]);

  const { data: membership } = useQuery({
    ...billingStatusQuery(user?.email ?? ""),
    // It may have been paid a moment ago, in another tab.
    refetchOnMount: "always",
  });
  // Only a direct membership counts as owned; a card can be bought again by someone who is
  // subscribed.
  const isOwned = purchaseKind === "direct_membership" && isSubscribedTo(membership, item);

  const isGooglePlay = paymentProvider === "google_play";
  const isConfirmed = submission?.stage === "confirmed";
  // An unconfirmed Google Play submission falls through, because its own panel shows that state;
  // with any other provider a submission is enough to come here. Right after a return the store
  // may still be empty, hence the "confirming" default for the stage.
  if (isSubmitted || isConfirmed || (submission && !isGooglePlay)) {
    return (
      <Columns>
        {!isGooglePlay && <OrderSummaryCard product={product} purchaseKind={purchaseKind} />}
        <SubmittedCard purchaseKind={purchaseKind} stage={submission?.stage ?? "confirming"} />
      </Columns>
    );
  }
  // Who comes back here after his purchase must not pay for the same subscription once more.
  if (isOwned && !submission) {
    return (
      <EmptyState
        icon={<CircleCheck />}
        title={t("upgrade.checkoutSuccess")}
        action={
          <Button asChild>
            <Link to="/">{t("notFound.goHome")}</Link>
          </Button>
        }
      />
    );
  }
  // An existing subscriber gets this far only with a submission, which keeps this panel in place
  // if the membership turns up before the stage is "confirmed".
  if (isGooglePlay) {
    return (
      <Columns>
        <GooglePlayPanel
          context={context}
          isSubmitted={submission !== null}
          onBought={() => submit("processing")}
          onRestored={() => confirm("processing")}
        />
      </Columns>
    );
  }
  // Without both keys the card form cannot be set up, so a Stripe payment that lacks one ends at
  // the warning below. The payment is noted as begun but not taken in onBegin, and the note is
  // dropped again if the card is refused.
  if (paymentProvider === "stripe" && clientSecret && publishableKey) {
    return (
      <Columns>
        <OrderSummaryCard product={product} purchaseKind={purchaseKind} />
        <StripePaymentPanel
          publishableKey={publishableKey}
          clientSecret={clientSecret}
          contextId={contextId}
          returnUrl={buildCheckoutReturnUrl({ ...order, contextId })}
          isSentBack={order.redirectStatus === "failed"}
          onBegin={() => noteOpenPayment(choice, { contextId, isTaken: false })}
          onRefused={() => forgetOpenPayment(choice)}
          onSubmitted={submit}
        />
      </Columns>
    );
  }
  return <Alert variant="warning">{t("checkout.providerUnavailable")}</Alert>;
}

const Columns = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-1 flex-col gap-5 md:grid md:grid-cols-2 md:items-start">{children}</div>
);
