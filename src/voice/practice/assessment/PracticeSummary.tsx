/*
 * Sums up a reading from the assessments its lines carry so far. From the first assessed line on
 * it shows the progress and an average for each metric that has scores; the weakest lines follow
 * only when the whole text is done. Everything is derived from `lines` on each render, so there is
 * no state to keep in step.
 */
import { CircleCheck } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { formatScore, isScore, METRIC_ORDER, metricScore, scoreColorClass } from "./scores";
import type { ScriptLine } from "./ScriptLineList";

const WEAKEST_SHOWN = 3;

/** How the whole text went, and which lines to read again. */
export function PracticeSummary({ lines }: { lines: readonly ScriptLine[] }) {
  const { t } = useI18n();
  // Having an assessment is what counts, even one that lacks some scores.
  const practised = lines.filter(({ assessment }) => assessment);
  // Also covers an empty list, which would otherwise pass as complete, with 0 of 0 lines.
  if (practised.length === 0) return null;
  const isComplete = practised.length === lines.length;
  // Each metric is averaged over the lines that have a score for it, so a missing score does not
  // count as 0. Scores of 80, 85 and 91 add up to 256 and give 85.
  const averages = METRIC_ORDER.flatMap((metric) => {
    const scores = practised
      .map(({ assessment }) => metricScore(assessment, metric))
      .filter(isScore);
    // Without scores this is 0 / 0, so NaN; the length check on the next line keeps it from being
    // shown.
    const average = scores.reduce((sum, score) => sum + score, 0) / scores.length;
    return scores.length > 0 ? [{ metric, average: Math.round(average) }] : [];
  });
  // Lines without a score are filtered out before the sort, which is what makes the `!` there
  // hold. Scores of 90, 55, 70 and 62 leave 55, 62 and 70, and equal scores stay in the order of
  // the text. There is no threshold: in a short or well-read text, good lines are listed too.
  const weakest = practised
    .map((line) => ({ line, score: metricScore(line.assessment, "pronunciation") }))
    .filter(({ score }) => isScore(score))
    .toSorted((a, b) => a.score! - b.score!)
    .slice(0, WEAKEST_SHOWN);

  return (
    <section
      aria-label={t("voice.report.title")}
      className="flex flex-col gap-4 rounded-2xl border border-border bg-card p-4 shadow-sm md:p-5"
    >
      <SectionHead
        icon={isComplete && <CircleCheck className="text-success" />}
        title={t(isComplete ? "voice.report.titleComplete" : "voice.report.title")}
        actions={
          <span className="pt-1 text-sm whitespace-nowrap text-muted-foreground tabular-nums">
            {t("voice.report.practised", { done: practised.length, total: lines.length })}
          </span>
        }
      />
      <dl className="grid grid-cols-3 gap-x-2 gap-y-3 sm:grid-cols-5">
        {averages.map(({ metric, average }) => (
          <div key={metric} className="flex flex-col-reverse">
            <dt className="text-xs text-muted-foreground">{t(`voice.score.${metric}`)}</dt>
            <dd className={cn("text-2xl font-bold tabular-nums", scoreColorClass(average))}>
              {average}
            </dd>
          </div>
        ))}
      </dl>
      {isComplete && weakest.length > 0 && (
        <div>
          <h3 className="text-sm font-medium">{t("voice.report.weakest")}</h3>
          <ul className="mt-1.5 flex flex-col gap-1.5">
            {weakest.map(({ line, score }) => (
              <li key={line.id} className="flex items-baseline gap-3">
                <span
                  className={cn(
                    "min-w-8 text-right font-semibold tabular-nums",
                    scoreColorClass(score),
                  )}
                >
                  {formatScore(score)}
                </span>
                <span className="truncate">{line.primary}</span>
              </li>
            ))}
          </ul>
        </div>
      )}
    </section>
  );
}
