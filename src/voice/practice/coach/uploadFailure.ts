import { errorCode, errorStatus } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";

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
export const isRefusal = (error: unknown) => (errorStatus(error) ?? 500) < 500;
