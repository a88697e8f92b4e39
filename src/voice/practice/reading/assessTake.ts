import { RequestError } from "@/api/request";
import { newRequestId } from "@/platform/ids";
import { withRetries } from "@/platform/retry";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { type PracticeRoundReply, roundIdOf, submitPronunciationAssessment } from "../api/rounds";
import type { PcmRecording } from "../capture/pcmRecorder";
import { isRefusal } from "../coach/uploadFailure";

/** A take that the network loses is sent again: it is scored, and paid for, only once. */
const PATIENCE = { pauseMs: 500, isFinal: isRefusal };

/** Has a take scored in a round of its own. Silence has no score, and so is a failure. */
export async function assessTake(
  openRound: () => Promise<PracticeRoundReply>,
  { blob, durationMs }: PcmRecording,
): Promise<PronunciationAssessment> {
  const roundId = roundIdOf(await withRetries(openRound, PATIENCE));
  const upload = { roundId, requestId: newRequestId(), blob, durationMs };
  const { assessment } = await withRetries(() => submitPronunciationAssessment(upload), PATIENCE);
  // Without a message, so that the screen words it.
  if (!assessment?.ok) throw new RequestError("", 200, null, "ASSESSMENT_NO_USABLE_SCORE");
  return assessment;
}
