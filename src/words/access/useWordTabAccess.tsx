import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipCapabilities } from "@/session/capabilities";
import { useMembershipOffer } from "@/session/membershipOffer";
import { hasAdminRole } from "@/session/roles";

export type WordTab = "meanings" | "advanced" | "discussion";

export interface WordTabAccess {
  canAdvanced: boolean;
  canDiscuss: boolean;
  canUseAdvancedAudio: boolean;
  /** Whether the tab may open. When not, the learner is told why. */
  requestTab: (tab: WordTab) => boolean;
}

/** Who may open which tab of a word. The text offers the membership for the advanced tab. */
export function useWordTabAccess(advancedOffer: string): WordTabAccess {
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const { user } = useAuth();
  const capabilities = useMembershipCapabilities();

  const canAdvanced = capabilities.can("can_access_advanced_tab");
  const canDiscuss = hasAdminRole(user) || capabilities.can("can_access_discussion");

  /** Whoever may have paid for it already is not offered it. */
  const refuse = (offer: string) => {
    if (capabilities.isSuccess) {
      offerMembership(offer);
    } else if (capabilities.isError) {
      toast.error(t("review.detail.permissionLoadFailed"), {
        action: { label: t("common.retry"), onClick: () => void capabilities.refetch() },
      });
    } else {
      toast(t("review.detail.checkingPermission"));
    }
  };

  const requestTab = (tab: WordTab) => {
    if (tab === "advanced" && !canAdvanced) {
      refuse(advancedOffer);
      return false;
    }
    if (tab === "discussion" && !canDiscuss) {
      refuse(t("review.detail.discussionLocked"));
      return false;
    }
    return true;
  };

  return {
    canAdvanced,
    canDiscuss,
    // While that is not known, the backend decides, or it would be denied to someone who has paid for it.
    canUseAdvancedAudio: !capabilities.data || capabilities.can("can_use_advanced_audio"),
    requestTab,
  };
}
