import { Clock } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ChallengeResult } from "@/study/api/challengeResults";
import { cn } from "@/ui/cn";
import { keepDashes } from "../keepDashes";
import { Scenery } from "../Scenery";
import { useDurationText } from "./useDurationText";

interface FigureProps {
  value: ReactNode;
  label: string;
  className?: string;
}

function Figure({ value, label, className }: FigureProps) {
  return (
    <div className="flex min-w-0 flex-col-reverse items-center justify-end gap-1 px-2">
      <dt className="w-full truncate text-center text-sm text-muted-foreground">{label}</dt>
      <dd className={cn("font-title text-4xl font-semibold tabular-nums", className)}>{value}</dd>
    </div>
  );
}

interface ScoreHeaderProps {
  result: Partial<ChallengeResult>;
  creatorName: string;
}

/** The learner's score beside the creator's, and the place among all. */
export function ScoreHeader({ result, creatorName }: ScoreHeaderProps) {
  const { t, tn } = useI18n();
  const durationText = useDurationText();
  const { rank, creator_score, counted } = result;
  const mine = durationText(result.duration_ms);
  const theirs = durationText(creator_score?.duration_ms);
  const times = [
    mine && t("challengeResult.durationMine", { duration: mine }),
    theirs && t("challengeResult.durationTheirs", { name: creatorName, duration: theirs }),
  ].filter(Boolean);

  return (
    <header className="flex flex-col">
      <div className="relative">
        <Scenery />
        <div className="absolute inset-x-0 top-0 flex flex-col gap-0.5 px-5 pt-5 md:px-8">
          <p className="truncate text-sm">{t("challengeResult.subtitle", { name: creatorName })}</p>
          <h2 className="font-title text-3xl font-semibold">
            {t("challengeResult.yourScoreHeading")}
          </h2>
        </div>
      </div>
      <dl className="grid grid-cols-3 divide-x divide-border px-2 pb-5">
        <Figure
          value={result.correct_count ?? 0}
          label={t("challengeResult.correctLabel", { total: result.total_count ?? 0 })}
          className="text-success"
        />
        <Figure
          value={creator_score ? (creator_score.correct_count ?? 0) : "—"}
          label={creatorName}
        />
        <Figure
          value={rank ? `#${rank}` : t("challengeResult.rankUnknown")}
          label={tn("challengeResult.participantCount", result.participant_count ?? 0)}
          className={rank ? "text-primary" : "flex min-h-10 items-center font-sans text-sm"}
        />
      </dl>
      {times.length > 0 && (
        <p className="flex flex-wrap items-center justify-center gap-x-2 border-y border-border bg-muted/50 px-5 py-2.5 text-sm text-muted-foreground tabular-nums">
          <Clock aria-hidden className="size-4" />
          {times.join(" · ")}
        </p>
      )}
      {counted === false && (
        <p className="px-5 pt-4 text-center text-sm text-balance text-muted-foreground">
          {keepDashes(t("challengeResult.notCountedNote"))}
        </p>
      )}
    </header>
  );
}
