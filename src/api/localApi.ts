import { getCurrentLocale } from "@/i18n/locale";
import { createRequest } from "./request";

const EXCERPT_LENGTH = 180;

/** An error page of a proxy is no JSON and must say so, whatever its status. */
async function readStrictly(response: Response, request: string): Promise<unknown> {
  const call = `Local API ${request}`;
  const contentType = response.headers.get("Content-Type") ?? "";
  const text = await response.text();
  if (!contentType.toLowerCase().includes("application/json")) {
    const excerpt = text.replace(/\s+/g, " ").slice(0, EXCERPT_LENGTH);
    const what = `${call} returned ${contentType || "no Content-Type"} instead of JSON`;
    throw new Error(excerpt ? `${what}: ${excerpt}` : what);
  }
  if (!text) return null;
  try {
    return JSON.parse(text) as unknown;
  } catch {
    throw new Error(`${call} returned invalid JSON`);
  }
}

const request = createRequest({
  base: "/api/local",
  headers: () => ({ Accept: "application/json", "X-QuillMere-Locale": getCurrentLocale() }),
  read: readStrictly,
  failure: (status, call) => `Local API ${call} failed with HTTP ${status}`,
  valueIn: ["result", "data"],
});

export const localApiRequest = <T = unknown>(
  path: string,
  { method = "POST", body }: { method?: string; body?: unknown } = {},
): Promise<T> => request<T>(path, { method, json: body });

export type Payload = Record<string, unknown>;

const functionPath = (name: string) => `/functions/${encodeURIComponent(name)}/invoke`;

export function invokeFunction<T = unknown>(name: string, payload: Payload = {}): Promise<T> {
  return localApiRequest<T>(functionPath(name), { body: { payload } });
}

/** Asks the backend for records in raw form. */
export function invokeFunctionRaw<T = unknown>(name: string, payload: Payload = {}): Promise<T> {
  return localApiRequest<T>(functionPath(name), { body: { payload, raw: true } });
}
