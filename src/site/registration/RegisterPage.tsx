import { useQuery } from "@tanstack/react-query";
import { UserRoundPlus } from "lucide-react";
import { useState } from "react";
import { Navigate, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { register } from "@/session/authApi";
import { inviteIdentityQuery } from "@/study/api/inviteIdentity";
import { clearReferralAttribution, readReferralAttribution } from "@/study/api/referralAttribution";
import { AuthField } from "../layout/AuthField";
import { AuthForm } from "../layout/AuthForm";
import { useEntry } from "../layout/useEntry";
import { authPath, sanitizeRegisterRedirect } from "../redirects";
import { MIN_PASSWORD_LENGTH, passwordProblem, registrationProblem } from "./registrationProblem";

function InviterLine({ inviteCode }: { inviteCode: string }) {
  const { t } = useI18n();
  const { data: inviter } = useQuery(inviteIdentityQuery(inviteCode));
  if (inviter?.found !== true) return null;
  const label = [inviter.display_name, inviter.short_code].filter(Boolean).join(" · ");
  return (
    <p className="mt-4 flex items-center gap-2.5 rounded-xl bg-secondary px-4 py-3 text-sm wrap-anywhere text-secondary-foreground">
      <UserRoundPlus aria-hidden className="size-4.5 shrink-0" />
      {t("auth.register.invitedByLine", { label })}
    </p>
  );
}

export default function RegisterPage() {
  const { t } = useI18n();
  const [searchParams] = useSearchParams();
  const [attribution] = useState(readReferralAttribution);
  const [email, setEmail] = useState("");
  const [fullName, setFullName] = useState("");
  const [password, setPassword] = useState("");
  const [confirmation, setConfirmation] = useState("");
  const [passwordKey, setPasswordKey] = useState<MessageKey | null>(null);
  const target = sanitizeRegisterRedirect(searchParams.get("redirect"));
  const inviteCode = searchParams.get("ref")?.trim() || attribution?.ref || "";

  const registration = useEntry({
    target,
    enter: async () => {
      const user = await register(
        { email: email.trim() },
        {
          password,
          fullName: fullName.trim(),
          inviteCode,
          challengeSetToken: attribution?.challengeSetToken,
        },
      );
      clearReferralAttribution();
      return user;
    },
    failed: (error) => registrationProblem(error, t),
  });
  const createAccount = () => {
    const found = passwordProblem(password, confirmation);
    setPasswordKey(found);
    if (found) registration.forgetProblem();
    else registration.run();
  };

  if (registration.isSignedIn) return <Navigate to={target} replace />;

  return (
    <AuthForm
      title={t("auth.register.title")}
      intro={<InviterLine inviteCode={inviteCode} />}
      error={passwordKey ? t(passwordKey) : registration.problem}
      submitLabel={t("auth.register.submit")}
      submitting={registration.busy}
      canSubmit={email.trim() !== "" && password !== ""}
      onSubmit={createAccount}
      other={{
        prompt: t("auth.register.haveAccountPrompt"),
        label: t("auth.register.loginLink"),
        to: authPath("/login", target, searchParams.get("ref")),
      }}
    >
      <AuthField
        label={t("auth.register.email")}
        type="email"
        autoComplete="email"
        required
        value={email}
        onChange={setEmail}
      />
      <AuthField
        label={t("auth.register.fullNameLabel")}
        autoComplete="name"
        value={fullName}
        onChange={setFullName}
      />
      <AuthField
        label={t("auth.register.password")}
        hint={t("auth.register.errorPasswordLength")}
        type="password"
        autoComplete="new-password"
        required
        minLength={MIN_PASSWORD_LENGTH}
        value={password}
        onChange={setPassword}
      />
      <AuthField
        label={t("auth.register.confirmPassword")}
        type="password"
        autoComplete="new-password"
        required
        minLength={MIN_PASSWORD_LENGTH}
        value={confirmation}
        onChange={setConfirmation}
      />
    </AuthForm>
  );
}
