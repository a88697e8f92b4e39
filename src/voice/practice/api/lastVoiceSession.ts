import { maybe, readLike } from "@/api/readLike";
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
  const example = maybe({ path: "", displayName: "" });
  const stored = readLike(readStoredJson("local", STORAGE_KEY), example) as LastVoiceSession | null;
  return stored?.path ? stored : null;
}
