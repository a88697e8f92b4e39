import { getCurrentLocale } from "@/i18n/locale";
import { resolveApiUrl } from "@/platform/shell";

export class LocalApiError extends Error {
  override name = "LocalApiError";

  constructor(
    message: string,
    readonly status: number,
    readonly data: unknown,
  ) {
    super(message);
  }
}

interface ReplyEnvelope {
  ok?: unknown;
  error?: string;
  result?: unknown;
  data?: unknown;
}

export function getLocalApiBase(): string {
  return resolveApiUrl("/api/local");
}

export function getLocaleHeaders(): Record<string, string> {
  return { "X-QuillMere-Locale": getCurrentLocale() };
}

const EXCERPT_LENGTH = 180;

function notJsonMessage(call: string, contentType: string, text: string): string {
  const excerpt = text.replace(/\s+/g, " ").slice(0, EXCERPT_LENGTH);
  const what = `${call} returned ${contentType || "no Content-Type"} instead of JSON`;
  return excerpt ? `${what}: ${excerpt}` : what;
}

function parseReply(call: string, text: string): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text) as unknown;
  } catch {
    throw new Error(`${call} returned invalid JSON`);
  }
}

export async function localApiRequest<T = unknown>(
  path: string,
  { method = "POST", body }: { method?: string; body?: unknown } = {},
): Promise<T> {
  const hasBody = body !== undefined;
  const response = await fetch(`${getLocalApiBase()}${path}`, {
    method,
    credentials: "include",
    headers: {
      Accept: "application/json",
      ...getLocaleHeaders(),
      ...(hasBody ? { "Content-Type": "application/json" } : {}),
    },
    ...(hasBody ? { body: JSON.stringify(body) } : {}),
  });

  const call = `Local API ${method} ${path}`;
  const contentType = response.headers.get("Content-Type") ?? "";
  const text = await response.text();
  // An error page of a proxy is no JSON and must say so, whatever its status.
  if (!contentType.toLowerCase().includes("application/json")) {
    throw new Error(notJsonMessage(call, contentType, text));
  }

  const reply = parseReply(call, text);
  const envelope = (reply ?? {}) as ReplyEnvelope;
  if (!response.ok || envelope.ok === false) {
    const message = envelope.error || `${call} failed with HTTP ${response.status}`;
    throw new LocalApiError(message, response.status, reply);
  }
  return (envelope.result ?? envelope.data ?? reply) as T;
}

export type Payload = Record<string, unknown>;

const functionPath = (name: string) => `/functions/${encodeURIComponent(name)}/invoke`;

export function invokeFunction<T = unknown>(name: string, payload: Payload = {}): Promise<T> {
  return localApiRequest<T>(functionPath(name), { body: { payload } });
}

/** Asks the backend for records in raw form. */
export function invokeFunctionRaw<T = unknown>(name: string, payload: Payload = {}): Promise<T> {
  return localApiRequest<T>(functionPath(name), { body: { payload, raw: true } });
}
