/*
 * Posts the averages, counts and line scores of a finished report under its run token, with null
 * as the pronunciation of a line that has no score.
 */
import { voiceApiFetch } from "../../practice/api/voiceClient";
import type { SceneReport } from "./sceneReport";

/** Keeps the result of a whole dialogue. Resolves to the best average before it, 0 without any. */
export async function submitConversationSession(
  runToken: string,
  report: SceneReport,
): Promise<number> {
  const reply = await voiceApiFetch<{ previous_best?: unknown } | null>(
    "/practice/conversation/session",
    {
      method: "POST",
      json: {
        run_token: runToken,
        average_pronunciation: report.averages.pronunciation,
        total_turns: report.totalLearnerTurns,
        scored_count: report.scoredCount,
        failed_count: report.failedCount,
        line_scores: report.lines.map(({ position, sentenceId, status, assessment }) => ({
          position,
          sentence_id: sentenceId,
          status,
          pronunciation: assessment?.scores?.pronunciation ?? null,
        })),
      },
    },
  );
  // A missing reply or field becomes NaN and null becomes 0, and `||` turns both into 0. A numeric
  // string such as "87" counts as 87.
  return Number(reply?.previous_best) || 0;
}
