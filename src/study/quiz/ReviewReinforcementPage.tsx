import { useQuery, useQueryClient } from "@tanstack/react-query";
import { RotateCw } from "lucide-react";
import { Link, useParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import {
  reinforcementSessionQuery,
  type ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { Button } from "@/ui/Button";
import { Markdown } from "@/ui/Markdown";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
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
  const session = useQuery({
    ...query,
    enabled: email !== "",
    refetchOnReconnect: true,
  });
  const next = useStartQuiz(session.data?.review_run_id ?? "");
  const showResult = (result_summary: ReinforcementResultSummary) =>
    queryClient.setQueryData(query.queryKey, (round) =>
      round ? { ...round, status: "completed", result_summary } : round,
    );

  if (session.isPending) {
    return (
      <>
        <PageSpinner />
        {/* Fetches what the questions are rendered with, so that none shows its marks first. */}
        <Markdown className="hidden">{""}</Markdown>
      </>
    );
  }
  if (session.data === undefined) {
    return (
      <RoundError onRetry={() => void session.refetch()}>
        {readableMessage(session.error, t("review.reinforcement.sessionLoadFailed"))}
      </RoundError>
    );
  }
  if (session.data === null) {
    return <RoundError>{t("review.reinforcement.sessionNotFound")}</RoundError>;
  }
  if (next.failure) {
    return (
      <RoundError onRetry={next.start}>
        {readableMessage(next.failure, t("review.reinforcement.startFailed"))}
      </RoundError>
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

interface RoundErrorProps {
  /** None: trying again would change nothing. */
  onRetry?: () => void;
  children: string;
}

function RoundError({ onRetry, children }: RoundErrorProps) {
  const { t } = useI18n();
  return (
    <StatusCard
      tone="destructive"
      title={<span className="font-sans text-lg font-medium">{children}</span>}
      actions={
        <>
          {onRetry && (
            <Button onClick={onRetry}>
              <RotateCw aria-hidden />
              {t("common.retry")}
            </Button>
          )}
          <Button asChild variant={onRetry ? "outline" : "default"}>
            <Link to="/review">{t("common.back")}</Link>
          </Button>
        </>
      }
    />
  );
}
