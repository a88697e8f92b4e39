import { Ticket } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { errorCode } from "@/api/serviceError";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { useIsShown } from "@/ui/useIsShown";
import {
  cardCodeWrite,
  membershipCardWrite,
  previewCardCode,
  thenReadUser,
  type CardActivationResult,
  type CodePreview,
} from "../api/storeService";

export function ActivationCodeDialog() {
  const { t } = useI18n();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button variant="outline" onClick={() => setOpen(true)}>
        <Ticket aria-hidden />
        {t("account.membership.activateCode")}
      </Button>
      <Dialog
        open={isOpen}
        onOpenChange={setOpen}
        title={
          <span className="flex items-center gap-2">
            <Ticket aria-hidden className="size-5 text-primary" />
            {t("account.membership.activateCodeTitle")}
          </span>
        }
        description={t("account.membership.activateCodeHint")}
      >
        <ActivationForm onClose={() => setOpen(false)} />
      </Dialog>
    </>
  );
}

type Step =
  | { at: "code" }
  | { at: "preview"; code: string; preview: CodePreview }
  /** The backend asks whether a lower subscription may go on beside this card. */
  | { at: "confirmation"; assetId: string };

const codePreviewWrite = write(previewCardCode);

const PROBLEM_KEYS = new Map<string | undefined, MessageKey>([
  ["activation_code_email_mismatch", "account.membership.activationEmailMismatch"],
  ["too_many_attempts", "account.membership.activationRateLimited"],
]);

/** Lives as long as the dialog is open, so that a late reply finds nothing to change. */
function ActivationForm({ onClose }: { onClose: () => void }) {
  const { t } = useI18n();
  const { refreshUser } = useAuth();
  const [typed, setTyped] = useState("");
  const [step, setStep] = useState<Step>({ at: "code" });
  const isShown = useIsShown();

  const knownProblem = (error: Error) => {
    const key = PROBLEM_KEYS.get(errorCode(error));
    return key && t(key);
  };
  const invalid = t("account.membership.activationInvalid");
  const activating = {
    failed: (error: Error) => knownProblem(error) ?? refusedOrUnanswered(error, invalid),
    inline: true,
    done: ({ requires_confirmation, state }: CardActivationResult) =>
      requires_confirmation
        ? null
        : t(`account.membership.${state === "frozen" ? "activationQueued" : "activationSuccess"}`),
    onDone: ({ requires_confirmation, asset_id }: CardActivationResult) =>
      requires_confirmation ? setStep({ at: "confirmation", assetId: asset_id ?? "" }) : onClose(),
  };
  const preview = useAction(codePreviewWrite, {
    failed: (error) => knownProblem(error) ?? invalid,
    inline: true,
    onDone: (found, code) => setStep({ at: "preview", code, preview: found }),
    onFailed: () => !isShown.current,
  });
  const redemption = useAction(thenReadUser(cardCodeWrite, refreshUser), activating);
  const confirmation = useAction(thenReadUser(membershipCardWrite, refreshUser), activating);
  const actions = [preview, redemption, confirmation];
  const busy = actions.some((action) => action.busy);
  const problem = actions.map((action) => action.problem).find(Boolean);

  const input = useRef<HTMLInputElement>(null);
  const button = useRef<HTMLButtonElement>(null);
  const isTyping = step.at === "code" || (step.at === "preview" && Boolean(problem));
  // Both were switched off meanwhile, and what is switched off loses the focus.
  useEffect(() => {
    if (!busy) (isTyping ? input : button).current?.focus();
  }, [busy, isTyping]);

  const forgetProblems = () => actions.forEach((action) => action.forgetProblem());
  const code = typed.trim();
  const submit = () => {
    if (busy || !code) return;
    forgetProblems();
    if (step.at === "code") preview.run(code);
    else if (step.at === "preview") redemption.run({ code: step.code });
    else confirmation.run({ assetId: step.assetId, confirmed: true });
  };

  return (
    <form
      className="flex flex-col gap-4"
      onSubmit={(event) => {
        event.preventDefault();
        submit();
      }}
    >
      <Field label={t("account.membership.activationCodeLabel")}>
        <Input
          ref={input}
          autoComplete="off"
          autoCapitalize="characters"
          spellCheck={false}
          maxLength={48}
          placeholder="QM-XXXX-XXXX-XXXX-XXXX-XXXX-XXXX-XXXX"
          className="font-mono placeholder:text-xs"
          disabled={busy || step.at === "confirmation"}
          value={typed}
          onChange={({ target }) => {
            setTyped(target.value);
            setStep({ at: "code" });
            forgetProblems();
          }}
        />
      </Field>
      {step.at === "preview" && <Preview preview={step.preview} />}
      {step.at === "confirmation" && (
        <Alert variant="warning">
          {t("account.membership.activationLowerSubscriptionWarning")}
        </Alert>
      )}
      {problem && <Alert variant="destructive">{problem}</Alert>}
      <Button ref={button} type="submit" className="w-full" once busy={busy} disabled={!code}>
        {t(`account.membership.${step.at === "code" ? "activationPreview" : "activationConfirm"}`)}
      </Button>
    </form>
  );
}

function Preview({ preview }: { preview: CodePreview }) {
  const { t, tn } = useI18n();
  const { product_name, tier_name, duration_days: days } = preview;
  return (
    <div className="rounded-xl border border-primary/25 bg-secondary px-4 py-3 text-sm text-secondary-foreground">
      <p className="mb-1 flex flex-wrap items-center justify-between gap-2 text-base font-semibold">
        {product_name}
        <Badge variant="success">{t("account.membership.activationReady")}</Badge>
      </p>
      {tier_name && <p>{t("account.membership.activationTier", { tier: tier_name })}</p>}
      {(days ?? 0) > 0 && (
        <p>
          {t("account.membership.activationDuration", {
            duration: tn("upgrade.durationDays", days ?? 0),
          })}
        </p>
      )}
    </div>
  );
}
