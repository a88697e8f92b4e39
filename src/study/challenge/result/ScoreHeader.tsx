import { Clock } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ChallengeResult } from "@/study/api/challengeResults";
import { keepDashes } from "../keepDashes";
import { Scenery } from "../Scenery";
import { ScoreTile } from "../ScoreStats";
import { useDurationText } from "./useDurationText";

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
        <ScoreTile
          label={t("challengeResult.correctLabel", { total: result.total_count ?? 0 })}
          className="text-4xl text-success"
        >
          {result.correct_count ?? 0}
        </ScoreTile>
        <ScoreTile
          label={<span className="block truncate">{creatorName}</span>}
          className="text-4xl"
        >
          {creator_score ? (creator_score.correct_count ?? 0) : "—"}
        </ScoreTile>
        <ScoreTile
          label={tn("challengeResult.participantCount", result.participant_count ?? 0)}
          className={rank ? "text-4xl text-primary" : "font-sans text-sm"}
        >
          {rank ? `#${rank}` : t("challengeResult.rankUnknown")}
        </ScoreTile>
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
