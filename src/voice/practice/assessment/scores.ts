/*
 * Turns the numbers of a pronunciation assessment into what the learner sees: colours, text, a
 * verdict, praise, and whether a line is hidden. Scores may be missing or not finite, so they pass
 * through isScore before they are compared. The verdict and the praise read the same assessment
 * differently: one starts from the single sounds, the other from the overall pronunciation score.
 * Nothing here keeps state, so the functions can be called in any order.
 */
import type { MessageKey } from "@/i18n/translate";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";

type Score = number | null | undefined;

/**
 * The constant is the source of the Metric type: a name added here is at once allowed in
 * metricScore.
 */
export const METRIC_ORDER = [
  "pronunciation",
  "accuracy",
  "fluency",
  "completeness",
  "prosody",
] as const;
export type Metric = (typeof METRIC_ORDER)[number];

/** Each colour from its lowest score on. */
const SCORE_COLOR_BANDS: readonly [minimum: number, color: string][] = [
  [90, "text-green-700 dark:text-green-400"],
  [80, "text-green-600 dark:text-green-500"],
  [70, "text-lime-600 dark:text-lime-400"],
  [60, "text-yellow-600 dark:text-yellow-400"],
  [50, "text-amber-600 dark:text-amber-400"],
  [40, "text-orange-600 dark:text-orange-400"],
  [30, "text-orange-700 dark:text-orange-500"],
  [20, "text-red-600 dark:text-red-400"],
  [10, "text-red-700 dark:text-red-500"],
  [0, "text-red-800 dark:text-red-600"],
];

/**
 * Number.isFinite converts nothing, so null, undefined, NaN and the infinities all fail, while 0
 * passes as a real score.
 */
export const isScore = (score: Score): score is number => Number.isFinite(score);

export function scoreColorClass(score: Score): string {
  if (!isScore(score)) return "text-foreground";
  // The bands run from high to low, so the first minimum that is reached is the right one: 45
  // passes over 90 to 50 and stops at 40. Negative scores are raised to 0, or they would match no
  // band.
  const band = SCORE_COLOR_BANDS.find(([minimum]) => Math.max(0, score) >= minimum);
  return band?.[1] ?? "text-foreground";
}

/**
 * Lower limits that count as reached: 70 is good and 85 is excellent. The overall colour and the
 * verdict use both, praise only the second.
 */
const GOOD = 70;
const EXCELLENT = 85;

export function overallScoreColor(score: Score): string {
  if (!isScore(score)) return "text-muted-foreground";
  if (score >= EXCELLENT) return "text-green-600 dark:text-green-400";
  if (score >= GOOD) return "text-amber-600 dark:text-amber-400";
  return "text-red-600 dark:text-red-400";
}

/** The number as it came. */
export const formatScore = (score: Score): string => (isScore(score) ? String(score) : "--");

export function metricScore(
  assessment: PronunciationAssessment | null | undefined,
  metric: Metric,
): number | null {
  const score = assessment?.scores?.[metric];
  return isScore(score) ? score : null;
}

/** The verdict goes by the weakest sound: a good average would hide it. */
export function pronunciationVerdictKey(assessment: PronunciationAssessment): MessageKey | null {
  const sounds = (assessment.words ?? []).flatMap(({ phonemes }) => phonemes ?? []);
  const accuracies = sounds.map(({ accuracy }) => accuracy).filter(isScore);
  // Math.min of an empty list is Infinity, which would read as excellent. Without any scored sound
  // the overall score is used instead.
  const score =
    accuracies.length > 0 ? Math.min(...accuracies) : metricScore(assessment, "pronunciation");
  if (score === null) return null;
  if (score >= EXCELLENT) return "voice.result.excellent";
  return score >= GOOD ? "voice.result.good" : "voice.result.fair";
}

/**
 * Without a pronunciation score the 0 stands in, so there is no praise. A missing list of issues
 * counts the same as an empty one.
 */
export const deservesPraise = (assessment: PronunciationAssessment): boolean =>
  !assessment.primary_issues?.length &&
  (metricScore(assessment, "pronunciation") ?? 0) >= EXCELLENT;

const MASK_WHILE_RECORDING_MIN = 75;
const MASK_WHILE_LISTENING_MIN = 85;

/** A line that is read well already is hidden while it is spoken, so that memory gets its turn. */
export function shouldMaskLine({
  best,
  recording = false,
  listening = false,
}: {
  best?: Score;
  recording?: boolean;
  listening?: boolean;
}): boolean {
  const score = isScore(best) ? best : 0;
  // Recording is looked at first, so its lower limit holds when both states are on: 80 is then
  // hidden, though listening alone would show it.
  if (recording) return score >= MASK_WHILE_RECORDING_MIN;
  return listening && score >= MASK_WHILE_LISTENING_MIN;
}
