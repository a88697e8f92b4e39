import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";
import { formatChallengeDuration, percentOf } from "./score";

interface ScoreTileProps {
  label: ReactNode;
  className?: string;
  children: ReactNode;
}

export function ScoreTile({ label, className, children }: ScoreTileProps) {
  return (
    <div className="flex min-w-0 flex-col-reverse items-center gap-1.5 px-1">
      <dt className="w-full text-center text-sm text-muted-foreground">{label}</dt>
      <dd
        className={cn(
          "flex flex-1 items-center font-title text-3xl font-semibold tabular-nums",
          className,
        )}
      >
        {children}
      </dd>
    </div>
  );
}

interface ChallengeScoreStatsProps {
  correct: number;
  total: number;
}

/** The score to beat. */
export function ChallengeScoreStats({ correct, total }: ChallengeScoreStatsProps) {
  const { t } = useI18n();
  const accuracy = percentOf(correct, total);
  return (
    <dl className="grid w-full grid-cols-[1fr_auto_1fr]">
      <ScoreTile label={t("challengeLanding.correctCount")} className="text-success">
        {correct}
      </ScoreTile>
      <ScoreTile label={t("challengeLanding.accuracy")}>
        <ProgressRing
          value={accuracy}
          size={104}
          strokeWidth={8}
          className="text-success"
          aria-label={t("challengeLanding.accuracy")}
        >
          <span className="text-2xl">{accuracy}%</span>
        </ProgressRing>
      </ScoreTile>
      <ScoreTile label={t("challengeLanding.totalQuestions")}>{total}</ScoreTile>
    </dl>
  );
}

interface ChallengeAttemptStatsProps {
  correct: number | null | undefined;
  total: number | null | undefined;
  durationMs: number | null | undefined;
}

export function ChallengeAttemptStats({ correct, total, durationMs }: ChallengeAttemptStatsProps) {
  const { t } = useI18n();
  return (
    <dl className="grid w-full grid-cols-3 divide-x divide-border rounded-2xl bg-muted/60 py-4">
      <ScoreTile label={t("challengeLanding.correctCount")} className="text-success">
        {correct ?? 0}
      </ScoreTile>
      <ScoreTile label={t("challengeLanding.totalQuestions")}>{total ?? 0}</ScoreTile>
      <ScoreTile label={t("challengePlay.durationLabel")}>
        {formatChallengeDuration(durationMs) ?? "—"}
      </ScoreTile>
    </dl>
  );
}
