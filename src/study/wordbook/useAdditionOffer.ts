import { useI18n } from "@/i18n/I18nProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { dailyLimitUpsellText } from "@/words/wordbook-picker/quotaTexts";

/** For words that were refused: offers the membership that would take them, and tells whether one would. */
export function useAdditionOffer() {
  const texts = useI18n();
  const { offerMembership, offerMembershipFor } = useMembershipOffer();
  return (error: unknown) => {
    const limitText = dailyLimitUpsellText(error, texts);
    if (limitText === null) return offerMembershipFor(error);
    offerMembership(limitText);
    return true;
  };
}
