import { House, RotateCcw } from "lucide-react";
import { useSyncExternalStore } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { ReinforcementEntryCard } from "@/study/quiz/ReinforcementEntryCard";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";
import { StatTile } from "@/ui/StatTile";
import { REVIEW_RATING_OPTIONS } from "./ratingOptions";
import type { ReviewSaves } from "./reviewSaves";
import { EMPTY_TALLY, summarizeRound } from "./saveQueue";

interface ReviewCompletionProps {
  runId: string;
  saves: ReviewSaves;
  onReviewAgain: () => void;
}

/** The numbers keep rising while the last saves of the round arrive. */
export function ReviewCompletion({ runId, saves, onReviewAgain }: ReviewCompletionProps) {
  const { t } = useI18n();
  const queue = useSyncExternalStore(saves.subscribe, saves.getQueue);
  const tally = queue.tallies[runId] ?? EMPTY_TALLY;
  const { total, masteryPercent } = summarizeRound(tally);
  const isSaved = !queue.pending.some((entry) => entry.reviewRunId === runId);

  return (
    <div className="flex flex-col gap-4">
      <section className="flex flex-col items-center gap-5 rounded-3xl border border-border bg-card px-4 py-7 shadow-md md:px-8">
        <h1 className="text-center font-title text-2xl font-semibold">
          {t("review.complete.title")}
        </h1>
        <ProgressRing
          value={masteryPercent}
          size={132}
          strokeWidth={10}
          className="text-success"
          aria-label={t("review.complete.accuracyLabel")}
        >
          <span className="text-3xl font-semibold text-foreground tabular-nums">
            {masteryPercent}%
          </span>
        </ProgressRing>
        <p className="text-sm text-muted-foreground">{t("review.complete.accuracyLabel")}</p>
        <dl className="grid w-full grid-cols-4 gap-2">
          {REVIEW_RATING_OPTIONS.map(({ rating, labelKey, tone }) => (
            <div
              key={rating}
              className={cn(
                "flex flex-col-reverse items-center rounded-xl bg-[color-mix(in_oklab,var(--tone)_9%,var(--card))] px-1 py-2.5 text-(--tone)",
                tone,
              )}
            >
              <dt className="text-xs font-medium">{t(labelKey)}</dt>
              <dd className="text-xl font-semibold tabular-nums">{tally.ratings[rating]}</dd>
            </div>
          ))}
        </dl>
      </section>
      <div className="grid grid-cols-2 gap-3">
        <StatTile label={t("review.complete.wordsReviewed")} value={total} />
        <StatTile label={t("review.complete.missedSenses")} value={tally.missedSenses} />
      </div>
      <ReinforcementEntryCard reviewRunId={runId} ready={isSaved} />
      <div className="grid gap-3 sm:grid-cols-2">
        <Button size="lg" onClick={onReviewAgain}>
          <RotateCcw aria-hidden />
          {t("review.complete.reviewAgain")}
        </Button>
        <Button asChild size="lg" variant="outline">
          <Link to="/">
            <House aria-hidden />
            {t("review.complete.backHome")}
          </Link>
        </Button>
      </div>
    </div>
  );
}
