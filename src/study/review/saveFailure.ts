import { errorBody, errorStatus, isWithheld } from "@/api/serviceError";
import type { MessageKey, MessageParams } from "@/i18n/translate";

type SaveFailureReason = "auth" | "forbidden" | "server" | "network";

const AUTH_CODES = ["AUTH_REQUIRED", "UNAUTHENTICATED", "INVALID_SESSION", "SESSION_EXPIRED"];
const AUTH_ERRORS = [
  "Authentication required",
  "Unauthenticated",
  "Invalid session",
  "Invalid or expired session",
];

export function classifyReviewSaveError(error: unknown): SaveFailureReason {
  const status = errorStatus(error) ?? 0;
  const { code, error: name } = errorBody(error);
  if (status === 401) return "auth";
  if (status === 403) {
    const isAuth = AUTH_CODES.includes(code ?? "") || AUTH_ERRORS.includes(name ?? "");
    return isAuth ? "auth" : "forbidden";
  }
  return status >= 500 ? "server" : "network";
}

/** Whether the backend does not want the rating, whoever sends it and when. */
export const isRefusedRating = (error: unknown): boolean =>
  isWithheld(error) && classifyReviewSaveError(error) !== "auth";

export function describeSaveFailure(error: unknown, word: string): [MessageKey, MessageParams] {
  const reason = classifyReviewSaveError(error);
  const message = String(errorBody(error).message ?? "").trim();
  if (reason === "auth") return ["review.error.saveFailedWordAuth", { word }];
  if (reason === "network") return ["review.error.saveFailedWord", { word }];
  return reason === "forbidden" && message
    ? ["review.error.saveFailedWordReason", { word, reason: message }]
    : ["review.error.saveFailedWordServer", { word }];
}
