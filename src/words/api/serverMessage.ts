import { errorBody, ServiceError } from "@/api/serviceError";
import { isCodeLikeMessage } from "@/session/membershipUpsell";

/** The transport's own words for a server that was not reached, or not this one that answered. */
function isTransportFailure(error: unknown): boolean {
  const source = error instanceof ServiceError ? error.cause : error;
  return (
    source instanceof TypeError ||
    (source instanceof Error && source.message.startsWith("Local API "))
  );
}

/**
 * What is known about a failure in words that a person can read. Empty for machine codes and for
 * failures of the transport: the screen has a text of its own for those.
 */
export function serverMessage(error: unknown): string {
  const { message, error: text } = errorBody(error);
  const own = error instanceof Error && !isTransportFailure(error) ? error.message : "";
  return [message, text, own].find((candidate) => !isCodeLikeMessage(candidate, {})) ?? "";
}
