import { errorBody } from "@/api/serviceError";
import { isCodeLikeMessage } from "@/session/membershipUpsell";

/** What the backend wrote for people about a refusal, else the fallback. */
export function refusalText(error: unknown, fallback: string): string {
  const { message = "" } = errorBody(error);
  return isCodeLikeMessage(message, {}) ? fallback : message;
}
