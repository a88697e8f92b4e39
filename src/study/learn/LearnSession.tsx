import { useQuery, useQueryClient } from "@tanstack/react-query";
import { ArrowLeft, BookOpen, PartyPopper } from "lucide-react";
import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { toast } from "sonner";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { useAuth } from "@/session/AuthProvider";
import { dailyTasksQuery } from "@/study/api/growth";
import { dashboardStatsQuery, scheduleProbeQuery } from "@/study/api/reviewSchedule";
import { learningStateQuery, vocabularyQuery } from "@/study/api/vocabularies";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import { useAutoPlayPronunciation } from "@/words/audio/useAutoPlayPronunciation";
import { LearnProgressPanel } from "./LearnProgressPanel";
import { currentCard, finishedText, learnProgress, upcomingCards } from "./learnQueue";
import { createLearnRunner, type LearnAction } from "./learnRunner";
import { saveLearnSelection, type LearnSelection } from "./learnSelection";
import { LearnStudyView } from "./LearnStudyView";
import { usePreparedCards } from "./usePreparedCards";

interface LearnSessionProps {
  selection: LearnSelection;
  /** The words whose meanings were asked for already, in whatever vocabulary. */
  prepared: Set<string>;
  onLeave: () => void;
}

/** Takes the learner through the new words of one vocabulary. */
export function LearnSession({ selection, prepared, onLeave }: LearnSessionProps) {
  const { t, locale } = useI18n();
  const queryClient = useQueryClient();
  const { user } = useAuth();
  const userEmail = user?.email ?? "";
  const { vocabularyId } = selection;

  const [runner] = useState(() =>
    createLearnRunner((error) => {
      toast.error(error.detail);
      onLeave();
    }),
  );
  const { queue, isStarting, acting, error } = useSyncExternalStore(
    runner.subscribe,
    runner.getState,
  );
  // A change of the language asks for the words anew, since they come translated.
  useEffect(() => {
    runner.open({ userEmail, vocabularyId });
    return () => runner.open(null);
  }, [runner, userEmail, vocabularyId, locale]);

  const vocabulary = useQuery({
    ...vocabularyQuery(vocabularyId),
    enabled: selection.wordCount === 0,
  });
  const wordCount = selection.wordCount || vocabulary.data?.cached_word_count || 0;
  useEffect(() => saveLearnSelection({ ...selection, wordCount }), [selection, wordCount]);

  const learningState = useQuery({
    ...learningStateQuery(userEmail, vocabularyId),
    enabled: Boolean(userEmail),
  });

  const next = currentCard(queue);
  const isWaiting = isStarting || (!next && !queue.allLoaded);
  const card = error || isWaiting ? undefined : next;
  usePreparedCards(
    useMemo(() => upcomingCards(queue), [queue]),
    prepared,
  );
  useAutoPlayPronunciation(card);
  useLearningActivity({
    activityType: "learn",
    enabled: card !== undefined,
    sourceRef: vocabularyId,
  });

  const act = async (action: LearnAction) => {
    await runner.act(action);
    if (action === "skip") return;
    // What the word's new state changes here, in the review and at home.
    for (const queryKey of [
      learningStateQuery(userEmail, vocabularyId).queryKey,
      QUERY_KEY_PREFIXES.dueReviewQueue(userEmail),
      scheduleProbeQuery(userEmail).queryKey,
      dashboardStatsQuery(userEmail).queryKey,
      dailyTasksQuery(userEmail).queryKey,
    ]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  };

  if (error) {
    return (
      <StatusCard
        tone="destructive"
        title={error.title}
        onRetry={runner.restart}
        actions={
          <Button variant="outline" onClick={onLeave}>
            {t("learn.backToSelector")}
          </Button>
        }
      >
        <p>{error.detail}</p>
        <p className="mt-2 text-sm">{t("learn.error.codePrefix", { code: error.code })}</p>
      </StatusCard>
    );
  }

  const progress = learnProgress(queue.stats, learningState.data, wordCount);
  return (
    <Page width="task" fills="always">
      <header className="flex items-center gap-1">
        <Button
          variant="ghost"
          size="icon"
          className="-ml-2.5"
          aria-label={t("common.back")}
          onClick={onLeave}
        >
          <ArrowLeft aria-hidden />
        </Button>
        <h1 className="min-w-0 truncate font-title text-xl font-semibold md:text-2xl">
          {selection.name}
        </h1>
      </header>
      {isWaiting ? (
        <PageSpinner label={t("learn.loadingVocabulary")} />
      ) : (
        <>
          <LearnProgressPanel progress={progress} />
          {card ? (
            <LearnStudyView card={card} acting={acting} onAct={(action) => void act(action)} />
          ) : (
            <EmptyState
              icon={progress.total > 0 ? <PartyPopper /> : <BookOpen />}
              title={t(finishedText(queue))}
              className="flex-1 justify-center"
              action={<Button onClick={onLeave}>{t("learn.backToOtherVocab")}</Button>}
            />
          )}
        </>
      )}
    </Page>
  );
}
