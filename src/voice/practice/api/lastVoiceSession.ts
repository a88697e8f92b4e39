import { maybe, readLike } from "@/api/readLike";
import { sessionOwner } from "@/api/sessionOwner";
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
  /** Whose it was. */
  owner?: string | undefined;
}

export const saveLastVoiceSession = (session: Omit<LastVoiceSession, "ts" | "owner">) =>
  writeStorage(
    "local",
    STORAGE_KEY,
    JSON.stringify({ ...session, ts: Date.now(), owner: sessionOwner() }),
  );

export function readLastVoiceSession(): LastVoiceSession | null {
  const example = maybe({ path: "", displayName: "" });
  const stored = readLike(readStoredJson("local", STORAGE_KEY), example) as LastVoiceSession | null;
  const isOthers = Boolean(stored?.owner) && stored?.owner !== sessionOwner();
  return stored?.path && !isOthers ? stored : null;
}
