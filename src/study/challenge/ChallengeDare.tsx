import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ChallengeSetSummary } from "@/study/api/challenges";
import { personName } from "./challengePerson";
import { Scenery } from "./Scenery";
import { ChallengeScoreStats } from "./ScoreStats";

interface ChallengeDareProps {
  summary: Partial<ChallengeSetSummary>;
  /** What to do about it: the button to play, and other ways on. */
  children: ReactNode;
}

/** Who has done the challenge, and the score to beat. */
export function ChallengeDare({ summary, children }: ChallengeDareProps) {
  const { t } = useI18n();
  const { creator, score } = summary;
  const name = personName(creator) || t("challengePlay.creatorFallbackName");
  const [initial = ""] = name;
  return (
    <section className="my-auto flex w-full animate-pop-in flex-col items-center overflow-hidden rounded-3xl border border-border bg-card text-center wrap-anywhere shadow-md">
      <Scenery />
      <span
        aria-hidden
        className="-mt-9 flex size-16 -rotate-3 items-center justify-center rounded-xl bg-destructive font-title text-3xl font-semibold text-destructive-foreground shadow-md ring-4 ring-card"
      >
        {initial.toUpperCase()}
      </span>
      <div className="mt-4 px-5">
        <p className="text-xl font-semibold">{name}</p>
        {creator?.display_name && (
          <p className="text-sm text-muted-foreground">{creator.short_code}</p>
        )}
        <p className="mt-1.5 text-sm text-balance text-muted-foreground">
          {t("challengeLanding.completedLine")}
        </p>
      </div>
      <div className="mt-5 w-full px-2">
        <ChallengeScoreStats correct={score?.correct_count ?? 0} total={score?.total_count ?? 0} />
      </div>
      <div className="flex w-full flex-col gap-3 p-5 pt-6 sm:px-8 sm:pb-7">{children}</div>
    </section>
  );
}
