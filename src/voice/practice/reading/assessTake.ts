import { RequestError } from "@/api/request";
import { newRequestId } from "@/platform/ids";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { type PracticeRoundReply, roundIdOf, submitPronunciationAssessment } from "../api/rounds";
import type { PcmRecording } from "../capture/pcmRecorder";
import { patiently, UPLOAD_DEADLINE_MS } from "../coach/uploadFailure";

/** Has a take scored in a round of its own. Silence has no score, and so is a failure. */
export async function assessTake(
  openRound: () => Promise<PracticeRoundReply>,
  { blob, durationMs }: PcmRecording,
): Promise<PronunciationAssessment> {
  const roundId = roundIdOf(await patiently(openRound));
  const upload = { roundId, requestId: newRequestId(), blob, durationMs };
  // One that the network loses is sent again: it is scored, and paid for, only once.
  const submit = () => submitPronunciationAssessment(upload);
  const { assessment } = await patiently(submit, UPLOAD_DEADLINE_MS);
  // Without a message, so that the screen words it.
  if (!assessment?.ok) throw new RequestError("", 200, null, "ASSESSMENT_NO_USABLE_SCORE");
  return assessment;
}
