import { errorFirst } from "@/admin/kit/errorText";
import { NoAnswerError } from "@/api/deadline";
import { errorBody, errorStatus } from "@/api/serviceError";
import type { ImportErrorType, ImportProblem } from "./importRecords";

/** The first that fits decides. */
const SIGNS: readonly [ImportErrorType, RegExp][] = [
  ["rate_limit", /rate limit|429|too many/],
  ["timeout", /timeout/],
  // Each browser has words of its own for a request that never arrived.
  ["network_error", /network|failed to fetch|load failed|request failed/],
  ["validation_error", /schema|validation|enum|frequency_level|\bpos\b/],
];

const RETRYABLE: readonly ImportErrorType[] = ["rate_limit", "timeout", "network_error"];

export const isRetryable = ({ error_type }: ImportProblem) => RETRYABLE.includes(error_type);

export function readImportError(error: unknown): ImportProblem {
  if (error instanceof NoAnswerError) return { error_type: "timeout", error_message: "timeout" };
  const { error: text, message } = errorBody(error);
  const own = error instanceof Error ? error.message : "";
  // A limit may be told in any words.
  const all = [errorStatus(error), own, text, message].join(" ").toLowerCase();
  return {
    error_type: SIGNS.find(([, sign]) => sign.test(all))?.[0] ?? "create_failed",
    error_message: text || message || errorFirst("未知错误")(error),
  };
}
