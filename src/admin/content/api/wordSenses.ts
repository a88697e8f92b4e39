import { entityClient, rawEntityClient } from "@/api/entities";
import { CHUNK_SIZE, inChunks } from "@/platform/inChunks";
import type { FrequencyRank } from "./answerFormat";

/** A sense as the import writes it. */
export interface NewSense {
  word_id: string;
  word: string;
  pos: string;
  meaning_cn: string;
  meaning_en: string;
  frequency_rank: FrequencyRank;
  frequency_level: "core" | "common" | "secondary" | "rare";
  source: "batch_import";
  batch_id: string;
}

/** A sense as the backend holds it, with fields that only the backend knows. */
export type StoredSense = Record<string, unknown> & { id: string; word_id: string; word?: string };

const senses = entityClient<NewSense & { id?: string | null }>("WordSense");
const storedSenses = rawEntityClient<StoredSense>("WordSense");

const MAX_SENSES = 5000;

const sensesOf = (word_id: string | { $in: readonly string[] }) =>
  storedSenses.filter({ word_id }, "created_date", MAX_SENSES);

async function sensesOfChunk(wordIds: readonly string[]): Promise<StoredSense[]> {
  const found = await sensesOf({ $in: wordIds }).catch(() => null);
  // A full reply may have been cut off.
  if (found && found.length < MAX_SENSES) return found;
  const each: StoredSense[] = [];
  for (const wordId of wordIds) {
    // oxlint-disable-next-line no-await-in-loop -- a hundred requests at once would be refused
    each.push(...(await sensesOf(wordId)));
  }
  return each;
}

export const listSensesOfWords = (wordIds: readonly string[]): Promise<StoredSense[]> =>
  inChunks([...new Set(wordIds)], sensesOfChunk);

export async function hasSameSense(sense: NewSense): Promise<boolean> {
  const { word_id, pos, meaning_cn, meaning_en } = sense;
  const same = { word_id, pos, meaning_cn, meaning_en };
  return (await storedSenses.filter(same, "created_date", 1)).length > 0;
}

export const createSense = (sense: NewSense) => senses.create(sense);

export async function deleteSensesOfWords(wordIds: readonly string[]): Promise<void> {
  // What fails leaves the rest alone.
  await inChunks([...new Set(wordIds)], async (chunk) => {
    await senses.deleteMany({ word_id: { $in: chunk } });
  });
}

/**
 * Stores deleted senses again, as new records. Those of one word go together: should a piece be refused,
 * a word has all of its senses or none.
 */
export async function recreateSenses(deleted: readonly StoredSense[]): Promise<void> {
  const words = new Map<string, Partial<NewSense>[]>();
  for (const { id: _id, created_date: _made, updated_date: _changed, ...sense } of deleted) {
    words.set(sense.word_id, [...(words.get(sense.word_id) ?? []), sense as Partial<NewSense>]);
  }
  let piece: Partial<NewSense>[] = [];
  for (const rows of words.values()) {
    if (piece.length > 0 && piece.length + rows.length > CHUNK_SIZE) {
      // oxlint-disable-next-line no-await-in-loop -- at once they would be refused
      await senses.bulkCreate(piece);
      piece = [];
    }
    piece.push(...rows);
  }
  if (piece.length > 0) await senses.bulkCreate(piece);
}
