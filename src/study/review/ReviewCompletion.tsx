import { House, RotateCcw } from "lucide-react";
import { useEffect, useState, useSyncExternalStore } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { ReinforcementEntryCard } from "@/study/quiz/ReinforcementEntryCard";
import { RoundResult } from "@/study/round/RoundResult";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { StatTile } from "@/ui/StatTile";
import { REVIEW_RATING_OPTIONS } from "./ratingOptions";
import type { ReviewSaves } from "./reviewSaves";
import { EMPTY_TALLY, summarizeRound } from "./saveQueue";

/** Who rates fast presses on for a moment. That must not start a quiz, of which each day has few. */
const PRESSES_ON_MS = 800;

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
  const [takesPresses, setTakesPresses] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setTakesPresses(true), PRESSES_ON_MS);
    return () => clearTimeout(timer);
  }, []);
  const isSaved = !queue.pending.some((entry) => entry.reviewRunId === runId);

  return (
    <div className={cn("flex flex-col gap-4", !takesPresses && "pointer-events-none")}>
      <RoundResult
        title={t("review.complete.title")}
        percent={masteryPercent}
        percentLabel={t("review.complete.accuracyLabel")}
        score={`${masteryPercent}%`}
        caption={t("review.complete.accuracyLabel")}
        counts={REVIEW_RATING_OPTIONS.map(({ rating, labelKey, tone }) => ({
          label: t(labelKey),
          count: tally.ratings[rating],
          look: `${tone} bg-[color-mix(in_oklab,var(--tone)_9%,var(--card))] text-(--tone)`,
        }))}
      />
      <ul className="grid grid-cols-2 gap-3">
        <StatTile label={t("review.complete.wordsReviewed")} value={total} />
        <StatTile label={t("review.complete.missedSenses")} value={tally.missedSenses} />
      </ul>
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
