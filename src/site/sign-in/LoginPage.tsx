import { useState } from "react";
import { Navigate, useNavigate, useSearchParams } from "react-router";
import { errorStatus } from "@/api/serviceError";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { login } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { AuthField } from "../layout/AuthField";
import { AuthForm } from "../layout/AuthForm";
import { authPath, sanitizeLoginRedirect } from "../redirects";

export default function LoginPage() {
  const { t } = useI18n();
  const { isAuthenticated, isLoadingAuth, checkUserAuth } = useAuth();
  const navigate = useNavigate();
  const [searchParams] = useSearchParams();
  const [email, setEmail] = useState("");
  const [password, setPassword] = useState("");
  const target = sanitizeLoginRedirect(searchParams.get("redirect"));

  const signIn = useAction(
    write(async () => {
      const user = await login(email, password);
      // From here on this page may be gone: the check shows a spinner in its place.
      await checkUserAuth(user);
      await navigate(target, { replace: true });
    }),
    {
      failed: (error) =>
        t(
          errorStatus(error) === 401
            ? "auth.login.errorInvalidCredentials"
            : "auth.login.errorGeneric",
        ),
      inline: true,
    },
  );

  if (!isLoadingAuth && isAuthenticated) return <Navigate to={target} replace />;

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
        to: authPath("/register", target),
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
