/*
 * Turns a dialogue's state into a report on the learner's lines and decides whether that report
 * can be relied on. The script leads: its learner turns are joined by turn id with recordings and
 * results, so a line never recorded still appears, and a result for a turn outside the script is
 * left out. Counts and averages are then taken from these lines. The validity check looks for gaps
 * first and then compares the counts with the queue's own.
 */
import type { PronunciationAssessment } from "../../practice/api/pronunciationAssessment";
import { isScore, type Metric, METRIC_ORDER, metricScore } from "../../practice/assessment/scores";
import type { AssessmentQueueSnapshot, AssessmentStatus } from "./assessmentQueue";
import {
  type CaptureReason,
  type ImmersivePlayerState,
  isLearnerTurn,
  turnsOf,
} from "./immersiveState";

/** One line of the learner. */
export interface SceneReportLine {
  turnId: string;
  dialogueId: string | null;
  /** Among the learner's lines, from 1 on. */
  position: number;
  sentenceId: string | null;
  sentenceRef: string | null;
  text: string;
  translation: string | null;
  captureReason: CaptureReason | null;
  durationMs: number | null;
  /**
   * "not_started" is added here for a line with neither recording nor result.
   */
  status: AssessmentStatus | "not_started";
  /** Only of a scored line. */
  assessment: PronunciationAssessment | null;
  /** Only of a failed line. */
  errorCode: string | null;
}

export interface SceneReport {
  totalLearnerTurns: number;
  capturedCount: number;
  scoredCount: number;
  failedCount: number;
  /**
   * Incomplete lines that have at least been started, whatever keeps them from being finished.
   */
  pendingCount: number;
  notStartedCount: number;
  /** Neither scored nor failed. */
  incompleteCount: number;
  averages: Record<Metric, number | null>;
  lines: readonly SceneReportLine[];
}

export function buildSceneReport(
  state: Pick<ImmersivePlayerState, "script" | "capturedTurns" | "assessmentResults">,
): SceneReport {
  const { script, capturedTurns, assessmentResults } = state;
  const lines = turnsOf(script)
    .filter(isLearnerTurn)
    .map((turn, index): SceneReportLine => {
      const captured = capturedTurns[turn.turn_id];
      const result = assessmentResults[turn.turn_id];
      // A result's own status comes first. A recording that has no result yet is taken as queued,
      // so that it shows up as pending and not as never begun.
      const status = result?.status ?? (captured ? "queued" : "not_started");
      return {
        turnId: turn.turn_id,
        dialogueId: turn.dialogueId,
        position: index + 1,
        sentenceId: turn.sentence_id ?? null,
        sentenceRef: turn.sentence_ref ?? null,
        text: turn.text ?? "",
        translation: turn.translation_cn ?? null,
        captureReason: captured?.reason ?? null,
        durationMs: captured?.durationMs ?? null,
        status,
        assessment: status === "scored" ? (result?.details ?? null) : null,
        errorCode: status === "failed" ? (result?.errorCode ?? null) : null,
      };
    });

  const count = (status: SceneReportLine["status"]) =>
    lines.filter((line) => line.status === status).length;
  const scoredCount = count("scored");
  const failedCount = count("failed");
  const notStartedCount = count("not_started");
  // Found by subtraction, so that a status not counted by name still lands here. Of five lines
  // with two scored, one failed and one not started, two are incomplete and one of these is
  // pending.
  const incompleteCount = lines.length - scoredCount - failedCount;
  return {
    totalLearnerTurns: lines.length,
    capturedCount: lines.filter(({ turnId }) => Object.hasOwn(capturedTurns, turnId)).length,
    scoredCount,
    failedCount,
    pendingCount: incompleteCount - notStartedCount,
    notStartedCount,
    incompleteCount,
    averages: Object.fromEntries(
      METRIC_ORDER.map((metric) => [metric, averageOf(lines, metric)]),
    ) as SceneReport["averages"],
    lines,
  };
}

/** In pronunciation a line without a score counts as 0, so that leaving out hard lines pays nothing. */
function averageOf(lines: readonly SceneReportLine[], metric: Metric): number | null {
  const scores = lines.map(({ assessment }) => metricScore(assessment, metric)).filter(isScore);
  // Comes before the division, and holds for pronunciation too: if no line has a score, the
  // average is null and not 0.
  if (scores.length === 0) return null;
  const sum = scores.reduce((total, score) => total + score, 0);
  // With one line at 80 and one failed, pronunciation is 80 / 2 = 40; another metric would stay at
  // 80 / 1.
  const average = sum / (metric === "pronunciation" ? lines.length : scores.length);
  // Cut, not rounded: 94.99 is no 95 yet. The billionth makes up for binary fractions.
  return Math.floor(average * 10 + 1e-9) / 10;
}

const isSceneReportComplete = (report: SceneReport) =>
  report.incompleteCount === 0 && report.capturedCount === report.totalLearnerTurns;

/** Each recorded line must have been assessed once, and no other. */
function checkReportAgainstQueue(
  report: SceneReport,
  queue: AssessmentQueueSnapshot | null,
): boolean {
  // With no snapshot there is nothing to contradict the report, and completeness alone decides.
  if (!queue) return true;
  // A status the queue has not counted is taken as 0, so a report without failed lines still
  // matches.
  const { scored = 0, failed = 0 } = queue.counts;
  return (
    scored === report.scoredCount &&
    failed === report.failedCount &&
    queue.items.length === report.capturedCount
  );
}

/** Only a report without gaps is shown in full, kept and celebrated. */
export const isSceneReportValid = (report: SceneReport, queue: AssessmentQueueSnapshot | null) =>
  isSceneReportComplete(report) && checkReportAgainstQueue(report, queue);
