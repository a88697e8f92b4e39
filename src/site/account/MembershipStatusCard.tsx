/*
 * Shows the tier, source and end of a membership, the details of a subscription and the next step,
 * which is either the billing portal or the upgrade page. Tier and end are drawn from the
 * session's user record, while the subscription and the next step depend on the billing status
 * query. When the two disagree, an effect drops the cached capabilities and has the user record
 * read again, which brings the card up to date.
 */
import { useQuery, useQueryClient } from "@tanstack/react-query";
import { Crown } from "lucide-react";
import { useEffect } from "react";
import { Link } from "react-router";
import { formatMinute } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import type { AuthUser } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { membershipCapabilitiesQuery } from "@/session/capabilities";
import { isMemberTier } from "@/session/roles";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Skeleton } from "@/ui/Skeleton";
import { billingStatusQuery, type BillingStatus } from "../api/billing";
import { useBillingPortal } from "../payment/useBillingPortal";
import { AccountCard } from "./AccountCard";
import { ActivationCodeDialog } from "./ActivationCodeDialog";
import { MEMBERSHIP_SOURCE_KEYS, PLAN_KEYS } from "./membershipLabels";

/**
 * With one of these statuses the next step can be the billing portal; any other leads to the
 * upgrade page.
 */
const MANAGEABLE_SUBSCRIPTION_STATUSES = ["active", "trialing", "past_due", "incomplete", "unpaid"];

export function MembershipStatusCard({ user }: { user: AuthUser }) {
  const { t } = useI18n();
  const { refreshUser } = useAuth();
  const queryClient = useQueryClient();
  const query = useQuery(billingStatusQuery(user.email));
  const status = query.data;
  const { membership_tier_name: tier, membership_expires_at: end } = status ?? {};
  // Only values the billing status really carries are compared, so nothing counts as outdated
  // while it loads or where it names no tier or end. The ends are compared as the card prints
  // them, so a difference that formatMinute does not show causes no reread.
  const isOutdated =
    (Boolean(tier) && tier !== user.membership_tier_name) ||
    (Boolean(end) && formatMinute(end) !== formatMinute(user.membership_expires_at));
  // A payment may be confirmed long after its buyer has left the checkout, and a subscription renews.
  useEffect(() => {
    // Since isOutdated is a boolean, a reread that leaves the two records different does not
    // change it, and so does not start the effect again in a loop.
    if (!isOutdated) return;
    // What the old membership allowed would have the new one offered.
    queryClient.removeQueries({ queryKey: membershipCapabilitiesQuery(user.email).queryKey });
    void refreshUser();
  }, [isOutdated, refreshUser, queryClient, user.email]);
  // The placeholder is for subscribers whose billing status is still pending; everyone else sees
  // the upgrade link at once. If the query fails it is no longer pending, and NextStep then gets
  // no status and falls back to the upgrade link.
  return (
    <AccountCard title={t("account.membership.title")} icon={<Crown />}>
      <TierLine user={user} status={status} />
      {status?.subscription_status && <Subscription status={status} />}
      <div className="flex flex-wrap gap-2.5 max-sm:*:flex-auto">
        {query.isPending && isSubscriber(user) ? (
          <Skeleton className="h-11 w-28 md:h-10" />
        ) : (
          <NextStep status={status} />
        )}
        <ActivationCodeDialog />
      </div>
    </AccountCard>
  );
}

/** Known before the billing status is: an offer to upgrade must not turn into another button. */
const isSubscriber = ({ membership_source }: AuthUser) =>
  ["stripe_subscription", "mixed"].includes(membership_source ?? "");

function NextStep({ status }: { status: BillingStatus | undefined }) {
  const { t } = useI18n();
  if (canManage(status)) return <PortalButton />;
  return (
    <Button asChild>
      <Link to="/upgrade">{t("account.membership.upgradeOrRenew")}</Link>
    </Button>
  );
}

/**
 * Both conditions must hold. A missing status fails the first, and a customer without a
 * subscription status is looked up as an empty string, which is not in the list, so both end at
 * the upgrade link.
 */
const canManage = (status: BillingStatus | undefined) =>
  status?.has_stripe_customer === true &&
  MANAGEABLE_SUBSCRIPTION_STATUSES.includes(status.subscription_status ?? "");

function TierLine({ user, status }: { user: AuthUser; status: BillingStatus | undefined }) {
  const { t } = useI18n();
  const { membership_tier_code: tier, membership_expires_at: end } = user;
  const isMember = isMemberTier(tier);
  // The billing status is asked first, and the user record fills in while that loads or when its
  // source has no label. With no status yet and "mixed" in the user record, the first lookup finds
  // nothing and the second gives the label for mixed sources.
  const sourceKey =
    MEMBERSHIP_SOURCE_KEYS.get(status?.membership_source) ??
    MEMBERSHIP_SOURCE_KEYS.get(user.membership_source);
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-1.5 text-sm text-muted-foreground">
      <Badge variant={isMember ? "default" : "outline"} className="px-2.5 py-1 text-sm">
        {isMember && <Crown aria-hidden />}
        {user.membership_tier_name || t("account.membership.registeredUser")}
      </Badge>
      {sourceKey && <span>{t("account.membership.source", { source: t(sourceKey) })}</span>}
      {end && <span>{t("account.membership.expiresAt", { date: formatMinute(end) })}</span>}
    </div>
  );
}

function Subscription({ status }: { status: BillingStatus }) {
  const { t } = useI18n();
  const { subscription_plan_code: code, current_period_end: end } = status;
  const planKey = PLAN_KEYS.get(code);
  // The backend's own plan name comes first, then the translated label, then the bare code. With
  // no name and the code "monthly_subscription" the monthly label is shown; with neither name nor
  // code the line is left out.
  const plan = status.subscription_plan_name || (planKey ? t(planKey) : code);
  return (
    <div className="flex flex-col gap-1 rounded-xl bg-muted/60 px-4 py-3 text-sm">
      {plan && <p className="font-medium">{t("account.membership.subscriptionPlan", { plan })}</p>}
      <p>
        {t("account.membership.subscriptionStatus", { status: status.subscription_status ?? "" })}
      </p>
      {end && <p>{t("account.membership.currentPeriodEnd", { date: formatMinute(end) })}</p>}
      {status.cancel_at_period_end === true && (
        <Alert variant="warning" className="mt-2">
          {t("account.membership.cancelAtPeriodEnd")}
        </Alert>
      )}
    </div>
  );
}

/**
 * As a component of its own, it calls useBillingPortal only where the portal is offered, which a
 * condition inside NextStep could not do under the rules of hooks.
 */
function PortalButton() {
  const { t } = useI18n();
  const portal = useBillingPortal(t("account.membership.manageFailed"));
  return (
    <Button busy={portal.busy} onClick={portal.open}>
      {t("account.membership.manageSubscription")}
    </Button>
  );
}
