import { useQuery, type UseQueryResult } from "@tanstack/react-query";
import { CircleCheck } from "lucide-react";
import { useLayoutEffect, useState, useSyncExternalStore } from "react";
import { Link } from "react-router";
import { holdSnapshots } from "@/api/queryPersist";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { useAuth } from "@/session/AuthProvider";
import { dueReviewQueueQuery, type ReviewRating } from "@/study/api/reviewSchedule";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageSpinner } from "@/ui/Spinner";
import { ReviewCompletion } from "./ReviewCompletion";
import { ReviewForecastChart } from "./ReviewForecastChart";
import { ReviewProgress } from "./ReviewProgress";
import { currentItem } from "./reviewRound";
import { getReviewSaves } from "./reviewSaves";
import { createReviewSession } from "./reviewSession";
import { ReviewSheet } from "./ReviewSheet";
import { ReviewWordCard } from "./ReviewWordCard";
import { FailedSaves, SavingLine } from "./SaveStatus";
import { useRatingKeys } from "./useRatingKeys";

/** Longer than the change from one card to the next. */
const CARD_CHANGE_MS = 400;

export default function ReviewSessionPage() {
  const email = useAuth().user?.email ?? "";
  return <Review key={email} email={email} />;
}

function Review({ email }: { email: string }) {
  const { locale } = useI18n();
  const saves = getReviewSaves(email);
  const [session] = useState(() => createReviewSession(email, saves));
  const round = useSyncExternalStore(session.subscribe, session.getRound);
  const dueQueue = useQuery({ ...dueReviewQueueQuery(email), enabled: Boolean(email) });
  const item = currentItem(round);
  const isEmpty = !round.complete && round.items.length === 0;

  // Before the browser paints: words at hand must not show as none.
  useLayoutEffect(() => {
    session.offerWords(dueQueue.data);
  }, [session, dueQueue.data, isEmpty, locale]);

  useLearningActivity({
    activityType: "review",
    enabled: item !== undefined,
    sourceRef: item?.word_ref,
  });

  const rate = (rating: ReviewRating) => {
    if (!item) return;
    holdSnapshots(CARD_CHANGE_MS);
    session.rate(item.word_ref, rating);
  };
  useRatingKeys(rate);

  return (
    <div className="mx-auto flex min-h-[calc(100dvh-5rem)] w-full max-w-2xl flex-col gap-4 pt-safe-4 md:min-h-[calc(100dvh-6.5rem)] md:pt-6">
      {!isEmpty && !round.complete && (
        <>
          <ReviewForecastChart days={7} />
          <ReviewProgress email={email} />
        </>
      )}
      <FailedSaves saves={saves} />
      <SavingLine saves={saves} />
      {item && <ReviewWordCard item={item} onRate={rate} />}
      {round.complete && (
        <ReviewCompletion runId={round.runId} saves={saves} onReviewAgain={session.reviewAgain} />
      )}
      {isEmpty && <NoWords query={dueQueue} />}
      {!item && !round.complete && !isEmpty && <PageSpinner />}
      <ReviewSheet session={session} subject={round.sheet} />
    </div>
  );
}

/** The page has no words: they are still on their way, could not be loaded, or none are due. */
function NoWords({ query }: { query: UseQueryResult }) {
  const { t } = useI18n();
  if (query.isError || query.isPaused) {
    return (
      <LoadErrorNotice onRetry={() => void query.refetch()} busy={query.isFetching}>
        {t("challengeResult.loadFailed")}
      </LoadErrorNotice>
    );
  }
  if (query.isFetching || query.data === undefined) return <PageSpinner />;
  return (
    <>
      <section className="rounded-3xl border border-border bg-card shadow-md">
        <EmptyState
          icon={<CircleCheck />}
          title={t("review.empty.title")}
          description={t("review.empty.subtitle")}
          action={
            <Button asChild>
              <Link to="/learn">{t("dashboard.actions.learnNewWords")}</Link>
            </Button>
          }
        />
      </section>
      <ReviewForecastChart days={30} />
    </>
  );
}
