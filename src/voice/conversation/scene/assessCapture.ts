import { withDeadline, NoAnswerError } from "@/api/deadline";
import { RequestError } from "@/api/request";
import { errorCode } from "@/api/serviceError";
import type { ImmersiveDialogueClient } from "../../practice/api/dialogues";
import type { submitPronunciationAssessment } from "../../practice/api/rounds";
import { UPLOAD_DEADLINE_MS } from "../../practice/coach/uploadFailure";
import type { AssessmentAttempt, AssessmentJob } from "./assessmentQueue";

/** The sound of a recorded line, held until it is assessed. */
export interface PendingCapture {
  blob: Blob;
  durationMs: number;
}

export interface Assessor {
  client: Pick<ImmersiveDialogueClient, "createRound">;
  submit: typeof submitPronunciationAssessment;
  /** Undefined once the recordings were dropped: the learner has left or begun anew. */
  findCapture: (captureId: string) => PendingCapture | undefined;
  onReply: (reply: unknown) => void;
}

const lost = (message: string) => new RequestError(message, 410, null, "CAPTURE_RESOURCE_MISSING");

/**
 * What gives no answer, as when a phone leaves its Wi-Fi, counts as a gateway that gave up: it is
 * asked again.
 */
const inTime = <Reply>(request: Promise<Reply>, deadlineMs?: number) =>
  withDeadline(request, deadlineMs).catch((error: unknown) => {
    if (!(error instanceof NoAnswerError || error instanceof TypeError)) throw error;
    throw new RequestError(error.message, 504, null, "GATEWAY_TIMEOUT");
  });

/** One attempt to have a recorded line scored. */
export async function assessCapture(
  { client, submit, findCapture, onReply }: Assessor,
  job: AssessmentJob,
  attempt: AssessmentAttempt,
) {
  const capture = findCapture(job.captureId);
  if (!capture) throw lost("The recording for this line is no longer available");

  const submitTo = async (roundId: string) => {
    attempt.noteRound(roundId);
    if (findCapture(job.captureId) !== capture)
      throw lost("This assessment session was abandoned before submission");
    return inTime(submit({ roundId, requestId: job.requestId, ...capture }), UPLOAD_DEADLINE_MS);
  };
  const reply = await submitTo(attempt.roundId ?? (await openRound(client, job))).catch(
    async (error: unknown) => {
      // The line may have waited long for points, and was promised to be kept.
      if (!attempt.roundId || errorCode(error) !== "ROUND_EXPIRED") throw error;
      return submitTo(await openRound(client, job));
    },
  );
  onReply(reply);
  const { assessment } = reply;
  if (assessment?.ok !== true) {
    const message = assessment?.message || "No usable pronunciation score";
    const code = assessment?.code || "ASSESSMENT_NO_USABLE_SCORE";
    throw new RequestError(message, 422, null, code);
  }
  return { summary: assessment.scores ?? null, details: assessment };
}

async function openRound(client: Assessor["client"], job: AssessmentJob): Promise<string> {
  const { runToken, turnId, sentenceId, sentenceRef, captureId } = job;
  const line = { runToken, turnId, sentenceId, sentenceRef, captureId };
  const reply = await inTime(client.createRound(line));
  const roundId = reply.round_id || reply.round?.id;
  if (roundId) return roundId;
  const message = "The server did not return a round id";
  throw new RequestError(message, 502, reply, "ROUND_RESPONSE_INVALID");
}
