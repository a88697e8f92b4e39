import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";
import type { ChallengeQuestion } from "./challenges";

const ANON_CHALLENGE_KEY_PREFIX = "quillmere:anonChallenge:";

/** An attempt without an account, which goes on after a reload. */
export interface AnonChallengeProgress {
  anonToken: string;
  questions: ChallengeQuestion[];
  totalCount: number;
  /** The question to answer next; null when the attempt is completed. */
  currentIndex: number | null;
  phase: "active" | "ready_to_claim" | "claimed";
  claimedEmail: string | null;
}

const anonChallengeKey = (setToken: string) => `${ANON_CHALLENGE_KEY_PREFIX}${setToken}`;

export function saveAnonChallengeProgress(setToken: string, progress: AnonChallengeProgress): void {
  if (!setToken || !progress.anonToken) return;
  const record = { ...progress, savedAt: Date.now() };
  writeStorage("local", anonChallengeKey(setToken), JSON.stringify(record));
}

export const dropAnonChallengeProgress = (setToken: string): void =>
  removeStorage("local", anonChallengeKey(setToken));

const isQuestion = (value: unknown): value is ChallengeQuestion =>
  typeof (value as ChallengeQuestion | null)?.question_id === "string";

/** Null unless the record leads to a question or to a finished attempt. */
export function readAnonChallengeProgress(setToken: string): AnonChallengeProgress | null {
  const stored = setToken && readStoredJson("local", anonChallengeKey(setToken));
  if (typeof stored !== "object" || stored === null) return null;
  const { anonToken, questions, totalCount, currentIndex, phase, claimedEmail } = stored as Record<
    keyof AnonChallengeProgress,
    unknown
  >;
  if (typeof anonToken !== "string" || !anonToken) return null;
  if (!Array.isArray(questions) || !questions.every(isQuestion)) return null;
  const isPosition =
    typeof currentIndex === "number"
      ? questions[currentIndex] !== undefined
      : currentIndex === null;
  if (!isPosition) return null;
  return {
    anonToken,
    questions,
    totalCount: Number(totalCount) || questions.length,
    currentIndex: currentIndex as number | null,
    phase: phase === "claimed" || phase === "ready_to_claim" ? phase : "active",
    claimedEmail: typeof claimedEmail === "string" ? claimedEmail : null,
  };
}
