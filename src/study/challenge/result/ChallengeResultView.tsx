import { useQuery } from "@tanstack/react-query";
import { LogOut, SearchX, Smartphone, Trophy } from "lucide-react";
import { Link } from "react-router";
import { clearAccountData } from "@/api/queryClient";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { getMembershipUpsellMessage } from "@/session/membershipUpsell";
import { useAction } from "@/session/useAction";
import { type ChallengeResult, challengeResultQuery } from "@/study/api/challengeResults";
import { Button } from "@/ui/Button";
import { Disclosure } from "@/ui/Disclosure";
import { Parts } from "@/ui/ErrorBoundary";
import { Loaded } from "@/ui/Loaded";
import { personName } from "../challengePerson";
import { ChallengeStatusCard, LONG_LABEL } from "../ChallengeStatusCard";
import { challengeResultErrorText, isOthersResult } from "../claim/claimTexts";
import { ManualLink } from "../ManualLink";
import { Leaderboard } from "./Leaderboard";
import { MissedWords } from "./MissedWords";
import { dedupeQuestionsByWord } from "./resultQuestions";
import { ScoreHeader } from "./ScoreHeader";
import { useScoreShare } from "./useScoreShare";

const HALF_WIDTH = "h-auto min-h-11 px-2 py-2 text-sm leading-snug text-balance";

export function ChallengeResultView({ token }: { token: string }) {
  const { t } = useI18n();
  const { logout } = useAuth();
  const query = useQuery(challengeResultQuery(token));
  // The page stays: signed out, it leads to the account that the result belongs to.
  const accountSwitch = useAction(
    write(async () => {
      await clearAccountData();
      await logout(false);
    }),
  );
  const refusal = (error: Error) => {
    const text = challengeResultErrorText(error, t);
    return isOthersResult(error) ? (
      <ChallengeStatusCard
        icon={<SearchX />}
        text={text}
        action={
          <Button
            className={LONG_LABEL}
            busy={accountSwitch.busy}
            onClick={() => accountSwitch.run()}
          >
            <LogOut aria-hidden />
            {t("challengeResult.switchAccount")}
          </Button>
        }
      />
    ) : (
      <ChallengeStatusCard icon={<SearchX />} text={text} onRetry={() => void query.refetch()} />
    );
  };
  return (
    <Loaded query={query} failed={refusal}>
      {(result) => <ResultCard result={result} />}
    </Loaded>
  );
}

function ResultCard({ result }: { result: Partial<ChallengeResult> }) {
  const { t, tn } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const email = useAuth().user?.email ?? "";
  const { shareScore, isSharing, manualLink } = useScoreShare(result, email);
  const creatorName = personName(result.creator) || t("challengePlay.creatorFallbackName");
  const questions = result.questions ?? [];
  const missed = questions.filter(({ correct }) => !correct);
  const right = dedupeQuestionsByWord(questions.filter(({ correct }) => correct));
  const leaderboard = result.leaderboard ?? [];

  const offerExplanation = (refusal: unknown) => {
    const offer = getMembershipUpsellMessage(refusal);
    if (offer === null) return false;
    const hasGift = result.has_unactivated_registration_gift === true;
    offerMembership(hasGift ? t("challengeResult.explainGiftPending") : offer);
    return true;
  };

  return (
    <article className="animate-fade-in overflow-hidden rounded-3xl border border-border bg-card shadow-md">
      <ScoreHeader result={result} creatorName={creatorName} />
      <div className="flex flex-col gap-7 px-5 py-6 md:px-8 md:py-8">
        <Parts>
          {missed.length > 0 && (
            <MissedWords questions={missed} onExplanationRefused={offerExplanation} />
          )}
          {missed.length === 0 && right.length > 0 && (
            <section className="flex flex-col items-center gap-2 py-4 text-center">
              <Trophy aria-hidden className="size-12 text-warning" strokeWidth={1.5} />
              <h2 className="font-title text-2xl font-semibold">
                {t("challengeResult.perfectTitle")}
              </h2>
              <p className="text-muted-foreground">{t("challengeResult.perfectBody")}</p>
            </section>
          )}
          {right.length > 0 && (
            <Disclosure title={tn("challengeResult.correctWordsHeading", right.length)}>
              <ul className="flex flex-wrap gap-2">
                {right.map(({ question_id, word, correct_answer }, index) => (
                  <li
                    key={question_id ?? index}
                    className="rounded-full bg-success/12 px-3 py-1 font-word text-success"
                  >
                    {word?.word || correct_answer}
                  </li>
                ))}
              </ul>
            </Disclosure>
          )}
          {leaderboard.length > 0 && <Leaderboard entries={leaderboard} ownRank={result.rank} />}
          <div className="grid grid-cols-2 gap-3">
            <Button variant="outline" className={HALF_WIDTH} busy={isSharing} onClick={shareScore}>
              {t("challengeResult.shareButton")}
            </Button>
            <Button asChild variant="outline" className={HALF_WIDTH}>
              <Link to="/review">{t("challengeResult.reviewButton")}</Link>
            </Button>
            <Button asChild variant="outline" className="col-span-2">
              <Link to="/download/android">
                <Smartphone aria-hidden />
                {t("challengeResult.downloadAppButton")}
              </Link>
            </Button>
            <ManualLink url={manualLink} className="col-span-2" />
          </div>
        </Parts>
      </div>
    </article>
  );
}
