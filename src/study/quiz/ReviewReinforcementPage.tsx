import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useParams } from "react-router";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import {
  reinforcementSessionQuery,
  type ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { PageSpinner } from "@/ui/Spinner";
import { QuizNotice } from "./QuizNotice";
import { ReinforcementResultCard } from "./ReinforcementResultCard";
import { ReviewReinforcementPractice } from "./ReviewReinforcementPractice";
import { useStartQuiz } from "./useStartQuiz";

export default function ReviewReinforcementPage() {
  const { ref = "" } = useParams();
  const { locale } = useI18n();
  return (
    <div className="mx-auto flex min-h-[calc(100dvh-5rem)] w-full max-w-2xl flex-col gap-4 pt-safe-4 md:min-h-0 md:pt-6">
      {/* Another round, or the same one in another language, starts afresh. */}
      <QuizRound key={`${locale} ${ref}`} sessionRef={ref} locale={locale} />
    </div>
  );
}

function QuizRound({ sessionRef, locale }: { sessionRef: string; locale: string }) {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const queryClient = useQueryClient();
  const query = reinforcementSessionQuery(sessionRef, email, locale);
  const session = useQuery({ ...query, enabled: email !== "" });
  const next = useStartQuiz(session.data?.review_run_id ?? "");
  const showResult = (result_summary: ReinforcementResultSummary) =>
    queryClient.setQueryData(query.queryKey, (round) =>
      round ? { ...round, status: "completed", result_summary } : round,
    );

  if (session.isPending) return <PageSpinner />;
  if (!session.data) {
    const isMissing = session.data === null || errorStatus(session.error) === 404;
    const text = isMissing
      ? t("review.reinforcement.sessionNotFound")
      : t("review.reinforcement.sessionLoadFailed");
    return (
      <QuizNotice onRetry={isMissing ? undefined : () => void session.refetch()}>
        {readableMessage(session.error, text)}
      </QuizNotice>
    );
  }
  if (next.failure) {
    return (
      <QuizNotice onRetry={next.start}>
        {readableMessage(next.failure, t("review.reinforcement.startFailed"))}
      </QuizNotice>
    );
  }

  const { status, result_summary, questions, session_id = "" } = session.data;
  return (
    <>
      {status === "completed" ? (
        <ReinforcementResultCard
          summary={result_summary}
          sessionRef={sessionRef}
          onContinue={next.start}
          continuing={next.isStarting}
        />
      ) : (
        <ReviewReinforcementPractice
          practice={{ questions, session_id }}
          onFinished={showResult}
          onAlreadySubmitted={() => void session.refetch()}
        />
      )}
      {next.upsellDialog}
    </>
  );
}
