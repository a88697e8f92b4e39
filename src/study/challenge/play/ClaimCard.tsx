import { CircleCheck, MailCheck } from "lucide-react";
import { type FormEvent, useState } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { AnonChallengeProgress } from "@/study/api/anonymousProgress";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { registerPath, resultPath } from "../challengePaths";
import { BackHomeButton, ChallengePanel, PanelIcon, PanelTitle } from "../ChallengeStatusCard";
import { refusalText } from "../refusalText";

const EMAIL_PATTERN = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

/** Asks where the result should go. */
export function ClaimCard({ onClaim }: { onClaim: (email: string) => Promise<void> }) {
  const { t } = useI18n();
  const [email, setEmail] = useState("");
  const [error, setError] = useState("");
  const [claiming, setClaiming] = useState(false);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    const address = email.trim();
    if (!EMAIL_PATTERN.test(address)) return setError(t("challengePlay.anonClaimInvalidEmail"));
    setClaiming(true);
    setError("");
    try {
      await onClaim(address);
    } catch (refusal) {
      setError(refusalText(refusal, t("challengePlay.anonClaimFailed")));
    }
    setClaiming(false);
  };

  return (
    <ChallengePanel>
      <PanelIcon>
        <CircleCheck />
      </PanelIcon>
      <PanelTitle
        title={t("challengePlay.anonClaimPrompt")}
        text={t("challengePlay.anonClaimBody")}
      />
      {/* The browser's own checks would speak its language instead of the page's. */}
      <form noValidate onSubmit={submit} className="flex w-full flex-col gap-4 text-left">
        <Field label={t("auth.login.email")} error={error}>
          <Input
            type="email"
            autoComplete="email"
            required
            disabled={claiming}
            placeholder={t("challengePlay.anonClaimEmailPlaceholder")}
            value={email}
            onChange={(event) => {
              setEmail(event.target.value);
              setError("");
            }}
          />
        </Field>
        <Button type="submit" size="lg" busy={claiming}>
          {t("challengePlay.anonClaimButton")}
        </Button>
      </form>
    </ChallengePanel>
  );
}

interface ClaimedCardProps {
  attempt: AnonChallengeProgress;
  inviteCode: string;
}

export function ClaimedCard({ attempt, inviteCode }: ClaimedCardProps) {
  const { t } = useI18n();
  const { anonToken, claimedEmail } = attempt;
  return (
    <ChallengePanel>
      <PanelIcon>
        <MailCheck />
      </PanelIcon>
      <PanelTitle
        title={t("challengePlay.anonClaimSuccessTitle")}
        text={[t("challengePlay.anonClaimSuccessBody"), claimedEmail && `(${claimedEmail})`]
          .filter(Boolean)
          .join(" ")}
      />
      <div className="flex w-full flex-col gap-2">
        <Button asChild size="lg">
          <Link to={registerPath(resultPath(anonToken), inviteCode)}>
            {t("challengePlay.anonClaimRegisterNow")}
          </Link>
        </Button>
        <BackHomeButton />
      </div>
    </ChallengePanel>
  );
}
