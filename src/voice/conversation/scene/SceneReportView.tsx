/*
 * Renders the result of a completed role-play. The captured turns and their assessments are
 * condensed into one report, which is checked against the summary of the assessment queue before
 * any score is shown. A report that passes gives the average, the metrics and one card for each
 * line; otherwise a warning shows just how many lines were assessed. The small components below
 * get their values from that report and keep no state.
 */
import { useMemo } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { singly } from "@/ui/doublePress";
import { SectionHead } from "@/ui/SectionHead";
import { overallScoreColor } from "../../practice/assessment/scores";
import { ScoreSummary } from "../../practice/assessment/ScoreSummary";
import { WordBreakdown } from "../../practice/assessment/WordBreakdown";
import { roleLabelOf } from "./immersiveState";
import { RolePlayFrame, type RolePlayView } from "./RolePlayFrame";
import {
  buildSceneReport,
  isSceneReportValid,
  type SceneReport,
  type SceneReportLine,
} from "./sceneReport";

/**
 * Sets the order on screen. The literal types let each name serve both as a key of the averages
 * and as the end of a message key.
 */
const METRICS = ["accuracy", "fluency", "completeness", "prosody"] as const;

/**
 * Codes with an explanation of their own. Each one needs a message under `scene.report.failure.`,
 * because the key is put together from the code.
 */
const REPORT_LINE_FAILURE_CODES = [
  "AUDIO_FORMAT_INVALID",
  "AUDIO_TOO_SHORT",
  "AUDIO_TOO_LONG",
  "ASSESSMENT_DISABLED",
  "ASSESSMENT_NOT_CONFIGURED",
  "ASSESSMENT_NO_USABLE_SCORE",
  "CAPTURE_RESOURCE_MISSING",
] as const;

/**
 * "AUDIO_TOO_SHORT" becomes `scene.report.failure.AUDIO_TOO_SHORT`, while null or a code outside
 * the list, such as "GATEWAY_TIMEOUT", gives null and the card keeps to its general notice. `find`
 * returns the listed literal rather than the plain string, which is what makes the built key a
 * valid `MessageKey`.
 */
function failureText(errorCode: string | null): MessageKey | null {
  const code = REPORT_LINE_FAILURE_CODES.find((known) => known === errorCode);
  return code ? `scene.report.failure.${code}` : null;
}

/** How the whole dialogue went, and each line. */
export function SceneReportView({ frame, state, play }: RolePlayView) {
  const { t } = useI18n();
  const { script, capturedTurns, assessmentResults, assessmentQueueSummary } = state;
  // Rebuilt when one of the three inputs is replaced, not when another part of the state changes.
  // An input changed in place would leave the old report standing.
  const report = useMemo(
    () => buildSceneReport({ script, capturedTurns, assessmentResults }),
    [script, capturedTurns, assessmentResults],
  );
  const { scoredCount: scored, totalLearnerTurns: total, failedCount } = report;
  // Used in both branches below, so the count is still told when the report does not pass the
  // check.
  const assessedCount = t("scene.report.assessedCount", { scored, total });

  // `foot` displaces the frame's own exit button, so the exit has to be offered again here. An
  // exit prompt still goes before both.
  return (
    <RolePlayFrame
      {...frame}
      fills="always"
      foot={
        <div className="grid grid-cols-2 gap-3">
          <Button variant="outline" size="lg" onClick={frame.onExit}>
            {t("scene.immersive.exit")}
          </Button>
          <Button size="lg" onClick={singly(() => play.practiseAgain())}>
            {t("scene.report.practiceAgain")}
          </Button>
        </div>
      }
    >
      {isSceneReportValid(report, assessmentQueueSummary) ? (
        <>
          <section className="flex flex-col gap-5 rounded-2xl border border-border bg-card p-5 shadow-sm">
            <SectionHead
              title={t("scene.report.reportTitle")}
              description={t("scene.report.playedAs", {
                role: roleLabelOf(state, state.selectedRoleKey),
              })}
            />
            <SceneAverageScore value={report.averages.pronunciation} />
            <p className="text-sm text-muted-foreground">
              {assessedCount}
              {failedCount > 0 && ` · ${t("scene.report.failedCount", { count: failedCount })}`}
            </p>
            <MetricList averages={report.averages} />
          </section>
          <section className="flex flex-col gap-3">
            <SectionHead title={t("scene.report.lineFeedback")} />
            <ol className="flex flex-col gap-3">
              {report.lines.map((line) => (
                <ReportLine key={line.turnId} line={line} />
              ))}
            </ol>
          </section>
        </>
      ) : (
        <Alert variant="warning" title={t("scene.report.reportStateInvalid")}>
          {assessedCount}
        </Alert>
      )}
    </RolePlayFrame>
  );
}

/**
 * Null means that there is no average. The check is for null and not for a falsy value, so an
 * average of 0 is shown as a score.
 */
function SceneAverageScore({ value }: { value: number | null }) {
  const { t } = useI18n();
  if (value === null) return <p className="text-lg">{t("scene.report.noScoresAvailable")}</p>;
  return (
    <p className="flex items-baseline gap-3">
      <span className={cn("text-6xl font-bold tabular-nums", overallScoreColor(value))}>
        {value}
      </span>
      <span className="text-muted-foreground">{t("scene.report.averageScore")}</span>
    </p>
  );
}

function MetricList({ averages }: Pick<SceneReport, "averages">) {
  const { t } = useI18n();
  // With an accuracy of 80, a prosody of 0 and null for the other two, accuracy and prosody
  // remain, in that order. With four nulls the whole list is left out.
  const known = METRICS.filter((metric) => averages[metric] !== null);
  if (known.length === 0) return null;
  return (
    <dl className="grid grid-cols-2 gap-x-6 gap-y-2">
      {known.map((metric) => (
        <div key={metric} className="flex items-baseline justify-between gap-2">
          <dt className="text-sm text-muted-foreground">{t(`scene.report.metric.${metric}`)}</dt>
          <dd className="text-lg font-semibold tabular-nums">{averages[metric]}</dd>
        </div>
      ))}
    </dl>
  );
}

/**
 * Whether there is an assessment decides the card twice: words with their marks or the plain text
 * above, scores or the reason for their absence below. The notice about the maximum duration also
 * needs an assessment, so a line without one shows nothing but its failure.
 */
function ReportLine({ line }: { line: SceneReportLine }) {
  const { t } = useI18n();
  const { position, text, translation, assessment, captureReason, errorCode } = line;
  const failure = failureText(errorCode);
  return (
    <li className="flex flex-col gap-3 rounded-2xl border border-border bg-card p-4 shadow-sm">
      <p className="text-xs text-muted-foreground">
        {t("scene.report.lineNumber", { number: position })}
      </p>
      {assessment ? (
        <WordBreakdown referenceText={text} assessment={assessment} />
      ) : (
        <p className="font-word text-2xl/9">{text}</p>
      )}
      {translation && <p className="text-sm text-muted-foreground">{translation}</p>}
      {assessment && captureReason === "max_duration" && (
        <p className="text-sm text-warning">{t("scene.report.maxDurationNotice")}</p>
      )}
      {assessment ? (
        <ScoreSummary assessment={assessment} isSentence />
      ) : (
        <div className="text-sm">
          <p>{t("scene.report.assessmentUnavailable")}</p>
          {failure && <p>{t(failure)}</p>}
        </div>
      )}
    </li>
  );
}
