import { useQuery } from "@tanstack/react-query";
import { ArrowRight, Coins } from "lucide-react";
import { Link } from "react-router";
import { formatNumber } from "@/i18n/formatNumber";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { pointBalancesQuery, pointsEnabledQuery, type PointBalance } from "@/study/api/growth";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Skeleton } from "@/ui/Skeleton";
import { DEMO_POINTS_TOTAL } from "./demoSamples";
import { SummaryCard } from "./SummaryCard";

const availablePoints = ({ available }: PointBalance) => Number(available) || 0;

const totalText = (total: number, t: Translate) =>
  t("dashboard.points.totalAmount", { amount: formatNumber(total) });

function balancesText(balances: readonly PointBalance[], t: Translate): string {
  if (balances.length > 1) {
    return balances
      .map((balance) =>
        `${balance.type_name ?? ""} ${formatNumber(availablePoints(balance))}`.trim(),
      )
      .join(" · ");
  }
  return totalText(
    balances.reduce((sum, balance) => sum + availablePoints(balance), 0),
    t,
  );
}

export function PointsSummaryCard() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const email = user?.email ?? "";
  const flag = useQuery(pointsEnabledQuery());
  const isEnabled = flag.data?.enabled === true;
  const { data } = useQuery({
    ...pointBalancesQuery(email),
    enabled: isEnabled && email !== "" && !isDemoSession,
  });
  if (flag.isPending) return <Skeleton className="h-full min-h-20 animate-late-in rounded-2xl" />;
  if (!isEnabled) return null;

  const ownText = data ? balancesText(data.balances ?? [], t) : "—";
  return (
    <SummaryCard
      icon={<Coins />}
      title={
        <>
          {t("dashboard.points.title")}
          {isDemoSession && <Badge>{t("growth.demoPreviewBadge")}</Badge>}
        </>
      }
      text={isDemoSession ? totalText(DEMO_POINTS_TOTAL, t) : ownText}
    >
      <Button asChild variant="outline" size="sm">
        <Link to="/store">
          {t("store.title")}
          <ArrowRight aria-hidden />
        </Link>
      </Button>
    </SummaryCard>
  );
}
