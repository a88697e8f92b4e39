import { useQuery } from "@tanstack/react-query";
import {
  ArrowRight,
  CircleCheck,
  Hourglass,
  Link2Off,
  RotateCw,
  SearchX,
  Trophy,
} from "lucide-react";
import { type ReactNode, Suspense, useEffect, useState } from "react";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { readableMessage } from "@/session/readableMessage";
import { type ChallengeCompletion, challengeSetQuery } from "@/study/api/challenges";
import { Button } from "@/ui/Button";
import { lazyPart } from "@/ui/lazyPart";
import { PageSpinner } from "@/ui/Spinner";
import { ChallengeDare } from "../ChallengeDare";
import { personName } from "../challengePerson";
import { ChallengePanel, ChallengeStatusCard, PanelIcon } from "../ChallengeStatusCard";
import { keepDashes } from "../keepDashes";
import { ChallengeOutcome } from "./ChallengeOutcome";
import { ChallengeQuestionCard } from "./ChallengeQuestionCard";
import { useChallengeAttempt } from "./useChallengeAttempt";

// Guests play without dialogs, and nobody meets one before the first question.
const ConfirmDialog = lazyPart(async () => (await import("@/ui/ConfirmDialog")).ConfirmDialog);

interface SignedInChallengePlayProps {
  setToken: string;
  inviteCode: string;
}

export function SignedInChallengePlay({ setToken, inviteCode }: SignedInChallengePlayProps) {
  const { t } = useI18n();
  const summary = useQuery(challengeSetQuery(setToken, inviteCode));
  const attempt = useChallengeAttempt(setToken, inviteCode);
  const { play, sending, problem } = attempt;
  const start = () => void attempt.start();

  if (summary.isPending) return <PageSpinner />;
  if (!summary.data) {
    return errorStatus(summary.error) === 404 ? (
      <ChallengeStatusCard icon={<SearchX />} text={t("challengePlay.notFound")} />
    ) : (
      <ChallengeStatusCard
        icon={<RotateCw />}
        text={t("challengePlay.errorGeneric")}
        onRetry={() => void summary.refetch()}
      />
    );
  }

  switch (play.phase) {
    case "revoked":
      return <ChallengeStatusCard icon={<Link2Off />} text={t("challengePlay.revoked")} />;
    case "notfound":
      return <ChallengeStatusCard icon={<SearchX />} text={t("challengePlay.notFound")} />;
    case "quota":
      return <QuotaUsedUp refusal={play.refusal} />;
    case "start_error":
      return (
        <ChallengeStatusCard
          icon={<RotateCw />}
          text={t("challengePlay.startFailed")}
          onRetry={start}
        />
      );
    case "already_completed":
      return (
        <ChallengeOutcome
          setToken={setToken}
          icon={<CircleCheck />}
          score={play.attempt}
          {...(play.attempt.is_creator_baseline
            ? { title: t("challengePlay.creatorTitle"), text: t("challengePlay.creatorBody") }
            : {
                title: t("challengePlay.alreadyCompletedTitle"),
                text: t("challengePlay.alreadyCompletedBody"),
              })}
        />
      );
    case "completed":
      return (
        <ChallengeOutcome
          setToken={setToken}
          icon={<Trophy />}
          title={t("challengePlay.completedTitle")}
          score={play.completion}
        >
          <VersusLine completion={play.completion} />
        </ChallengeOutcome>
      );
    case "ready_to_finish":
      return sending ? (
        <PageSpinner label={t("challengePlay.submittingResult")} />
      ) : (
        <ReadyToFinish error={problem && t(problem)} onFinish={() => void attempt.finish()} />
      );
    case "active": {
      const { questions, index } = play;
      const question = questions[index];
      return (
        question && (
          <ChallengeQuestionCard
            key={index}
            question={question}
            index={index}
            total={questions.length}
            grading={sending}
            problem={problem}
            onSelect={(option) => void attempt.answer(option)}
          />
        )
      );
    }
    case "idle":
    case "starting":
      return (
        <ChallengeDare summary={summary.data}>
          <Button size="lg" className="text-lg" busy={play.phase === "starting"} onClick={start}>
            {t("challengePlay.startButton")}
            <ArrowRight aria-hidden />
          </Button>
        </ChallengeDare>
      );
  }
}

function QuotaUsedUp({ refusal }: { refusal: unknown }) {
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const text = t("challengePlay.quotaBlocked");
  const offer = readableMessage(refusal, text);
  useEffect(() => offerMembership(offer), [offerMembership, offer]);
  return <ChallengeStatusCard icon={<Hourglass />} text={text} />;
}

function VersusLine({ completion }: { completion: Partial<ChallengeCompletion> }) {
  const { t } = useI18n();
  const { opponent, correct_count, creator_score } = completion;
  const creator =
    personName(opponent) ||
    t(
      opponent?.is_inviter
        ? "challengePlay.inviterFallbackName"
        : "challengePlay.creatorFallbackName",
    );
  return (
    <p className="text-balance">
      {t("challengePlay.vsCreatorLine", {
        userCorrect: correct_count ?? 0,
        creator,
        creatorCorrect: creator_score?.correct_count ?? 0,
      })}
    </p>
  );
}

interface ReadyToFinishProps {
  error: ReactNode;
  onFinish: () => void;
}

function ReadyToFinish({ error, onFinish }: ReadyToFinishProps) {
  const { t } = useI18n();
  // Null until the first press, for which the dialog's code then is there.
  const [isAsking, setIsAsking] = useState<boolean | null>(null);
  useEffect(() => void ConfirmDialog.preload(), []);
  return (
    <ChallengePanel>
      <PanelIcon>
        <CircleCheck />
      </PanelIcon>
      <p className="text-lg text-balance">{t("challengePlay.readyToFinishBody")}</p>
      {error && (
        <p role="alert" className="text-sm text-destructive">
          {error}
        </p>
      )}
      <Button size="lg" className="w-full" onClick={() => setIsAsking(true)}>
        {t("challengePlay.finishButton")}
      </Button>
      {isAsking !== null && (
        <Suspense>
          <ConfirmDialog
            open={isAsking}
            onOpenChange={setIsAsking}
            title={t("challengePlay.finishConfirmTitle")}
            description={keepDashes(t("challengePlay.finishConfirmDescription"))}
            confirmLabel={t("challengePlay.finishConfirmAction")}
            onConfirm={onFinish}
          />
        </Suspense>
      )}
    </ChallengePanel>
  );
}
