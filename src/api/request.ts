import { resolveApiUrl } from "@/platform/shell";
import { asText } from "./readLike";
import { failureText, isAuthRequiredError, SESSION_ENDED } from "./serviceError";
import { isSessionLost, noteRefusedSession } from "./sessionOwner";

/** What every failed call of the backend throws, unless there was no reply at all. */
export class RequestError extends Error {
  override name = "RequestError";

  constructor(
    message: string,
    readonly status: number,
    /** The reply's body. */
    readonly data: unknown,
    readonly code?: string,
  ) {
    super(message);
  }
}

/** How one service of the backend is asked, and what its replies mean. */
interface Service {
  /** The beginning of its paths, such as "/api/billing". */
  base: string;
  /** Sent with every request. Read each time, since the language may have changed. */
  headers?: () => Record<string, string>;
  credentials?: RequestCredentials;
  /** The body of a reply. Without it, what is no JSON counts as null. */
  read?: (response: Response, call: string) => Promise<unknown>;
  /** Only the status tells a failure; usually `ok: false` under a good one does too. */
  trustsStatus?: boolean;
  /** The text of a failure that brings none. `call` is such as "POST /plans". */
  failure: (status: number, call: string) => string;
  /** Where a failure has its machine code, and the code of one without. */
  code?: { field: string; fallback?: string };
  /** The value is the first of these fields that has one, else the whole body. */
  valueIn?: readonly string[];
}

export interface JsonRequest extends Omit<RequestInit, "headers"> {
  headers?: Record<string, string>;
  /** Becomes the body. Absent fields are left out. */
  json?: unknown;
  /** Asks whose session it is, or begins or ends one. */
  anySession?: boolean;
  /** May be refused for a wrong password, which says nothing about the session. */
  checksPassword?: boolean;
}

export const readJson = (response: Response): Promise<unknown> =>
  response.json().catch(() => null) as Promise<unknown>;

/** The one way to the backend. Each service has a function of its own, made here. */
export function createRequest(service: Service) {
  const { base, headers, credentials = "include", read = readJson, valueIn = [] } = service;

  const refuse = (error: RequestError, { anySession, checksPassword }: JsonRequest): never => {
    if (!anySession && !checksPassword && isAuthRequiredError(error)) noteRefusedSession();
    throw error;
  };

  const send = (path: string, request: JsonRequest) => {
    const { json, anySession, checksPassword: _, ...options } = request;
    // As if the session had ended, which for this page it has.
    if (!anySession && isSessionLost()) refuse(new RequestError(SESSION_ENDED, 401, null), request);
    const hasJson = json !== undefined;
    return fetch(resolveApiUrl(base + path), {
      credentials,
      ...options,
      headers: {
        ...(hasJson && { "Content-Type": "application/json" }),
        ...headers?.(),
        ...options.headers,
      },
      ...(hasJson && { body: JSON.stringify(json) }),
    });
  };

  /** `begun`: the reply to a request that is on its way already. */
  return async <T = unknown>(
    path: string,
    options: JsonRequest = {},
    begun?: Promise<Response>,
  ): Promise<T> => {
    const response = await (begun ?? send(path, options));
    const call = `${options.method ?? "GET"} ${path}`;
    const body = await read(response, call);
    const fields = (typeof body === "object" && body !== null ? body : {}) as Record<
      string,
      unknown
    >;
    if (!response.ok || (!service.trustsStatus && fields.ok === false)) {
      const message = failureText(fields.error) || service.failure(response.status, call);
      const code = service.code && (asText(fields[service.code.field]) || service.code.fallback);
      return refuse(new RequestError(message, response.status, body, code), options);
    }
    const value = valueIn.map((field) => fields[field]).find((held) => (held ?? null) !== null);
    return (value ?? body) as T;
  };
}
