import { CircleCheck, MailCheck } from "lucide-react";
import { type FormEvent, useState } from "react";
import { Link } from "react-router";
import { isGoogleTagLoaded } from "@/api/googleTag";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import type { AnonChallengeProgress } from "@/study/api/anonymousProgress";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "@/ui/doublePress";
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
  const [isNoAddress, setIsNoAddress] = useState(false);
  const claim = useAction(write(onClaim), {
    failed: (error) => refusalText(error, t("challengePlay.anonClaimFailed")),
    inline: true,
  });

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const address = email.trim();
    if (EMAIL_PATTERN.test(address)) claim.run(address);
    else setIsNoAddress(true);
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
        <Field
          label={t("auth.login.email")}
          error={isNoAddress ? t("challengePlay.anonClaimInvalidEmail") : claim.problem}
        >
          <Input
            type="email"
            autoComplete="email"
            required
            disabled={claim.busy}
            placeholder={t("challengePlay.anonClaimEmailPlaceholder")}
            value={email}
            onChange={(event) => {
              setEmail(event.target.value);
              setIsNoAddress(false);
              claim.forgetProblem();
            }}
          />
        </Field>
        <Button
          type="submit"
          size="lg"
          busy={claim.busy}
          // The way home comes to the same place, and nobody would have read where the result went.
          onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
        >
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
          <Link
            to={registerPath(resultPath(anonToken), inviteCode)}
            reloadDocument={isGoogleTagLoaded()}
          >
            {t("challengePlay.anonClaimRegisterNow")}
          </Link>
        </Button>
        <BackHomeButton />
      </div>
    </ChallengePanel>
  );
}
