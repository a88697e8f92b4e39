import { Star } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { Skeleton } from "@/ui/Skeleton";
import type { BillingPlan } from "../api/billing";
import { formatCents } from "../api/money";

interface PlanCardProps {
  plan: BillingPlan;
  /**
   * Someone who subscribes already changes that subscription; a second one would be paid twice.
   * Undefined until it is known: a button must not change under a finger.
   */
  isManaged: boolean | undefined;
  managing: boolean;
  onManage: () => void;
  onPurchase: () => void;
}

export function PlanCard({ plan, isManaged, managing, onManage, onPurchase }: PlanCardProps) {
  const { t } = useI18n();
  const isRecommended = plan.recommended === true;
  const hasPrice = (plan.unit_amount ?? null) !== null;
  const variant = isRecommended ? "default" : "outline";

  return (
    <Card className={cn("relative h-full", isRecommended && "border-primary ring-1 ring-primary")}>
      <CardContent className="flex flex-1 flex-col gap-1">
        <h3 className="text-lg font-semibold">{plan.name}</h3>
        {isRecommended && (
          // On the card's edge it moves no price out of its row.
          <Badge variant="default" className="absolute top-0 right-5 -translate-y-1/2">
            <Star aria-hidden />
            {t("upgrade.recommended")}
          </Badge>
        )}
        <p className="mb-4 flex flex-wrap items-baseline gap-x-1.5">
          <span className="text-3xl font-bold tabular-nums">
            {formatCents(plan.unit_amount, plan.currency, "—")}
          </span>
          <span className="text-muted-foreground">
            {t(plan.recurring_interval === "year" ? "upgrade.perYear" : "upgrade.perMonth")}
          </span>
        </p>
        {isManaged === undefined ? (
          <Skeleton className="mt-auto h-11 rounded-lg md:h-10" />
        ) : isManaged ? (
          <Button variant={variant} className="mt-auto" busy={managing} onClick={onManage}>
            {t("upgrade.manageSubscription")}
          </Button>
        ) : plan.purchasable === false || !hasPrice ? (
          <Button variant="outline" className="mt-auto" disabled>
            {t("upgrade.priceUnavailable")}
          </Button>
        ) : (
          <Button variant={variant} className="mt-auto" onClick={onPurchase}>
            {t("upgrade.subscribe")}
          </Button>
        )}
      </CardContent>
    </Card>
  );
}
