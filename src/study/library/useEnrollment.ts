import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { enrollmentWrite, type Enrollment } from "@/study/api/vocabularies";

/** Joins system vocabularies, one at a time. */
export function useEnrollment(onEnrolled: (enrollment: Enrollment) => void) {
  const { t } = useI18n();
  const { offerMembershipFor } = useMembershipOffer();
  const email = useAuth().user?.email ?? "";
  return useAction(enrollmentWrite(email), {
    onDone: onEnrolled,
    onFailed: (error) => offerMembershipFor(error, { trustBareStatus: true }),
    failed: (error) => {
      const message = readableMessage(error, "");
      return message
        ? t("library.enrollFailedPrefix", { message })
        : t("library.enrollFailedGeneric");
    },
  });
}
