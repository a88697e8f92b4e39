import { useEffect, useRef, useState } from "react";
import { Link, useSearchParams } from "react-router";
import { errorBody } from "@/api/serviceError";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useAuth } from "@/session/AuthProvider";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import { verifyEmailToken } from "../api/emailVerification";

type Verification =
  | { state: "checking" }
  | { state: "success" }
  | { state: "error"; error: unknown };

const VERIFY_EMAIL_ERROR_KEYS = new Map<string | undefined, MessageKey>([
  ["token_not_found", "verifyEmail.errorTokenNotFound"],
  ["token_already_used", "verifyEmail.errorTokenAlreadyUsed"],
  ["token_expired", "verifyEmail.errorTokenExpired"],
]);

function verificationErrorText(error: unknown, t: Translate): string {
  const { code, message } = errorBody(error);
  const key = VERIFY_EMAIL_ERROR_KEYS.get(code);
  return key ? t(key) : message || t("verifyEmail.errorGeneric");
}

export default function VerifyEmailPage() {
  const { t } = useI18n();
  const { isAuthenticated } = useAuth();
  const [searchParams] = useSearchParams();
  const [token] = useState(() => searchParams.get("token"));
  const [verification, setVerification] = useState<Verification>({ state: "checking" });
  const submitted = useRef(false);

  useEffect(() => {
    // A token works once, and React may run an effect twice.
    if (!token || submitted.current) return;
    submitted.current = true;
    verifyEmailToken(token).then(
      () => setVerification({ state: "success" }),
      (error: unknown) => setVerification({ state: "error", error }),
    );
  }, [token]);

  const link = (to: string, labelKey: MessageKey, variant?: "outline") => (
    <Button asChild variant={variant}>
      <Link to={to}>{t(labelKey)}</Link>
    </Button>
  );
  const title = t("verifyEmail.title");

  if (token && verification.state === "checking") {
    return <StatusCard alone icon={<Spinner />} title={title} />;
  }
  if (verification.state === "success") {
    return (
      <StatusCard
        alone
        tone="success"
        title={title}
        actions={
          isAuthenticated
            ? link("/", "verifyEmail.backHome")
            : link("/login", "verifyEmail.goLogin")
        }
      >
        <output>{t("verifyEmail.success")}</output>
      </StatusCard>
    );
  }
  const message =
    verification.state === "error"
      ? verificationErrorText(verification.error, t)
      : t("verifyEmail.missingToken");
  return (
    <StatusCard
      alone
      tone="destructive"
      title={title}
      actions={
        isAuthenticated
          ? link("/account", "verifyEmail.goAccountToResend", "outline")
          : link("/login", "verifyEmail.goLogin", "outline")
      }
    >
      <p role="alert">{message}</p>
    </StatusCard>
  );
}
