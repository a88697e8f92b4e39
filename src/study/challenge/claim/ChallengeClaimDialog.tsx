import { useState } from "react";
import { errorStatus } from "@/api/serviceError";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { login, register } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { clearReferralAttribution, readReferralAttribution } from "@/study/api/referralAttribution";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { claimErrorMessage, type ClaimMode } from "./claimTexts";

const CLAIM_PASSWORD_MIN_LENGTH = 8;

interface ChallengeClaimDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  token: string;
  email: string;
  hasAccount: boolean;
}

/** Registers with the address that the result was mailed to, or signs in when it has an account. */
export function ChallengeClaimDialog(props: ChallengeClaimDialogProps) {
  const { open, onOpenChange, token, email, hasAccount } = props;
  const { t } = useI18n();
  const { checkUserAuth } = useAuth();
  const [attribution] = useState(readReferralAttribution);
  const [mode, setMode] = useState<ClaimMode>(hasAccount ? "login" : "register");
  const [fullName, setFullName] = useState("");
  const [password, setPassword] = useState("");
  const [isTooShort, setIsTooShort] = useState(false);
  const [isAddressTaken, setIsAddressTaken] = useState(false);
  const isNew = mode === "register";

  const signUp = async () => {
    const user = await register(
      { claimToken: token },
      {
        password,
        fullName: fullName.trim(),
        inviteCode: attribution?.ref,
        challengeSetToken: attribution?.challengeSetToken,
      },
    );
    clearReferralAttribution();
    return user;
  };
  const enter = async () => {
    const user = await (isNew ? signUp() : login(email, password));
    // From here on this page may be gone: the check shows a spinner in its place.
    await checkUserAuth(user);
  };
  const claim = useAction(write(enter), {
    onFailed: (error) => {
      const isTaken = isNew && errorStatus(error) === 409;
      if (isTaken) {
        setMode("login");
        setPassword("");
        setIsAddressTaken(true);
      }
      return isTaken;
    },
    failed: (error) => claimErrorMessage(mode, error, t),
    inline: true,
  });

  const submit = () => {
    const isShort = isNew && password.length < CLAIM_PASSWORD_MIN_LENGTH;
    setIsTooShort(isShort);
    if (isShort) claim.forgetProblem();
    else claim.run();
  };
  const problem = isTooShort ? t("auth.register.errorPasswordLength") : claim.problem;

  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      size="sm"
      title={t(
        isNew ? "challengeResult.claimDialogTitle" : "challengeResult.claimDialogLoginTitle",
      )}
      description={t(
        isNew ? "challengeResult.claimDialogBody" : "challengeResult.claimDialogLoginBody",
      )}
      onSubmit={submit}
      footer={
        <Button type="submit" size="lg" className="w-full" busy={claim.busy} disabled={!password}>
          {t(isNew ? "challengeResult.claimSubmitRegister" : "challengeResult.claimSubmitLogin")}
        </Button>
      }
    >
      <div className="flex flex-col gap-4">
        <Field label={t("auth.register.email")}>
          <Input type="email" readOnly autoComplete="username" value={email} />
        </Field>
        {isNew && (
          <Field label={t("auth.register.fullNameLabel")}>
            <Input
              autoComplete="name"
              disabled={claim.busy}
              value={fullName}
              onChange={(event) => setFullName(event.target.value)}
            />
          </Field>
        )}
        <Field
          label={t("auth.register.password")}
          hint={isNew && t("auth.register.errorPasswordLength")}
        >
          <Input
            key={mode}
            type="password"
            autoComplete={isNew ? "new-password" : "current-password"}
            disabled={claim.busy}
            value={password}
            onChange={(event) => setPassword(event.target.value)}
          />
        </Field>
        {isAddressTaken && <Alert>{t("challengeResult.claimEmailTakenSwitch")}</Alert>}
        {problem && <Alert variant="destructive">{problem}</Alert>}
      </div>
    </Dialog>
  );
}
