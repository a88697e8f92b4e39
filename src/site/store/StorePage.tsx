import { useQuery } from "@tanstack/react-query";
import { Store, TicketCheck } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { pointBalancesQuery, type PointBalance } from "@/study/api/growth";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { FailedLoads, Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Skeleton } from "@/ui/Skeleton";
import { StatusCard } from "@/ui/StatusCard";
import { storeEnabledQuery, storeProductsQuery } from "../api/storeService";
import { pointsText } from "./points";
import { ProductCard } from "./ProductCard";

const GRID = "grid gap-4 sm:grid-cols-2 md:gap-5";

const waitingProducts = (
  <div className={GRID}>
    <Skeleton className="h-64 rounded-2xl" />
    <Skeleton className="h-64 rounded-2xl" />
  </div>
);

function BalanceChips({ balances }: { balances: readonly PointBalance[] }) {
  return (
    <ul className="flex flex-wrap gap-2">
      {balances.map(({ point_type_code, type_name, available }) => (
        <li
          key={point_type_code}
          className="flex items-baseline gap-2 rounded-full bg-secondary px-4 py-1.5 text-sm text-secondary-foreground"
        >
          {type_name}{" "}
          <span className="text-base font-semibold tabular-nums">{pointsText(available)}</span>
        </li>
      ))}
    </ul>
  );
}

export default function StorePage() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const email = user?.email ?? "";
  const switches = useQuery(storeEnabledQuery());
  const isOpen = switches.data?.enabled === true;
  const hasPoints = email !== "" && !isDemoSession;
  const products = useQuery({ ...storeProductsQuery(), enabled: isOpen });
  const points = useQuery({ ...pointBalancesQuery(email), enabled: isOpen && hasPoints });
  const isWaitingForPoints = hasPoints && points.isPending;
  const balances = points.data?.balances ?? [];

  if (switches.data && !isOpen) {
    return <StatusCard icon={<Store />}>{t("store.notEnabled")}</StatusCard>;
  }
  return (
    <Page
      width="wide"
      title={t("store.title")}
      description={t("store.subtitle")}
      actions={
        <Button asChild variant="outline">
          <Link to="/my-cards">
            <TicketCheck aria-hidden />
            {t("myCards.title")}
          </Link>
        </Button>
      }
    >
      <div className="flex flex-col gap-5">
        {isWaitingForPoints && !switches.error && <Skeleton className="h-9 w-40 rounded-full" />}
        {balances.length > 0 && <BalanceChips balances={balances} />}
        <FailedLoads queries={[points]} />
        <Loaded query={switches} waiting={waitingProducts}>
          {({ cash_cards_enabled }) => (
            <Loaded
              query={products}
              waiting={waitingProducts}
              empty={<EmptyState icon={<Store />} title={t("store.noProducts")} />}
            >
              {(list) => (
                <ul className={GRID}>
                  {list.map((product) => (
                    <ProductCard
                      key={product.product_code}
                      product={product}
                      balances={hasPoints && !points.data ? undefined : balances}
                      isSoldForMoney={
                        cash_cards_enabled === true && product.cash_purchase_available === true
                      }
                    />
                  ))}
                </ul>
              )}
            </Loaded>
          )}
        </Loaded>
      </div>
    </Page>
  );
}
