import { useQuery } from "@tanstack/react-query";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { publicCapabilitiesQuery, useMembershipCapabilities } from "@/session/capabilities";
import { isMemberTier } from "@/session/roles";
import { Button } from "@/ui/Button";
import { FailedLoads } from "@/ui/Loaded";
import { PageSpinner } from "@/ui/Spinner";
import { PublicLayout } from "../layout/PublicLayout";
import { ComparisonTable } from "./ComparisonTable";
import { PriceCards } from "./PriceCards";

const NOTHING = { tiers: [], capabilities: [], matrix: [] };

function NextStep() {
  const { t } = useI18n();
  const { isAuthenticated } = useAuth();
  const tier = useMembershipCapabilities().data?.tierCode;
  if (!isAuthenticated) {
    return (
      <Button asChild size="lg">
        <Link to="/register">{t("membershipComparison.registerCta")}</Link>
      </Button>
    );
  }
  const isMember = isMemberTier(tier);
  return (
    <Button asChild size="lg" variant={isMember ? "outline" : "default"}>
      <Link to="/upgrade">
        {t(isMember ? "membershipComparison.manageCta" : "membershipComparison.upgradeCta")}
      </Link>
    </Button>
  );
}

export default function MembershipComparisonPage() {
  const { t } = useI18n();
  const comparison = useQuery(publicCapabilitiesQuery());
  return (
    <PublicLayout width="text" className="pt-10 pb-20 md:pt-16">
      <h1 className="font-title text-4xl font-semibold md:text-5xl">
        {t("membershipComparison.title")}
      </h1>
      <p className="mt-3 mb-8 text-lg text-muted-foreground">
        {t("membershipComparison.subtitle")}
      </p>
      <PriceCards />
      <div className="mt-10 space-y-4 md:mt-14">
        <FailedLoads queries={[comparison]} />
        {comparison.isPending ? (
          <PageSpinner />
        ) : (
          <ComparisonTable data={comparison.data ?? NOTHING} />
        )}
      </div>
      <p className="mt-10 text-center">
        <NextStep />
      </p>
    </PublicLayout>
  );
}
