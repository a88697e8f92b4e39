import { maybe, readLike } from "@/api/readLike";
import { RequestError } from "@/api/request";
import { resolveApiUrl } from "@/platform/shell";
import { voiceApiFetch } from "../../practice/api/voiceClient";

export type RealtimeMode = "free_conversation" | "realtime_translation";

/** From which language to which. */
export interface Direction {
  source: string;
  target: string;
}

const REALTIME_MODE_ENDPOINTS: Readonly<Record<RealtimeMode, { run: string; ticket: string }>> = {
  free_conversation: { run: "/practice/realtime/run", ticket: "/realtime-ticket" },
  realtime_translation: {
    run: "/practice/realtime/translation/run",
    ticket: "/realtime-translation-ticket",
  },
};

const realtimeReply = maybe({ run_token: "", ticket: "" });

async function post(
  path: string,
  json: Record<string, unknown>,
  field: keyof typeof realtimeReply,
): Promise<string> {
  const reply = await voiceApiFetch(path, { method: "POST", json });
  const value = (readLike(reply, realtimeReply) as typeof realtimeReply | null)?.[field];
  // Without a message, so that screens word it themselves.
  if (!value) throw new RequestError("", 200, reply, "VOICE_REQUEST_FAILED");
  return value;
}

export interface RealtimeRunRequest {
  mode: RealtimeMode;
  /** The same for each attempt to begin the same talk. */
  requestId: string;
  roleProfileId: string | null;
  /** For a talk without translation. */
  webSearch: boolean;
  /** For a translation. */
  direction: Direction;
}

/** Begins a talk; yields its run token. */
export function issueRealtimeRun(request: RealtimeRunRequest): Promise<string> {
  const { mode, requestId, roleProfileId, webSearch, direction } = request;
  const json = {
    request_id: requestId,
    ...(roleProfileId && { role_profile_id: roleProfileId }),
    ...(mode === "realtime_translation"
      ? { source_language: direction.source, target_language: direction.target }
      : webSearch && { web_search: true }),
  };
  return post(REALTIME_MODE_ENDPOINTS[mode].run, json, "run_token");
}

/** Opens the live connection once. */
export const fetchRealtimeTicket = (mode: RealtimeMode, runToken: string, requestId: string) =>
  post(
    REALTIME_MODE_ENDPOINTS[mode].ticket,
    { run_token: runToken, request_id: requestId },
    "ticket",
  );

function voiceRealtimeSocketUrl(ticket: string): URL {
  const url = new URL(resolveApiUrl("/api/local/voice/realtime"), window.location.origin);
  url.protocol = url.protocol.replace("http", "ws");
  url.search = `?ticket=${encodeURIComponent(ticket)}`;
  return url;
}

export const openRealtimeSocket = (ticket: string) => new WebSocket(voiceRealtimeSocketUrl(ticket));
