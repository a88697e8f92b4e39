import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";

const SERVICE = "voiceSessionHistoryService";
const LIST_KEY = "voice-session-history";
export const VOICE_HISTORY_PAGE_SIZE = 20;

const voiceSession = {
  run_token: "",
  ...maybe({
    /** "vtt" for the tutor, "rtv" for live talk. */
    variant: "",
    /** What the service calls a variant that this application does not know. */
    kind: "",
    /** Missing when the role has been removed. */
    persona_display_name: "",
    created_at: "",
    duration_seconds: 0,
    turn_count: 0,
    provisional: false,
    report_generated: false,
    rated: false,
  }),
};
export type VoiceSessionSummary = typeof voiceSession;

async function listVoiceSessions(offset: number) {
  const { sessions, pagination } = await callService(
    SERVICE,
    { action: "list", limit: VOICE_HISTORY_PAGE_SIZE, offset },
    { sessions: [voiceSession], pagination: { has_more: false } },
  );
  return { sessions: sessions ?? [], hasMore: pagination?.has_more === true };
}

export const voiceSessionsQuery = (offset: number) =>
  queryOptions({
    queryKey: [LIST_KEY, offset],
    queryFn: () => listVoiceSessions(offset),
    staleTime: 10_000,
  });

/** All pages of the list: a rating shows there. */
export const VOICE_SESSIONS_KEY = [LIST_KEY] as const;

async function getVoiceSession(runToken: string): Promise<VoiceSessionSummary | null> {
  const payload = { action: "get", run_token: runToken };
  const { session } = await callService(SERVICE, payload, { session: voiceSession });
  return session ?? null;
}

export const voiceSessionQuery = (runToken: string) =>
  queryOptions({
    queryKey: ["voice-session-history-entry", runToken],
    queryFn: () => getVoiceSession(runToken),
    staleTime: 60_000,
    retry: false,
  });
