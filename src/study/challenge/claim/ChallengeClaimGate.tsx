import { useQuery } from "@tanstack/react-query";
import { CloudOff, Gift } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { type ChallengeClaimIntro, challengeClaimIntroQuery } from "@/study/api/challengeResults";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Loaded } from "@/ui/Loaded";
import { personName } from "../challengePerson";
import {
  ChallengePanel,
  ChallengeStatusCard,
  LONG_LABEL,
  PanelIcon,
  PanelTitle,
} from "../ChallengeStatusCard";
import { keepDashes } from "../keepDashes";
import { ChallengeClaimDialog } from "./ChallengeClaimDialog";
import { challengeResultErrorText } from "./claimTexts";

/** What a guest finds behind the link of a result e-mail. */
export function ChallengeClaimGate({ token }: { token: string }) {
  const { t } = useI18n();
  const query = useQuery(challengeClaimIntroQuery(token));
  return (
    <Loaded
      query={query}
      failed={(error) => (
        <ChallengeStatusCard
          icon={<CloudOff />}
          text={challengeResultErrorText(error, t)}
          onRetry={() => void query.refetch()}
        />
      )}
    >
      {(intro) => <Gate intro={intro} token={token} />}
    </Loaded>
  );
}

function Gate({ intro, token }: { intro: Partial<ChallengeClaimIntro>; token: string }) {
  const { t, tn } = useI18n();
  const [isDialogOpen, setIsDialogOpen] = useState(false);
  const { creator, total_count, has_account = false } = intro;
  const email = intro.email ?? "";
  const name = personName(creator) || t("challengePlay.creatorFallbackName");
  return (
    <ChallengePanel>
      <PanelIcon>
        <Gift />
      </PanelIcon>
      <PanelTitle title={t("challengeResult.gateTitle")} text={t("challengeResult.gateBody")} />
      {Boolean(total_count) && (
        <p className="text-sm">
          {t("challengeResult.gateOpponent", { name })}
          {" · "}
          {tn("challengeResult.gateQuestionCount", total_count ?? 0)}
        </p>
      )}
      <Button size="lg" className={cn("w-full", LONG_LABEL)} onClick={() => setIsDialogOpen(true)}>
        {t(
          has_account ? "challengeResult.claimLoginButton" : "challengeResult.claimRegisterButton",
        )}
      </Button>
      <p className="text-sm text-balance text-muted-foreground">
        {keepDashes(t("challengeResult.gateEmailNote", { email }))}
      </p>
      <ChallengeClaimDialog
        open={isDialogOpen}
        onOpenChange={setIsDialogOpen}
        token={token}
        email={email}
        hasAccount={has_account}
      />
    </ChallengePanel>
  );
}
