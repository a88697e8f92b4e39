/*
 * Changes the password of the signed-in user and then logs them out. Submitting first checks
 * length and confirmation in the browser and sends a request only if both pass. A local refusal
 * and a failed request are kept apart, in refusalKey and in the action's problem, but share one
 * alert.
 */
import { KeyRound } from "lucide-react";
import { useState, type FormEvent } from "react";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { sayAfterLoad } from "@/platform/say";
import { changeMyPassword } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { useKeptFocus } from "@/ui/useKeptFocus";
import { AuthField } from "../layout/AuthField";
import { MIN_PASSWORD_LENGTH } from "../registration/registrationProblem";
import { AccountCard } from "./AccountCard";

export function PasswordCard({ email }: { email: string }) {
  const { t } = useI18n();
  const { logout } = useAuth();
  const [current, setCurrent] = useState("");
  const [next, setNext] = useState("");
  const [confirmation, setConfirmation] = useState("");
  // Holds the message key and not the text, so the alert is translated anew at each render.
  const [refusalKey, setRefusalKey] = useState<MessageKey | null>(null);
  const change = useAction(
    write(async () => {
      // The order matters: if the change fails it throws here, so no success message is left and
      // the user stays signed in.
      await changeMyPassword(current, next);
      sayAfterLoad(t("account.password.changed"));
      await logout();
    }),
    {
      failed: (error) =>
        readableMessage(error, refusedOrUnanswered(error, t("account.password.changeFailed"))),
      inline: true,
    },
  );
  const keepFocus = useKeptFocus(change.busy);
  // A local refusal hides the problem of an earlier request. A submit that passes the checks sets
  // the key to null, which lets the request's own problem through.
  const problem = refusalKey ? t(refusalKey) : change.problem;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // Length is checked before the match, so a password that is both too short and mistyped is
    // reported as too short. When both checks pass the expression is false, which is stored as
    // null below.
    const refusal =
      next.length < MIN_PASSWORD_LENGTH
        ? "auth.register.errorPasswordLength"
        : next !== confirmation && "account.password.mismatch";
    setRefusalKey(refusal || null);
    if (refusal) {
      // Otherwise the problem of an earlier request would reappear once the refusal is cleared.
      change.forgetProblem();
    } else {
      // Called before the run, because being busy disables the fieldset and a disabled field
      // cannot keep the focus.
      keepFocus();
      change.run();
    }
  };

  // The form is noValidate, so required and minLength do not hold back a submit in the browser;
  // the disabled button and the checks in submit do that.
  const field = { type: "password", required: true };
  const newField = { ...field, autoComplete: "new-password", minLength: MIN_PASSWORD_LENGTH };
  return (
    <AccountCard title={t("account.password.title")} icon={<KeyRound />}>
      <form noValidate onSubmit={submit} className="flex flex-col gap-4">
        {/* Tells password managers whose password this is. */}
        <input hidden readOnly autoComplete="username" value={email} />
        <fieldset disabled={change.busy} className="grid min-w-0 gap-4 sm:grid-cols-3">
          <AuthField
            {...field}
            label={t("account.password.current")}
            autoComplete="current-password"
            value={current}
            onChange={setCurrent}
          />
          <AuthField
            {...newField}
            label={t("account.password.new")}
            value={next}
            onChange={setNext}
          />
          <AuthField
            {...newField}
            label={t("account.password.confirmNew")}
            value={confirmation}
            onChange={setConfirmation}
          />
        </fieldset>
        {problem && <Alert variant="destructive">{problem}</Alert>}
        <p className="text-sm text-muted-foreground">{t("account.password.reloginNotice")}</p>
        <Button
          type="submit"
          variant="outline"
          className="sm:w-fit"
          busy={change.busy}
          disabled={!current || !next || !confirmation}
        >
          {t("account.password.submit")}
        </Button>
      </form>
    </AccountCard>
  );
}
