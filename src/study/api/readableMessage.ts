import { errorBody } from "@/api/serviceError";
import { isCodeLikeMessage } from "@/session/membershipUpsell";

/**
 * What the backend says about a failure in words, else the fallback. Machine codes and the texts
 * of the transport ("Failed to fetch") are nothing for a learner to read.
 */
export function getReadableMessage(error: unknown, fallback: string): string {
  const { message, error: text, reason, feature, code } = errorBody(error);
  const codes = { reason, feature, error: code };
  return [message, text].find((candidate) => !isCodeLikeMessage(candidate, codes)) ?? fallback;
}
