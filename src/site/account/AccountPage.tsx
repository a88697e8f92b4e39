import { askAhead } from "@/api/queryClient";
import { useI18n } from "@/i18n/I18nProvider";
import type { AuthUser } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { growthFlagsQuery } from "@/study/api/growth";
import { Parts } from "@/ui/ErrorBoundary";
import { Page } from "@/ui/Page";
import { billingStatusQuery } from "../api/billing";
import { emailVerificationQuery } from "../api/emailVerification";
import { myMembershipPeriodsQuery } from "../api/storeService";
import { InviteCard } from "./InviteCard";
import { MembershipSourcesCard } from "./MembershipSourcesCard";
import { MembershipStatusCard } from "./MembershipStatusCard";
import { PasswordCard } from "./PasswordCard";
import { PreferencesCard } from "./PreferencesCard";
import { PrivacyDataCard } from "./PrivacyDataCard";
import { ProfileCard } from "./ProfileCard";

export default function AccountPage() {
  const { t } = useI18n();
  const { user, refreshUser } = useAuth();
  if (!user) return null;
  return (
    <Page title={t("account.title")}>
      <div className="flex flex-col gap-4 md:gap-5">
        <Parts>
          {/* A whole sign-in check would take away what is typed in the other cards, and, unanswered, the session. */}
          <ProfileCard user={user} onUpdated={refreshUser} />
          <MembershipStatusCard user={user} />
          <MembershipSourcesCard />
          <InviteCard />
          <PasswordCard email={user.email} />
          <PreferencesCard />
          <PrivacyDataCard />
        </Parts>
      </div>
    </Page>
  );
}

AccountPage.askFirst = async (session: Promise<AuthUser | null>) => {
  const user = await session;
  if (!user) return;
  await Promise.all([
    askAhead(emailVerificationQuery()),
    askAhead(billingStatusQuery(user.email)),
    askAhead(growthFlagsQuery()),
    !user.is_demo && askAhead(myMembershipPeriodsQuery(user.email)),
  ]);
};
