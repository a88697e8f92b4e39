import { Link2Off, RotateCw, SearchX } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { PageSpinner } from "@/ui/Spinner";
import { ChallengeStatusCard } from "../ChallengeStatusCard";
import { ChallengeQuestionCard } from "./ChallengeQuestionCard";
import { ClaimCard, ClaimedCard } from "./ClaimCard";
import { useAnonymousChallenge } from "./useAnonymousChallenge";

interface AnonymousChallengePlayProps {
  setToken: string;
  inviteCode: string;
}

export function AnonymousChallengePlay({ setToken, inviteCode }: AnonymousChallengePlayProps) {
  const { t } = useI18n();
  const challenge = useAnonymousChallenge(setToken, inviteCode);
  const { play } = challenge;

  switch (play.phase) {
    case "loading":
      return <PageSpinner />;
    case "notfound":
      return <ChallengeStatusCard icon={<SearchX />} text={t("challengePlay.notFound")} />;
    case "revoked":
      return <ChallengeStatusCard icon={<Link2Off />} text={t("challengePlay.revoked")} />;
    case "start_error":
      return (
        <ChallengeStatusCard
          icon={<RotateCw />}
          text={t("challengePlay.startFailed")}
          onRetry={() => void challenge.start()}
        />
      );
    case "active": {
      const { questions, currentIndex, totalCount, anonToken } = play.attempt;
      const question = questions[currentIndex ?? 0];
      return (
        question && (
          <ChallengeQuestionCard
            key={`${anonToken} ${currentIndex}`}
            question={question}
            index={currentIndex ?? 0}
            total={totalCount}
            grading={challenge.grading}
            problem={challenge.problem}
            onSelect={(option) => void challenge.answer(play.attempt, option)}
          />
        )
      );
    }
    case "completing":
      return <PageSpinner label={t("challengePlay.submittingResult")} />;
    case "complete_error":
      return (
        <ChallengeStatusCard
          icon={<RotateCw />}
          text={t("challengePlay.anonCompleteFailed")}
          onRetry={() => void challenge.complete(play.attempt)}
        />
      );
    case "ready_to_claim":
      return <ClaimCard onClaim={(email) => challenge.claim(play.attempt, email)} />;
    case "claimed":
      return <ClaimedCard attempt={play.attempt} inviteCode={inviteCode} />;
  }
}
