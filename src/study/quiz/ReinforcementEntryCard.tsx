import { useQuery } from "@tanstack/react-query";
import { ArrowRight, Dumbbell, RotateCw } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { reinforcementPreviewQuery, reinforcementUsageQuery } from "@/study/api/reinforcement";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Spinner } from "@/ui/Spinner";
import { formatReinforcementQuota, getReinforcementErrorDetail } from "./reinforcementTexts";
import { scrollToNew } from "./scrollToNew";
import { useStartQuiz } from "./useStartQuiz";

export interface ReinforcementEntryCardProps {
  reviewRunId: string;
  /** False while saves of the round are still on their way: its last words would be missing. */
  ready: boolean;
}

/** Offers a quiz about the words of a review round. */
export function ReinforcementEntryCard({ reviewRunId, ready }: ReinforcementEntryCardProps) {
  const { t, tn } = useI18n();
  const email = useAuth().user?.email ?? "";
  const options = { enabled: ready && reviewRunId !== "" && email !== "" };
  const preview = useQuery({ ...reinforcementPreviewQuery(reviewRunId, email), ...options });
  const usage = useQuery({ ...reinforcementUsageQuery(email), ...options });
  const load = () => {
    void preview.refetch();
    void usage.refetch();
  };
  const quiz = useStartQuiz(reviewRunId, load);
  const start = () => {
    // The page's code comes along with the reply that leads to it.
    import("./ReviewReinforcementPage").catch(() => undefined);
    quiz.start();
  };

  const { canStart, stats } = preview.data ?? {};
  const available = Number(stats?.availableQuestionCount) || 0;
  const needingSupply = Number(stats?.wordsNeedingSupply) || 0;

  const isLoading =
    !ready || [preview, usage].some(({ isPending, isFetching }) => isPending || isFetching);

  let content: ReactNode;
  if (isLoading) {
    content = (
      // As high as the offer, so that the buttons below stay where a thumb is heading.
      <div className="flex min-h-56 items-center justify-center gap-2.5 rounded-2xl border border-border bg-card p-5 text-sm text-muted-foreground shadow-sm">
        <Spinner />
        {t("review.reinforcement.checkingPhase")}
      </div>
    );
  } else if (preview.isError || usage.isError) {
    const detail =
      getReinforcementErrorDetail(preview.error) || getReinforcementErrorDetail(usage.error);
    content = (
      <LoadErrorNotice onRetry={load}>
        {t("review.reinforcement.loadFailed")}
        {detail && <span className="block text-muted-foreground">{detail}</span>}
      </LoadErrorNotice>
    );
  } else if (canStart !== true || available <= 0) {
    content = (
      <Alert variant="warning" title={t("review.reinforcement.insufficientTitle")}>
        <p>{t("review.reinforcement.insufficientBody")}</p>
        {needingSupply > 0 && <p>{tn("review.reinforcement.needSupplyCount", needingSupply)}</p>}
        <Button variant="outline" size="sm" className="mt-3 text-foreground" onClick={load}>
          <RotateCw aria-hidden />
          {t("review.reinforcement.recheckButton")}
        </Button>
      </Alert>
    );
  } else {
    content = (
      <section className="flex flex-col gap-4 rounded-2xl border border-primary/25 bg-[color-mix(in_oklab,var(--primary)_6%,var(--card))] p-5 shadow-sm">
        <div className="flex flex-col gap-2">
          <h2 className="flex items-center gap-2.5 text-lg leading-snug font-semibold">
            <Dumbbell aria-hidden className="size-5 shrink-0 text-primary" />
            {t("review.reinforcement.readyTitle")}
          </h2>
          <p className="text-muted-foreground md:text-sm">
            {tn("review.reinforcement.readyBody", available)}
          </p>
          {needingSupply > 0 && (
            <p className="text-sm text-muted-foreground">
              {tn("review.reinforcement.extraNeedSupply", needingSupply)}
            </p>
          )}
        </div>
        {/* Also when the quota is used up: the backend decides, and a refusal explains the upgrade. */}
        <Button
          size="lg"
          busy={quiz.isStarting}
          // An option of the first question comes to the same place.
          onClick={singly(start, IMPATIENT_PRESS_MS)}
        >
          {t("review.reinforcement.startButton")}
          <ArrowRight aria-hidden />
        </Button>
        <p className="text-center text-sm text-muted-foreground">
          {formatReinforcementQuota(usage.data, { t, tn })}
        </p>
      </section>
    );
  }

  return (
    <div className="flex flex-col gap-3">
      {content}
      {(quiz.isWithoutQuestions || quiz.problem) && (
        <p
          ref={scrollToNew}
          role="alert"
          className="scroll-mb-24 text-center text-sm text-destructive"
        >
          {quiz.isWithoutQuestions
            ? t("review.reinforcement.noQuestionsAvailable")
            : t("review.reinforcement.startFailed")}
        </p>
      )}
    </div>
  );
}
