import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";
import type { ReviewSaveEntry } from "./reviewItem";

const DAY_MS = 24 * 60 * 60 * 1000;

const storageKey = (email: string) => `quillmere:unsavedRatings:${email}`;

/** Phones end a page in the background without asking, and what it had not saved would be gone. */
export function keepRatings(email: string, entries: readonly ReviewSaveEntry[]): void {
  if (entries.length === 0) removeStorage("local", storageKey(email));
  else writeStorage("local", storageKey(email), JSON.stringify({ keptAt: Date.now(), entries }));
}

const isComplete = (entry: Partial<ReviewSaveEntry> | null) =>
  Boolean(entry?.saveId && entry.reviewRunId && entry.item?.word?.id && entry.missed?.ids);

/**
 * The ratings that the last page left behind. Some may have arrived after all; the backend knows
 * them by their round. After a day the word has waited too long for its old rating.
 */
export function takeKeptRatings(email: string): ReviewSaveEntry[] {
  const kept = readStoredJson("local", storageKey(email)) as {
    keptAt?: number;
    entries?: ReviewSaveEntry[];
  } | null;
  removeStorage("local", storageKey(email));
  const isRecent = Date.now() - (kept?.keptAt ?? 0) < DAY_MS;
  return isRecent && Array.isArray(kept?.entries) ? kept.entries.filter(isComplete) : [];
}
