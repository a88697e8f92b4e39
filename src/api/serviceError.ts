import { asText, isRecord, maybe, readLike } from "./readLike";

/** What the transports, the service clients and plain exceptions may carry, all of it optional. */
interface ErrorLike {
  message?: string;
  status?: number;
  code?: string;
  reason?: string;
  feature?: string;
  data?: unknown;
  response?: { status?: number; data?: unknown };
}

export interface ErrorBody {
  message?: string;
  error?: string;
  code?: string;
  reason?: string;
  feature?: string;
  status?: number;
  membership_required?: boolean;
  /** The AI task that the failure is about. */
  task_key?: string;
  [field: string]: unknown;
}

export const asErrorLike = (error: unknown): ErrorLike =>
  typeof error === "object" && error !== null ? error : {};

/** The text of a failure, which a service may also put into a record. */
export const failureText = (error: unknown): string =>
  asText(isRecord(error) ? error.message : error);

const errorTexts = maybe({
  message: "",
  error: "",
  code: "",
  reason: "",
  feature: "",
  task_key: "",
});

/** The reply body of a failed request, or an empty record. */
export function errorBody(error: unknown): ErrorBody {
  const { data, response } = asErrorLike(error);
  const body = data ?? response?.data;
  return isRecord(body) ? (readLike(body, errorTexts) as ErrorBody) : {};
}

export function errorStatus(error: unknown): number | undefined {
  const { status, response } = asErrorLike(error);
  return status ?? response?.status;
}

/** The answer got lost, or the backend broke in the middle: it may have done its work all the same. */
export const isUnanswered = (error: unknown): boolean => (errorStatus(error) ?? 500) >= 500;

/** The machine code of a failure, wherever it stands. */
export function errorCode(error: unknown): string | undefined {
  return errorBody(error).code ?? asErrorLike(error).code;
}

export class ServiceError extends Error {
  override name = "ServiceError";
  readonly status: number | undefined;
  readonly reason: string | undefined;
  readonly feature: string | undefined;
  readonly data: ErrorBody;

  constructor(error: unknown, fallbackMessage: string) {
    const source = asErrorLike(error);
    const body = errorBody(error);
    super(body.message || body.error || source.message || fallbackMessage, { cause: error });
    this.status = errorStatus(error);
    this.reason = body.reason ?? source.reason;
    this.feature = body.feature ?? source.feature;
    this.data = body;
  }
}

export function toServiceError(error: unknown, fallbackMessage: string): ServiceError {
  return new ServiceError(error, fallbackMessage);
}

/** What requests say once the session has ended. People are told so by a notice of its own. */
export const SESSION_ENDED = "Authentication required";

export function isAuthRequiredError(error: unknown): boolean {
  return (
    errorStatus(error) === 401 ||
    asErrorLike(error).message === SESSION_ENDED ||
    errorBody(error).error === SESSION_ENDED
  );
}

/**
 * Whether a record that was asked for is not to be had: asking again cannot help. After a sign-in it can,
 * and a moment later where too many have asked at once.
 */
export const isWithheld = (error: unknown): boolean =>
  !isUnanswered(error) && !isAuthRequiredError(error) && errorStatus(error) !== 429;
