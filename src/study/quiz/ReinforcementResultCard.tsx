import { ArrowRight, BookOpen, Mic } from "lucide-react";
import { useEffect, useRef } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { ReinforcementResultSummary } from "@/study/api/reinforcement";
import { percentOf } from "@/study/challenge/score";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";
import { ChallengeShareButton } from "./ChallengeShareButton";

interface ReinforcementResultCardProps {
  summary: Partial<ReinforcementResultSummary> | null | undefined;
  /** The round's reference. */
  sessionRef: string;
  onContinue: () => void;
  continuing: boolean;
}

const TILES: { field: keyof ReinforcementResultSummary; labelKey: MessageKey; look: string }[] = [
  { field: "total_count", labelKey: "review.reinforcement.totalQuestions", look: "bg-muted" },
  {
    field: "correct_count",
    labelKey: "review.reinforcement.correctCount",
    look: "bg-success/10 text-success",
  },
  {
    field: "wrong_count",
    labelKey: "review.reinforcement.wrongCount",
    look: "bg-destructive/8 text-destructive",
  },
  {
    field: "skipped_count",
    labelKey: "review.reinforcement.skippedCount",
    look: "bg-warning/10 text-warning",
  },
];

export function ReinforcementResultCard({
  summary,
  sessionRef,
  onContinue,
  continuing,
}: ReinforcementResultCardProps) {
  const { t } = useI18n();
  const count = (field: keyof ReinforcementResultSummary) => summary?.[field] ?? 0;
  const total = count("total_count");
  const correct = count("correct_count");

  const title = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    // The button that led here is gone, and the last question may have been a long one.
    window.scrollTo(0, 0);
    title.current?.focus({ preventScroll: true });
  }, []);

  return (
    <section className="flex flex-col items-center gap-5 rounded-3xl border border-border bg-card px-4 py-7 shadow-md md:px-8">
      <h1
        ref={title}
        tabIndex={-1}
        className="text-center font-title text-2xl font-semibold outline-none"
      >
        {t("review.reinforcement.completeTitle")}
      </h1>
      <ProgressRing
        value={percentOf(correct, total)}
        size={132}
        strokeWidth={10}
        className="text-success"
        aria-label={t("review.reinforcement.correctCount")}
      >
        <span className="text-3xl font-semibold tabular-nums">
          {correct}
          <span className="text-xl text-muted-foreground"> / {total}</span>
        </span>
      </ProgressRing>
      <dl className="grid w-full grid-cols-4 gap-2">
        {TILES.map(({ field, labelKey, look }) => (
          <div
            key={field}
            className={cn(
              "flex flex-col-reverse items-center justify-end rounded-xl px-1 py-2.5",
              look,
            )}
          >
            <dt className="text-center text-xs font-medium">{t(labelKey)}</dt>
            <dd className="text-xl font-semibold tabular-nums">{count(field)}</dd>
          </div>
        ))}
      </dl>
      <p className="text-center text-sm text-balance text-muted-foreground">
        {t("review.reinforcement.completeSubtitle")}
      </p>
      <div className="grid w-full gap-3 sm:grid-cols-2">
        <Button size="lg" busy={continuing} onClick={onContinue}>
          {t("review.reinforcement.continueButton")}
          <ArrowRight aria-hidden />
        </Button>
        <ChallengeShareButton sessionRef={sessionRef} total={total} correct={correct} />
        <Button asChild size="lg" variant="outline">
          <Link to="/voice">
            <Mic aria-hidden />
            {t("review.reinforcement.practiceSpeakingButton")}
          </Link>
        </Button>
        <Button asChild size="lg" variant="outline">
          <Link to="/learn">
            <BookOpen aria-hidden />
            {t("review.reinforcement.learnNewWordsButton")}
          </Link>
        </Button>
      </div>
    </section>
  );
}
