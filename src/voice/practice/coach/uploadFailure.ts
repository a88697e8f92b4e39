import { withDeadline } from "@/api/deadline";
import { errorCode, isUnanswered } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";
import { withRetries } from "@/platform/retry";

const NOT_AVAILABLE: readonly (string | undefined)[] = [
  "ASSESSMENT_DISABLED",
  "ASSESSMENT_NOT_CONFIGURED",
  "ASSESSMENT_MODE_INVALID",
  "ASSESSMENT_MOCK_FORBIDDEN_IN_PROD",
];
const ROUND_IS_OVER: readonly (string | undefined)[] = ["ROUND_ALREADY_SUBMITTED", "ROUND_EXPIRED"];

/** Why a take has no score. */
export function uploadFailureText(error: unknown): MessageKey {
  const code = errorCode(error);
  if (code === "AUDIO_TOO_SHORT") return "voice.tooShort";
  return NOT_AVAILABLE.includes(code) ? "voice.assessUnavailable" : "voice.assessTransient";
}

export const isRoundOver = (error: unknown) => ROUND_IS_OVER.includes(errorCode(error));

/** The service has answered and means it; anything else may be the network, and another attempt helps. */
export const isRefusal = (error: unknown) => !isUnanswered(error);

/** Half a minute of sound on a poor connection. */
export const UPLOAD_DEADLINE_MS = 60_000;

/**
 * For what may be sent again without being done, or paid, twice. A connection that has died without a
 * word gives no answer: then, too, it is sent again.
 */
export const patiently = <Reply>(send: () => Promise<Reply>, deadlineMs?: number): Promise<Reply> =>
  withRetries(() => withDeadline(send(), deadlineMs), { pauseMs: 500, isFinal: isRefusal });
