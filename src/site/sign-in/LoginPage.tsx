import { useState } from "react";
import { Navigate, useSearchParams } from "react-router";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { login } from "@/session/authApi";
import { AuthField } from "../layout/AuthField";
import { AuthForm } from "../layout/AuthForm";
import { useEntry } from "../layout/useEntry";
import { authPath, sanitizeLoginRedirect } from "../redirects";

export default function LoginPage() {
  const { t } = useI18n();
  const [searchParams] = useSearchParams();
  const [email, setEmail] = useState("");
  const [password, setPassword] = useState("");
  const target = sanitizeLoginRedirect(searchParams.get("redirect"));

  const signIn = useEntry({
    target,
    enter: () => login(email, password),
    failed: (error) =>
      t(
        errorStatus(error) === 401
          ? "auth.login.errorInvalidCredentials"
          : "auth.login.errorGeneric",
      ),
  });

  if (signIn.isSignedIn) return <Navigate to={target} replace />;

  return (
    <AuthForm
      title={t("auth.login.title")}
      error={signIn.problem}
      submitLabel={t("auth.login.submit")}
      submitting={signIn.busy}
      canSubmit={email.trim() !== "" && password !== ""}
      onSubmit={() => signIn.run()}
      other={{
        prompt: t("auth.login.noAccountPrompt"),
        label: t("auth.login.registerLink"),
        to: authPath("/register", target, searchParams.get("ref")),
      }}
    >
      <AuthField
        label={t("auth.login.email")}
        type="email"
        autoComplete="email"
        required
        value={email}
        onChange={setEmail}
      />
      <AuthField
        label={t("auth.login.password")}
        type="password"
        autoComplete="current-password"
        required
        value={password}
        onChange={setPassword}
      />
    </AuthForm>
  );
}
