/*
 * Shows a buyer whose payment was accepted how far the purchase has come, under a clock that turns
 * into a green check mark once it is confirmed. The stage from the caller drives the layout, and
 * the kind of purchase picks the wording and the link. The component waits for nothing itself: the
 * caller has to pass a new stage, and the tier name comes from the signed-in user.
 */
import { CircleCheck, Clock } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { usePaidNotice } from "@/session/paidNotice";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";
import type { PurchaseKind } from "./order";
import type { CheckoutSubmission } from "./purchase";

interface SubmittedCardProps {
  purchaseKind: PurchaseKind;
  /**
   * With "confirming" a spinner is shown and with "late" a plain line of text; a stage that is
   * none of the three handled here would leave just the clock and the pending text.
   */
  stage: CheckoutSubmission["stage"];
}

/** From the accepted payment to the moment at which the purchase is there. */
export function SubmittedCard({ purchaseKind, stage }: SubmittedCardProps) {
  const { t } = useI18n();
  const { user } = useAuth();
  usePaidNotice(true);
  // An entitlement card offers its link at every stage, and until it is confirmed the link tells
  // /my-cards through isCardExpected that one is still to come. A membership gets a link only when
  // confirmed, and it leads home.
  const isCard = purchaseKind === "entitlement_card";
  const isConfirmed = stage === "confirmed";
  // Swaps the headings: the success line takes the large type and "payment submitted" shrinks to
  // small text, without the explanation below it.
  const isMember = isConfirmed && !isCard;
  const Icon = isConfirmed ? CircleCheck : Clock;

  return (
    // On phones before the order, which is known by now.
    <Card className="max-md:order-first">
      <CardContent className="grid justify-items-center gap-2 py-4 text-center" aria-live="polite">
        <Icon
          aria-hidden
          className={cn("size-12", isConfirmed ? "text-success" : "text-muted-foreground")}
        />
        {isMember && (
          <div className="my-2 grid justify-items-center gap-3">
            <p className="font-title text-2xl font-semibold">{t("upgrade.checkoutSuccess")}</p>
            {user?.membership_tier_name && (
              <p className="rounded-xl bg-success/12 px-4 py-2 font-medium text-success">
                {user.membership_tier_name}
              </p>
            )}
          </div>
        )}
        <h2 className={isMember ? "text-sm" : "mt-2 font-title text-2xl font-semibold"}>
          {t("checkout.paymentSubmitted")}
        </h2>
        {!isMember && (
          <p className="text-balance text-muted-foreground">
            {t(
              isCard
                ? isConfirmed
                  ? "checkout.cardConfirmed"
                  : "checkout.cardPending"
                : "checkout.membershipPending",
            )}
          </p>
        )}
        {stage === "confirming" && (
          <p className="mt-2 flex items-center gap-2 text-sm text-muted-foreground">
            <Spinner />
            {t("upgrade.checkoutConfirming")}
          </p>
        )}
        {stage === "late" && <p className="mt-2 text-sm">{t("upgrade.checkoutPending")}</p>}
        {(isCard || isConfirmed) && (
          <Button asChild className="mt-4" variant={isConfirmed ? "default" : "outline"}>
            <Link
              to={isCard ? "/my-cards" : "/"}
              state={{ isCardExpected: isCard && !isConfirmed }}
            >
              {t(isCard ? "checkout.viewMyCards" : "notFound.goHome")}
            </Link>
          </Button>
        )}
      </CardContent>
    </Card>
  );
}
