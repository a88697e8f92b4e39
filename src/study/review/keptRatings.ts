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

/** Missing without https, and then nobody knows of other pages. */
const locks = navigator.locks as LockManager | undefined;
const lockName = (id: string) => `${STORAGE_KEY}:${id}`;
// Held for as long as the page lives.
locks?.request(lockName(pageId), () => new Promise(() => {})).catch(() => undefined);

/** A page that is being loaded anew needs a moment to go. */
const LEAVING_MS = 1000;

async function isOpen(id: string): Promise<boolean> {
  const { held = [] } = (await locks?.query()) ?? {};
  return held.some(({ name }) => name === lockName(id));
}

/** Whether a page has gone for good: an open one sends its ratings by itself. */
async function isGone(id: string): Promise<boolean> {
  if (!(await isOpen(id))) return true;
  await new Promise((resolve) => setTimeout(resolve, LEAVING_MS));
  return !(await isOpen(id));
}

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

const keptFor = (email: string) => readKept().filter((rating) => rating.email === email);

export const hasKeptRatings = (email: string): boolean => keptFor(email).length > 0;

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

async function takeOver(email: string, id: string): Promise<boolean> {
  if (!(await isGone(id))) return false;
  const kept = readKept();
  const isLeft = (rating: KeptRating) => rating.email === email && rating.pageId === id;
  // A browser that starts opens its pages side by side, and another one may have been quicker.
  if (!kept.some(isLeft)) return false;
  writeKept(kept.map((rating) => (isLeft(rating) ? { ...rating, pageId } : rating)));
  return true;
}

/**
 * The ratings that other pages have not saved, and whether this page answers for them from now on.
 * Some may have arrived after all: the backend knows them by their round.
 */
export function takeKeptRatings(email: string) {
  const kept = keptFor(email).toSorted((a, b) => a.entry.ratedAt - b.entry.ratedAt);
  const pages = new Map<string, Promise<boolean>>();
  const ratings = kept.map(({ entry, pageId: id }) => {
    // Of every page, also where a later rating counts: the outdated one must not come back.
    const isOurs = pages.get(id) ?? takeOver(email, id);
    pages.set(id, isOurs);
    return { entry, isOurs };
  });
  // Two pages can have rated the same word: the last rating counts.
  return [...new Map(ratings.map((rating) => [rating.entry.saveId, rating])).values()];
}
