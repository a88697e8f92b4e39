import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ChallengeSetSummary } from "@/study/api/challenges";
import { personName } from "./challengePerson";
import { ChallengeScoreStats } from "./ScoreStats";

/** Mist, two ridges and the sun; the challenger's seal stands in front of them. */
function Scenery() {
  return (
    <svg
      aria-hidden
      viewBox="0 0 480 120"
      preserveAspectRatio="xMidYMax slice"
      className="h-28 w-full text-primary"
    >
      <defs>
        <linearGradient id="dare-mist" x2="0" y2="1">
          <stop stopColor="currentColor" stopOpacity="0.3" />
          <stop offset="1" stopColor="currentColor" stopOpacity="0" />
        </linearGradient>
      </defs>
      <rect width="480" height="120" fill="currentColor" opacity="0.07" />
      <circle cx="386" cy="38" r="13" className="fill-destructive" opacity="0.75" />
      <path
        fill="url(#dare-mist)"
        opacity="0.7"
        d="M0 74c30-8 44-30 66-31s30 22 52 20 36-37 62-39 40 30 66 33 38-14 60-13 34 18 62 16 46-24 68-22 28 18 44 22V120H0Z"
      />
      <path
        fill="url(#dare-mist)"
        d="M0 92c40-14 70-4 104-8s52-20 88-16 60 22 98 20 62-22 100-20 62 16 90 14V120H0Z"
      />
    </svg>
  );
}

interface ChallengeDareProps {
  summary: Partial<ChallengeSetSummary>;
  /** What to do about it: the button to play, and other ways on. */
  children: ReactNode;
}

/** Who has done the challenge, and the score to beat. */
export function ChallengeDare({ summary, children }: ChallengeDareProps) {
  const { t } = useI18n();
  const { creator, score } = summary;
  const name = personName(creator);
  const [initial = ""] = name;
  return (
    <section className="flex w-full animate-pop-in flex-col items-center overflow-hidden rounded-3xl border border-border bg-card text-center shadow-md">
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
        <p className="mt-1 text-balance text-muted-foreground">
          {t("challengeLanding.completedLine")}
        </p>
      </div>
      <div className="mt-5 w-full px-4">
        <ChallengeScoreStats correct={score?.correct_count ?? 0} total={score?.total_count ?? 0} />
      </div>
      <div className="flex w-full flex-col gap-3 p-5 pt-6 sm:px-8 sm:pb-7">{children}</div>
    </section>
  );
}
