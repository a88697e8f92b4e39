import { errorBody, ServiceError, SESSION_ENDED } from "@/api/serviceError";
import { isCodeLikeMessage } from "./membershipUpsell";

/** "Local API POST … failed", "Voice API 502", or the name of a backend function and "failed". */
const CLIENT_TEXT = /^(Local|Voice|Tutor) API |^(Auth|Billing) request failed |^\w+ failed$/;

/** True when no server found words: it was not reached, or something else answered. */
export function isTransportFailure(error: unknown): boolean {
  const source = error instanceof ServiceError ? error.cause : error;
  return source instanceof TypeError || (error instanceof Error && CLIENT_TEXT.test(error.message));
}

/**
 * What is known about a failure in words that a person can read, else the fallback. Machine codes
 * and the texts of the transport ("Failed to fetch") are nothing to show.
 */
export function readableMessage(error: unknown, fallback: string): string {
  const { message, error: text, reason, feature, code } = errorBody(error);
  const own = error instanceof Error && !isTransportFailure(error) ? error.message : "";
  const codes = { reason, feature, error: code };
  const isReadable = (words: string | undefined) =>
    words !== SESSION_ENDED && !isCodeLikeMessage(words, codes);
  return [message, text, own].find(isReadable) ?? fallback;
}
