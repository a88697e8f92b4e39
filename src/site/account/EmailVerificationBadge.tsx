/*
 * Shows whether the account's email address is verified and, if it is not, offers a button that
 * sends the verification email again. The status comes from a query; the button runs a write
 * through useAction, which is also given the texts for the outcome.
 */
import { useQuery } from "@tanstack/react-query";
import { BadgeCheck, MailWarning } from "lucide-react";
import { errorBody, errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { emailVerificationQuery, verificationEmailWrite } from "../api/emailVerification";

export function EmailVerificationBadge() {
  const { t } = useI18n();
  const status = useQuery(emailVerificationQuery()).data?.status;
  const resend = useAction(verificationEmailWrite, {
    done: t("account.email.resendSuccess"),
    // A 429 gets its own text about the rate limit. Other failures show the service's message, or
    // the general text when that message is empty.
    failed: (error) =>
      errorStatus(error) === 429
        ? t("account.email.resendRateLimited")
        : errorBody(error).message || t("account.email.resendFailed"),
  });

  // With no status to go by, nothing is drawn, so an address is not called unverified while the
  // query loads.
  if (!status) return null;
  if (status === "verified") {
    return (
      <Badge variant="outline">
        <BadgeCheck aria-hidden className="text-success" />
        {t("account.email.verified")}
      </Badge>
    );
  }
  return (
    <>
      <Badge variant="outline">
        <MailWarning aria-hidden className="text-warning" />
        {t("account.email.unverified")}
      </Badge>
      <Button variant="link" size="sm" once busy={resend.busy} onClick={() => resend.run()}>
        {t("account.email.resend")}
      </Button>
    </>
  );
}
