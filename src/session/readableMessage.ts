import { errorBody, ServiceError } from "@/api/serviceError";
import { isCodeLikeMessage } from "./membershipUpsell";

/** The transport's own words for a server that was not reached, or not this one that answered. */
export function isTransportFailure(error: unknown): boolean {
  const source = error instanceof ServiceError ? error.cause : error;
  return (
    source instanceof TypeError ||
    (source instanceof Error && source.message.startsWith("Local API "))
  );
}

/**
 * What is known about a failure in words that a person can read, else the fallback. Machine codes
 * and the texts of the transport ("Failed to fetch") are nothing to show.
 */
export function readableMessage(error: unknown, fallback: string): string {
  const { message, error: text, reason, feature, code } = errorBody(error);
  const own = error instanceof Error && !isTransportFailure(error) ? error.message : "";
  const codes = { reason, feature, error: code };
  return [message, text, own].find((candidate) => !isCodeLikeMessage(candidate, codes)) ?? fallback;
}
