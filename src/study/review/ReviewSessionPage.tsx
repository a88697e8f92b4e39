import { usePrefetchQuery } from "@tanstack/react-query";
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from "react";
import { askAhead } from "@/api/queryClient";
import { holdSnapshots } from "@/api/queryPersist";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import type { AuthUser } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { membershipCapabilitiesQuery } from "@/session/capabilities";
import {
  dueReviewQueueQuery,
  scheduleProbeQuery,
  type ReviewRating,
} from "@/study/api/reviewSchedule";
import { Parts } from "@/ui/ErrorBoundary";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { useDebouncedText } from "@/ui/useDebouncedText";
import { EmptyRound } from "./EmptyRound";
import { ReviewCompletion } from "./ReviewCompletion";
import { ReviewForecastChart } from "./ReviewForecastChart";
import { ReviewProgress } from "./ReviewProgress";
import { currentItem } from "./reviewRound";
import { getReviewSaves } from "./reviewSaves";
import { createReviewSession } from "./reviewSession";
import { ReviewSheet } from "./ReviewSheet";
import { ReviewWordCard } from "./ReviewWordCard";
import { FailedSaves, SavingLine } from "./SaveStatus";

/** Longer than the change from one card to the next. */
const CARD_CHANGE_MS = 400;

export default function ReviewSessionPage() {
  const email = useAuth().user?.email ?? "";
  return <Review key={email} email={email} />;
}

ReviewSessionPage.askFirst = async (session: Promise<AuthUser | null>) => {
  const email = (await session)?.email;
  if (!email) return;
  await Promise.all([askAhead(dueReviewQueueQuery(email)), askAhead(scheduleProbeQuery(email))]);
};

function Review({ email }: { email: string }) {
  const { locale } = useI18n();
  const saves = getReviewSaves(email);
  const [session] = useState(() => createReviewSession(email, saves));
  const round = useSyncExternalStore(session.subscribe, session.getRound);
  const item = currentItem(round);
  const isEmpty = !round.complete && round.items.length === 0;

  // The sheet opens on the tab that the membership allows, without a change under the eyes.
  usePrefetchQuery(membershipCapabilitiesQuery(email));
  useLayoutEffect(() => session.changeLocale(locale), [session, locale]);
  useEffect(() => {
    // The saves have heard of it before, and are on their way again.
    window.addEventListener("online", session.dropResent);
    return () => window.removeEventListener("online", session.dropResent);
  }, [session]);

  const rate = (rating: ReviewRating) => {
    if (!item) return;
    holdSnapshots(CARD_CHANGE_MS);
    session.handleRating(item.word_ref, rating);
  };

  return (
    <Page width="task" fills="always">
      {!isEmpty && !round.complete && (
        <Parts>
          <ReviewForecastChart days={7} />
          <ReviewProgress email={email} />
        </Parts>
      )}
      <FailedSaves saves={saves} onRetry={session.retrySaves} />
      <SavingLine saves={saves} />
      {item && <ReviewWordCard item={item} onRate={rate} />}
      {round.complete && (
        <ReviewCompletion runId={round.runId} saves={saves} onReviewAgain={session.reviewAgain} />
      )}
      {isEmpty && <EmptyRound email={email} saves={saves} session={session} />}
      {!item && !round.complete && !isEmpty && <PageSpinner />}
      <ReviewSheet session={session} subject={round.sheet} />
      <ReviewActivity wordRef={item?.word_ref} />
    </Page>
  );
}

/** Apart from the page: reporting the new word must neither hold up its card nor render it again. */
function ReviewActivity({ wordRef }: { wordRef: string | undefined }) {
  const sourceRef = useDebouncedText(wordRef ?? "", CARD_CHANGE_MS);
  useLearningActivity({
    activityType: "review",
    enabled: Boolean(wordRef && sourceRef),
    sourceRef,
  });
  return null;
}
