import type { SessionReport, SessionScores } from "../api/sessionReport";

const REPORT_SCORE_DIMENSIONS = [
  "fluency",
  "vocabulary",
  "accuracy",
  "engagement",
  "pronunciation",
  "intonation",
] as const satisfies readonly (keyof SessionScores)[];

/** Who has listened to the voice knows better than who has read the words. */
export function reportScoresOf({ stats, evaluation }: SessionReport) {
  const heard = stats?.audio_impression?.scores;
  const read = evaluation?.scores;
  return REPORT_SCORE_DIMENSIONS.flatMap((dimension) => {
    const score = heard?.[dimension] ?? read?.[dimension];
    const isNamed = [heard, read].some((scores) => scores?.[dimension] !== undefined);
    return isNamed ? [{ dimension, score: score ?? null }] : [];
  });
}
