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
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { QuizNotice } from "./QuizNotice";
import { ReinforcementResultCard } from "./ReinforcementResultCard";
import { ReviewReinforcementPractice } from "./ReviewReinforcementPractice";
import { useStartQuiz } from "./useStartQuiz";

export default function ReviewReinforcementPage() {
  const { ref = "" } = useParams();
  const { locale } = useI18n();
  return (
    <Page width="task" fills="always">
      {/* Another round, or the same one in another language, starts afresh. */}
      <QuizRound key={`${locale} ${ref}`} sessionRef={ref} locale={locale} />
    </Page>
  );
}

function QuizRound({ sessionRef, locale }: { sessionRef: string; locale: string }) {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const queryClient = useQueryClient();
  const query = reinforcementSessionQuery(sessionRef, email, locale);
  const session = useQuery({ ...query, enabled: email !== "" });
  const next = useStartQuiz(session.data?.review_run_id ?? "");
  const readAgain = () => void session.refetch();
  const showResult = (result_summary: ReinforcementResultSummary) =>
    queryClient.setQueryData(query.queryKey, (round) =>
      round ? { ...round, status: "completed", result_summary } : round,
    );

  const missingText = t("review.reinforcement.sessionNotFound");
  const loadFailure = (error: Error) =>
    errorStatus(error) === 404 ? (
      <QuizNotice>{readableMessage(error, missingText)}</QuizNotice>
    ) : (
      <QuizNotice onRetry={readAgain}>
        {readableMessage(error, t("review.reinforcement.sessionLoadFailed"))}
      </QuizNotice>
    );

  if (next.isWithoutQuestions || next.problem) {
    return (
      <QuizNotice onRetry={next.start}>
        {next.problem ?? t("review.reinforcement.startFailed")}
      </QuizNotice>
    );
  }
  return (
    <Loaded query={session} failed={loadFailure} empty={<QuizNotice>{missingText}</QuizNotice>}>
      {({ status, result_summary, questions, session_id = "" }) =>
        status === "completed" ? (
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
            onAlreadySubmitted={readAgain}
          />
        )
      }
    </Loaded>
  );
}
