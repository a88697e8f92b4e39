import { useQuery } from "@tanstack/react-query";
import { ArrowRight, Crown, Gift } from "lucide-react";
import { Link, useNavigate } from "react-router";
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Skeleton } from "@/ui/Skeleton";
import {
  type BillingPlan,
  billingPlansQuery,
  type BillingStatus,
  billingStatusQuery,
  hasLiveSubscription,
} from "../api/billing";
import { useBillingPortal } from "../payment/useBillingPortal";
import { PlanCard } from "./PlanCard";

const GRID = "grid grid-cols-[repeat(auto-fit,minmax(15rem,1fr))] gap-4 md:gap-5";

const waitingPlans = (
  <div className={GRID}>
    <Skeleton className="h-48 rounded-2xl" />
    <Skeleton className="h-48 rounded-2xl" />
  </div>
);

function CurrentTier({ status }: { status: BillingStatus }) {
  const { t, locale } = useI18n();
  const { membership_tier_name: tier, membership_expires_at: end } = status;
  if (!tier) return null;
  return (
    <span className="block">
      {t("upgrade.currentTierLabel")}
      <strong className="text-foreground">{tier}</strong>
      {end && <> · {t("upgrade.currentTierUntil", { date: formatDay(end, locale) })}</>}
    </span>
  );
}

interface PlansProps {
  plans: readonly BillingPlan[];
  isManaged: boolean | undefined;
}

function Plans({ plans, isManaged }: PlansProps) {
  const { t } = useI18n();
  const navigate = useNavigate();
  const portal = useBillingPortal(t("upgrade.manageFailed"));
  const subscriptions = plans.filter(({ mode }) => mode === "subscription");
  if (subscriptions.length === 0) return null;
  return (
    <section aria-labelledby="subscriptions">
      <h2 id="subscriptions" className="mb-3 text-lg font-semibold">
        {t("upgrade.subscriptionSection")}
      </h2>
      <ul className={GRID}>
        {subscriptions.map((plan) => (
          <li key={plan.plan_code}>
            <PlanCard
              plan={plan}
              isManaged={isManaged}
              managing={portal.busy}
              onManage={portal.open}
              onPurchase={() =>
                void navigate(`/checkout?plan=${encodeURIComponent(plan.plan_code)}`)
              }
            />
          </li>
        ))}
      </ul>
      <p className="mt-3 text-sm text-muted-foreground">{t("upgrade.subscriptionFootnote")}</p>
    </section>
  );
}

export default function UpgradePage() {
  const { t } = useI18n();
  const { user } = useAuth();
  const status = useQuery(billingStatusQuery(user?.email ?? ""));
  const plans = useQuery(billingPlansQuery());
  // Without the status, the person's own record tells: a second subscription would be charged as well.
  const isSubscriber = status.data
    ? hasLiveSubscription(status.data)
    : user?.membership_source === "stripe_subscription";

  return (
    <Page
      width="wide"
      title={
        <span className="flex items-center gap-2.5">
          <Crown aria-hidden className="size-7 text-primary" />
          {t("upgrade.title")}
        </span>
      }
      // A blank line keeps the place: the plans must not move under a finger.
      description={
        status.isPending ? "\u00a0" : status.data && <CurrentTier status={status.data} />
      }
      actions={
        <Button asChild variant="link">
          <Link to="/membership-comparison">
            {t("upgrade.viewComparisonLink")}
            <ArrowRight aria-hidden />
          </Link>
        </Button>
      }
    >
      <Loaded query={plans} failed={t("upgrade.plansLoadFailed")} waiting={waitingPlans}>
        {(list) => (
          <div className="grid gap-6">
            <Plans plans={list} isManaged={status.isPending ? undefined : isSubscriber} />
            <Card>
              <CardContent className="flex flex-wrap items-center gap-x-6 gap-y-3">
                <p className="flex min-w-0 flex-1 basis-72 gap-3">
                  <Gift aria-hidden className="mt-0.5 size-5 shrink-0 text-primary" />
                  {t("upgrade.oneTimeStorePrompt")}
                </p>
                <Button asChild variant="outline">
                  <Link to="/store">{t("upgrade.goToStore")}</Link>
                </Button>
              </CardContent>
            </Card>
            <p className="text-sm text-muted-foreground">{t("upgrade.checkoutNote")}</p>
          </div>
        )}
      </Loaded>
    </Page>
  );
}
