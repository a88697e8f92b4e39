import { useI18n } from "@/i18n/I18nProvider";
import type { ChallengeLeaderboardEntry } from "@/study/api/challengeResults";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { personName } from "../challengePerson";
import { useDurationText } from "./useDurationText";

interface LeaderboardProps {
  entries: readonly ChallengeLeaderboardEntry[];
  /** The learner's own place, when there is one. */
  ownRank: number | null | undefined;
}

export function Leaderboard({ entries, ownRank }: LeaderboardProps) {
  const { t } = useI18n();
  const durationText = useDurationText();
  return (
    <section className="flex flex-col gap-3">
      <SectionHead title={t("challengeResult.leaderboardHeading")} />
      <ol className="flex max-h-96 flex-col gap-1 overflow-y-auto text-sm">
        {entries.map((entry, index) => {
          const isOwn = Boolean(ownRank) && entry.rank === ownRank;
          return (
            <li
              // oxlint-disable-next-line react/no-array-index-key -- equal scores may share a rank
              key={index}
              aria-current={isOwn || undefined}
              className={cn(
                // Long lists: rows out of sight cost nothing.
                "flex items-center gap-3 rounded-xl px-3 py-2.5 tabular-nums [contain-intrinsic-size:auto_1.25rem] [content-visibility:auto]",
                isOwn && "bg-primary/10 font-semibold text-primary",
              )}
            >
              <span className="min-w-6 shrink-0 text-center text-muted-foreground">
                {entry.rank}
              </span>
              <span
                className={cn(
                  "min-w-0 flex-1 wrap-anywhere",
                  // Behind a long name, its end says who set the challenge.
                  !entry.is_creator_baseline && "line-clamp-2",
                )}
              >
                {personName(entry) || t("challengeResult.leaderboardAnonymous")}
                {entry.is_creator_baseline && ` · ${t("challengeResult.leaderboardCreatorTag")}`}
              </span>
              <span className="font-semibold">
                {entry.correct_count ?? 0}/{entry.total_count ?? 0}
              </span>
              <span className="w-16 shrink-0 text-right text-muted-foreground">
                {durationText(entry.duration_ms) ?? "—"}
              </span>
            </li>
          );
        })}
      </ol>
    </section>
  );
}
