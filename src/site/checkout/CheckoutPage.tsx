/*
 * Turns the address of the checkout into an order, loads the payment for it and hands both to
 * CheckoutSteps. One string, the choice, names what is being bought, by whom and through which
 * channel; the idempotency key, the payment query and the submission are all tied to it. An order
 * without an item gets an empty state with a way back.
 */
import { useQuery } from "@tanstack/react-query";
import { ArrowLeft, ShoppingBag } from "lucide-react";
import { useEffect, useState, useSyncExternalStore } from "react";
import { Link, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { PageHeader } from "@/ui/PageHeader";
import { Skeleton } from "@/ui/Skeleton";
import { resolveClientDistributionChannel } from "../api/distributionChannel";
import { CheckoutSteps } from "./CheckoutSteps";
import { readOrder, withoutSecrets } from "./order";
import { paymentQuery } from "./paymentQuery";
import { attemptKeys, leaveCheckout, submissions } from "./purchase";

function CheckoutSkeleton() {
  return (
    <div className="grid gap-5 md:grid-cols-2" aria-busy>
      <Skeleton className="h-56 rounded-2xl" />
      <Skeleton className="h-72 rounded-2xl" />
    </div>
  );
}

export default function CheckoutPage() {
  const { t } = useI18n();
  const { user } = useAuth();
  const [address, setAddress] = useSearchParams();
  // Resolved when the page mounts and then kept, because a channel that changed between renders
  // would change the choice and with it the idempotency key.
  const [channel] = useState(resolveClientDistributionChannel);
  const order = readOrder(address);
  // Any difference in these five parts makes a different purchase. A part that is null or
  // undefined joins as an empty string, so a missing plan code leaves two spaces in a row and the
  // other parts keep their places.
  const choice = [user?.email, order.purchaseKind, order.planCode, order.productCode, channel].join(
    " ",
  );
  // Asked for on every render, so the key has to depend on the choice alone; a fresh key each time
  // would make one purchase look like several.
  const idempotencyKey = attemptKeys.keyFor(choice);
  const payment = useQuery(paymentQuery({ order, choice, channel, idempotencyKey }));
  // The submission lives in a store outside React. It may belong to another purchase, so it is
  // passed on below only if its choice equals the current one.
  const submission = useSyncExternalStore(submissions.subscribe, submissions.get);

  // The effect does nothing but clean up: leaveCheckout runs when the page unmounts and also when
  // one of these values changes, each time with the values of the purchase being left.
  const { purchaseKind, item } = order;
  useEffect(
    () => () => leaveCheckout({ choice, purchaseKind, item }),
    [choice, purchaseKind, item],
  );
  // Replacing the history entry keeps the Back button from returning to the uncleaned address. The
  // new address runs this effect again, and it comes to rest once withoutSecrets has nothing more
  // to return.
  useEffect(() => {
    const clean = withoutSecrets(address);
    if (clean) setAddress(clean, { replace: true });
  }, [address, setAddress]);

  const isCard = purchaseKind === "entitlement_card";
  const back = isCard
    ? { to: "/store", label: t("checkout.backToStore") }
    : { to: "/upgrade", label: t("checkout.backToPlans") };

  return (
    <Page width="wide" fills="phone">
      <div className="flex items-center justify-between gap-4 text-sm">
        <Button asChild variant="link">
          <Link to={back.to}>
            <ArrowLeft aria-hidden />
            {back.label}
          </Link>
        </Button>
        <span className="text-muted-foreground">{t("checkout.channelLabel", { channel })}</span>
      </div>
      <div className="flex flex-1 flex-col">
        <PageHeader
          title={t("checkout.title")}
          description={t(isCard ? "checkout.cardSubtitle" : "checkout.subtitle")}
        />
        {item ? (
          <Loaded
            query={payment}
            waiting={<CheckoutSkeleton />}
            failed={(error) => readableMessage(error, t("checkout.loadFailed"))}
          >
            {(data) => (
              <CheckoutSteps
                {...data}
                order={order}
                choice={choice}
                submission={submission?.choice === choice ? submission : null}
              />
            )}
          </Loaded>
        ) : (
          <EmptyState
            icon={<ShoppingBag />}
            title={t(isCard ? "checkout.missingProduct" : "checkout.missingPlan")}
            action={
              <Button asChild>
                <Link to={back.to}>{back.label}</Link>
              </Button>
            }
          />
        )}
      </div>
    </Page>
  );
}
