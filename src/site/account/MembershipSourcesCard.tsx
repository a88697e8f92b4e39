/*
 * Lists the separate periods that make up a membership, each with its tier, source, giver and
 * dates. The card fetches the periods for the signed-in email and decides whether the list is
 * worth showing, and Period draws one row. Both rely on beginsLater, so a period still to come can
 * bring up the card and is also marked as pending in its row.
 */
import { useQuery } from "@tanstack/react-query";
import { CalendarRange } from "lucide-react";
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import { readTime } from "@/i18n/readTime";
import { useAuth } from "@/session/AuthProvider";
import { Badge } from "@/ui/Badge";
import { myMembershipPeriodsQuery, type MembershipEntitlementPeriod } from "../api/storeService";
import { AccountCard } from "./AccountCard";
import { PERIOD_SOURCE_KEYS } from "./membershipLabels";

/**
 * Measured against the clock at the time of rendering, so a row changes from pending to current at
 * the first render after its start.
 */
const beginsLater = ({ starts_at }: MembershipEntitlementPeriod) =>
  readTime(starts_at).getTime() > Date.now();

/** Only where there is more to know than the membership's own end. */
export function MembershipSourcesCard() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const email = user?.email ?? "";
  const enabled = email !== "" && !isDemoSession;
  const periods = useQuery({ ...myMembershipPeriodsQuery(email), enabled }).data ?? [];

  // One period already running gives a length of 1 and no later start, so the card stays hidden;
  // one period starting tomorrow shows it, as do any two. The enabled test is repeated here
  // because a disabled query can still return cached data.
  if (!enabled || (periods.length < 2 && !periods.some(beginsLater))) return null;
  return (
    <AccountCard title={t("account.membershipSources.title")} icon={<CalendarRange />}>
      <ul className="-my-2 max-h-80 divide-y divide-border overflow-y-auto">
        {periods.map((period, index) => (
          <Period key={index} period={period} />
        ))}
      </ul>
    </AccountCard>
  );
}

function Period({ period }: { period: MembershipEntitlementPeriod }) {
  const { t, locale } = useI18n();
  const { tier_name, source_type, gift, starts_at, expires_at } = period;
  const isLater = beginsLater(period);
  // A gift outranks the source type. Without one, a type that has no label is shown as it came,
  // and an empty type leaves the source text out.
  const sourceKey = gift
    ? "account.membershipSources.sourceGift"
    : PERIOD_SOURCE_KEYS.get(source_type);
  const source = sourceKey ? t(sourceKey) : source_type;
  // A missing time is worded as having no expiry, which is how a period without an end is shown.
  const day = (time: string | null | undefined) =>
    time ? formatDay(time, locale) : t("account.membershipSources.noExpiry");
  return (
    <li className="flex flex-wrap items-baseline justify-between gap-x-4 gap-y-1 py-3 text-sm">
      <div className="flex min-w-0 flex-wrap items-center gap-x-3 gap-y-1">
        <span className="text-base font-medium md:text-sm">{tier_name}</span>
        <span className="text-muted-foreground">
          {source && t("account.membership.source", { source })}
        </span>
        {gift?.gifter_display_name && (
          <span className="text-muted-foreground">
            {t("account.membershipSources.gifterName", { name: gift.gifter_display_name })}
          </span>
        )}
        {isLater && <Badge variant="outline">{t("account.membershipSources.pending")}</Badge>}
      </div>
      <span className="text-muted-foreground tabular-nums">
        {isLater
          ? t("account.membershipSources.periodWithStart", {
              start: day(starts_at),
              end: day(expires_at),
            })
          : t("account.membershipSources.periodCurrent", { end: day(expires_at) })}
      </span>
    </li>
  );
}
