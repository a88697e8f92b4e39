import { newRequestId } from "@/platform/ids";
import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";
import type { ReviewSaveEntry } from "./reviewItem";

const STORAGE_KEY = "quillmere:unsavedRatings";
const MAX_AGE_MS = 30 * 24 * 60 * 60 * 1000;

interface KeptRating {
  email: string;
  pageId: string;
  entry: ReviewSaveEntry;
}

/** Several pages can be open at once, and each answers for its own ratings. */
const pageId = newRequestId();

/** What an account that never comes back has left is not kept for ever. */
const isUsable = (kept: { email?: string; entry?: Partial<ReviewSaveEntry> } | null) =>
  Boolean(
    kept?.email &&
    kept.entry?.saveId &&
    kept.entry.item?.word?.id &&
    kept.entry.missed?.ids &&
    Date.now() - (kept.entry.ratedAt ?? 0) < MAX_AGE_MS,
  );

function readKept(): KeptRating[] {
  const kept = readStoredJson("local", STORAGE_KEY);
  return Array.isArray(kept) ? (kept as KeptRating[]).filter(isUsable) : [];
}

function writeKept(kept: readonly KeptRating[]): void {
  if (kept.length === 0) removeStorage("local", STORAGE_KEY);
  else writeStorage("local", STORAGE_KEY, JSON.stringify(kept));
}

/** Only marked senses are sent with their whole word, and hundreds of words would fill the storage. */
function withoutDetails(entry: ReviewSaveEntry): ReviewSaveEntry {
  if (entry.missed.ids.length > 0) return entry;
  const { id, word } = entry.item.word;
  return { ...entry, item: { ...entry.item, word: { id, word } } };
}

/** Phones end a page in the background without asking, and what it had not saved would be gone. */
export function keepRatings(email: string, entries: readonly ReviewSaveEntry[]): void {
  const others = readKept().filter((kept) => kept.email !== email || kept.pageId !== pageId);
  const own = entries.map((entry) => ({ email, pageId, entry: withoutDetails(entry) }));
  writeKept([...others, ...own]);
}

/**
 * The ratings that earlier pages left behind; from now on this page answers for them. Some may have
 * arrived after all: the backend knows them by their round.
 */
export function takeKeptRatings(email: string): ReviewSaveEntry[] {
  const kept = readKept();
  writeKept(kept.map((rating) => (rating.email === email ? { ...rating, pageId } : rating)));
  const entries = kept
    .filter((rating) => rating.email === email)
    .map(({ entry }) => entry)
    .toSorted((a, b) => a.ratedAt - b.ratedAt);
  // Two pages can have rated the same word: the last rating counts.
  return [...new Map(entries.map((entry) => [entry.saveId, entry])).values()];
}
