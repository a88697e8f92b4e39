/*
 * Draws the invite card: a registration link carrying the user's code, a button to copy it and the
 * list of people invited. A flags query must first report referrals as switched on; only then may
 * the overview query run, which supplies both code and list. A demo session skips that second
 * query and shows a fixed code, with neither copy button nor list.
 */
import { useQuery } from "@tanstack/react-query";
import { Copy, UserRoundPlus } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { getPublicWebOrigin } from "@/platform/shell";
import { useAuth } from "@/session/AuthProvider";
import { growthFlagsQuery, referralOverviewQuery } from "@/study/api/growth";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { AccountCard } from "./AccountCard";

const DEMO_INVITE_CODE = "qm4demo7";

/**
 * A status that is not in this map is shown as it came, so an unknown one still gets a badge.
 */
const INVITE_STATUS_KEYS = new Map<string, MessageKey>([
  ["registered", "account.invite.statusRegistered"],
  ["qualified", "account.invite.statusQualified"],
  ["rejected", "account.invite.statusRejected"],
]);

export function InviteCard() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const email = user?.email ?? "";
  // Compared with true, so a flag that is still loading or is absent counts as off.
  const isEnabled = useQuery(growthFlagsQuery()).data?.referral_enabled === true;
  // The enabled line follows the spread so that it wins over any such option in the query itself.
  const { data: overview } = useQuery({
    ...referralOverviewQuery(email),
    enabled: isEnabled && email !== "" && !isDemoSession,
  });
  const code = isDemoSession ? DEMO_INVITE_CODE : overview?.invite_code;

  // The flag hides the card in a demo session too. Outside one, the card also waits for the
  // overview, since there is no link without a code.
  if (!isEnabled || !code) return null;
  const link = `${getPublicWebOrigin()}/register?ref=${code}`;
  const copy = async () => {
    if (await copyText(link)) void say("success", t("account.invite.linkCopied"));
  };
  // The left side is false in a demo session and undefined before the overview arrives; || turns
  // both into an empty list, where ?? would let false through.
  const referrals = (!isDemoSession && overview?.referrals) || [];
  return (
    <AccountCard
      title={t("account.invite.title")}
      icon={<UserRoundPlus />}
      actions={isDemoSession && <Badge variant="outline">{t("growth.demoPreviewBadge")}</Badge>}
    >
      <div className="flex flex-col gap-2.5 sm:flex-row">
        <code className="flex h-11 min-w-0 items-center overflow-x-auto rounded-lg bg-muted px-3 text-xs sm:flex-1 sm:text-sm whitespace-nowrap select-all [scrollbar-width:none] md:h-10">
          {link}
        </code>
        {!isDemoSession && (
          <Button variant="outline" onClick={() => void copy()}>
            <Copy aria-hidden />
            {t("account.invite.copy")}
          </Button>
        )}
      </div>
      <p className="text-sm text-muted-foreground">
        {t(isDemoSession ? "account.invite.demoHint" : "account.invite.hint")}
      </p>
      {referrals.length > 0 && (
        <ul className="-mb-2 max-h-80 divide-y divide-border overflow-y-auto border-t border-border md:text-sm">
          {referrals.map(({ invitee_email, status }, index) => (
            // Masked addresses may be alike.
            <li key={index} className="flex items-center justify-between gap-3 py-2.5">
              <span className="min-w-0 break-all">{invitee_email}</span>
              <Badge variant={status === "qualified" ? "default" : "outline"}>
                {INVITE_STATUS_KEYS.has(status)
                  ? t(INVITE_STATUS_KEYS.get(status) as MessageKey)
                  : status}
              </Badge>
            </li>
          ))}
        </ul>
      )}
    </AccountCard>
  );
}
