/*
 * Builds the reseller's console from one account query. A suspended account is turned away first;
 * a failed or empty read then gives the message for those who are no resellers. Otherwise the
 * account's fields fill the heading and the balance card and decide whether codes can be delivered
 * by email. The cards for top-up and purchase and the two tables take no account data beyond that
 * and load their own.
 */
import { useQuery } from "@tanstack/react-query";
import { errorCode } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { formatUsdCents } from "../api/money";
import { resellerAccountQuery } from "../api/resellerAccount";
import { ResellerCodesPanel } from "./ResellerCodesPanel";
import { ResellerOrdersTable } from "./ResellerOrdersTable";
import { ResellerPurchaseCard } from "./ResellerPurchaseCard";
import { ResellerTopUpCard } from "./ResellerTopUpCard";

export default function ResellerConsolePage() {
  const { t } = useI18n();
  const account = useQuery(resellerAccountQuery());
  // Also while what was read before the suspension is at hand.
  if (errorCode(account.error) === "reseller_suspended") {
    // Has to come before Loaded, whose failure text would otherwise speak of not being a reseller.
    return <Refusal>{t("resellerConsole.suspendedMessage")}</Refusal>;
  }
  // One element for two cases: the read failed for a reason other than suspension, or it brought
  // nothing.
  const noReseller = <Refusal>{t("resellerConsole.notAResellerMessage")}</Refusal>;
  // Missing names are filtered out before joining, so a lone display name stands without a dot
  // after it. The email right is compared with true, so null or a missing field counts as no.
  return (
    <Loaded query={account} failed={() => noReseller} empty={noReseller}>
      {({ display_name, level_name, balance_cents, code_visibility, can_email_delivery }) => (
        <Page
          width="full"
          title={t("resellerConsole.title")}
          description={[display_name, level_name].filter(Boolean).join(" · ")}
        >
          <div className="flex flex-col gap-8">
            <div className="grid items-start gap-4 md:gap-5 lg:grid-cols-2">
              <div className="flex min-w-0 flex-col gap-4 md:gap-5">
                <BalanceCard cents={balance_cents} areCodesOpen={code_visibility === "open"} />
                <ResellerTopUpCard />
              </div>
              <ResellerPurchaseCard />
            </div>
            <ResellerOrdersTable />
            <ResellerCodesPanel canEmailDelivery={can_email_delivery === true} />
          </div>
        </Page>
      )}
    </Loaded>
  );
}

/**
 * Takes the place of the whole console, so it brings its own Page.
 */
function Refusal({ children }: { children: string }) {
  return (
    <Page width="task">
      <Alert variant="destructive">{children}</Alert>
    </Page>
  );
}

interface BalanceCardProps {
  cents: number | null | undefined;
  /**
   * True for the visibility "open" alone; whatever else the account holds gets the badge for the
   * controlled mode.
   */
  areCodesOpen: boolean;
}

function BalanceCard({ cents, areCodesOpen }: BalanceCardProps) {
  const { t } = useI18n();
  return (
    <Card>
      <CardContent className="flex flex-wrap items-end justify-between gap-3">
        <div>
          <p className="text-sm text-muted-foreground">{t("resellerConsole.balanceLabel")}</p>
          <p className="text-3xl font-bold tabular-nums">{formatUsdCents(cents)}</p>
        </div>
        <Badge variant={areCodesOpen ? "secondary" : "outline"}>
          {t(areCodesOpen ? "resellerConsole.modeOpen" : "resellerConsole.modeControlled")}
        </Badge>
      </CardContent>
    </Card>
  );
}
