/*
 * Shows the result of one assessment: the pronunciation score in large, the partial scores beside
 * it, then a verdict, the main issues and perhaps some praise. All of it is computed from the
 * assessment on each render, with the rules for scores and verdicts kept in `./scores`.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import {
  deservesPraise,
  formatScore,
  metricScore,
  overallScoreColor,
  pronunciationVerdictKey,
} from "./scores";

interface ScoreSummaryProps {
  assessment: PronunciationAssessment;
  /** A single word is always fluent: its full score says nothing. */
  isSentence?: boolean;
}

/** The score in one glance, and what to work on. */
export function ScoreSummary({ assessment, isSentence = false }: ScoreSummaryProps) {
  const { t } = useI18n();
  const score = metricScore(assessment, "pronunciation");
  // May be empty, in which case the line is left out.
  const verdict = pronunciationVerdictKey(assessment);
  // The check is against null, so a score of 0 stays. Fluency is dropped only when it is exactly
  // 100 and the text is not a sentence: a single word with 100 shows accuracy and prosody, one
  // with 90 shows its fluency as well.
  const parts = (["accuracy", "fluency", "prosody"] as const)
    .map((metric) => ({ metric, value: metricScore(assessment, metric) }))
    .filter(({ value }) => value !== null)
    .filter(({ metric, value }) => metric !== "fluency" || isSentence || value !== 100);

  // An issue without a target renders nothing, as its message would have no sound to name. Each
  // type other than `low_syllable` is worded as a phoneme issue.
  return (
    <div className="flex flex-col gap-2">
      <div className="flex flex-wrap items-baseline gap-x-5 gap-y-1">
        <p className="flex items-baseline gap-2">
          <span className={cn("text-5xl font-bold tabular-nums", overallScoreColor(score))}>
            {formatScore(score)}
          </span>
          <span className="text-sm text-muted-foreground">{t("voice.result.scoreLabel")}</span>
        </p>
        <p className="flex flex-wrap gap-x-4 text-sm text-muted-foreground tabular-nums">
          {parts.map(({ metric, value }) => (
            <span key={metric}>{t(`voice.result.${metric}`, { score: formatScore(value) })}</span>
          ))}
        </p>
      </div>
      {verdict && <p className="font-medium">{t(verdict)}</p>}
      {assessment.primary_issues?.map(
        ({ type, target, accuracy }, index) =>
          target && (
            <p key={index} className="text-sm">
              {t(type === "low_syllable" ? "voice.result.lowSyllable" : "voice.result.lowPhoneme", {
                target,
                score: formatScore(accuracy),
              })}
            </p>
          ),
      )}
      {deservesPraise(assessment) && (
        <p className="text-sm text-muted-foreground">{t("voice.result.keepItUp")}</p>
      )}
    </div>
  );
}
