import { useQuery } from "@tanstack/react-query";
import { CircleCheck } from "lucide-react";
import { useLayoutEffect, useSyncExternalStore } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { dueReviewQueueQuery } from "@/study/api/reviewSchedule";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageSpinner } from "@/ui/Spinner";
import { ReviewForecastChart } from "./ReviewForecastChart";
import type { ReviewSaves } from "./reviewSaves";
import type { ReviewSession } from "./reviewSession";

interface EmptyRoundProps {
  email: string;
  saves: ReviewSaves;
  session: ReviewSession;
}

/** A round without words: they are on their way, could not be loaded, or none are due. */
export function EmptyRound({ email, saves, session }: EmptyRoundProps) {
  const { t } = useI18n();
  const dueQueue = useQuery({ ...dueReviewQueueQuery(email), enabled: Boolean(email) });
  const { pending } = useSyncExternalStore(saves.subscribe, saves.getQueue);

  // Before the browser paints: words at hand must not show as none.
  useLayoutEffect(() => {
    if (!dueQueue.isFetching) session.offerWords(dueQueue.data);
  }, [session, dueQueue.data, dueQueue.isFetching]);

  const title = (
    <h1 className="font-title text-2xl leading-none font-semibold">{t("review.title")}</h1>
  );
  if (dueQueue.isError) {
    return (
      <>
        {title}
        <LoadErrorNotice onRetry={() => void dueQueue.refetch()} busy={dueQueue.isFetching}>
          {t("challengeResult.loadFailed")}
        </LoadErrorNotice>
      </>
    );
  }
  // Once known to be true, it stays in sight while it is checked again.
  const isKnownEmpty = dueQueue.isFetchedAfterMount && !dueQueue.data?.active_due_count;
  const isUnsure = dueQueue.data === undefined || (dueQueue.isFetching && !isKnownEmpty);
  // What is due is known only when the last ratings have arrived.
  if (isUnsure || pending.length > 0) return <PageSpinner />;
  return (
    <>
      {title}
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
