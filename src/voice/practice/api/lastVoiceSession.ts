import { isRecord } from "@/api/readLike";
import { readStoredJson, writeStorage } from "@/platform/storage";

const STORAGE_KEY = "quillmere.voice.lastSession";

/** The last conversation with a role, which the learner may want to go on with. */
export interface LastVoiceSession {
  kind: "tutor" | "free_conversation" | "realtime_translation";
  profileId?: string;
  /** Opens the same role again. */
  path: string;
  displayName?: string;
  ts: number;
}

export const saveLastVoiceSession = (session: Omit<LastVoiceSession, "ts">) =>
  writeStorage("local", STORAGE_KEY, JSON.stringify({ ...session, ts: Date.now() }));

export function readLastVoiceSession(): LastVoiceSession | null {
  const stored = readStoredJson("local", STORAGE_KEY);
  return isRecord(stored) && typeof stored.path === "string" && stored.path
    ? (stored as unknown as LastVoiceSession)
    : null;
}
