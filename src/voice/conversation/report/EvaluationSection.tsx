/*
 * Shows the evaluation part of a session report: score tiles, the number of corrections, a comment
 * and suggestions. Without a generated evaluation it shows only the heading and a line saying
 * whether evaluation is not configured or has failed.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { SectionHead } from "@/ui/SectionHead";
import type { SessionReport } from "../api/sessionReport";
import { reportScoresOf } from "./reportScores";
import { ReportStatTile, ReportTiles } from "./ReportStatTile";

/** What the AI thinks of the learner's English. */
export function EvaluationSection({ report }: { report: SessionReport }) {
  const { t } = useI18n();
  const { evaluation, eval_status } = report;
  const head = <SectionHead title={t("voice.tutor.report.evalTitle")} />;
  // Both are checked, since the status alone does not prove that an evaluation came with it. Any
  // status other than "unconfigured" reads as failed here.
  if (eval_status !== "generated" || !evaluation) {
    const isUnconfigured = eval_status === "unconfigured";
    return (
      <>
        {head}
        <p className="text-muted-foreground">
          {t(`voice.tutor.report.${isUnconfigured ? "evalUnconfigured" : "evalFailed"}`)}
        </p>
      </>
    );
  }
  // Chinese is used only where the English field is null or missing.
  const comment = evaluation.comment_en ?? evaluation.comment_zh;
  // Empty entries are dropped before the length is checked, so a list of nothing but blanks shows
  // no heading either.
  const suggestions = (evaluation.suggestions_en ?? evaluation.suggestions_zh ?? []).filter(
    Boolean,
  );
  return (
    <>
      {head}
      <ReportTiles>
        {reportScoresOf(report).map(({ dimension, score }) => (
          <ReportStatTile
            key={dimension}
            label={t(`voice.tutor.report.score.${dimension}`)}
            value={score ?? "-"}
            hint=" / 5"
          />
        ))}
      </ReportTiles>
      <p className="text-sm text-muted-foreground">
        {t("voice.tutor.report.corrections", { count: evaluation.corrections_count ?? 0 })}
      </p>
      {comment && <p className="wrap-anywhere whitespace-pre-line">{comment}</p>}
      {suggestions.length > 0 && (
        <div className="space-y-1.5">
          <h3 className="text-sm font-medium">{t("voice.tutor.report.suggestions")}</h3>
          <ul className="list-disc space-y-1 pl-5 wrap-anywhere marker:text-muted-foreground">
            {suggestions.map((suggestion) => (
              <li key={suggestion}>{suggestion}</li>
            ))}
          </ul>
        </div>
      )}
    </>
  );
}
