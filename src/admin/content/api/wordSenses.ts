import { entityClient, rawEntityClient } from "@/api/entities";
import { inChunks } from "@/platform/inChunks";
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

/** Stores deleted senses again, as new records. */
export async function recreateSenses(deleted: readonly StoredSense[]): Promise<void> {
  const rows = deleted.map(
    ({ id: _id, created_date: _made, updated_date: _changed, ...sense }) => sense,
  );
  await inChunks(rows, async (chunk) => {
    await senses.bulkCreate(chunk as Partial<NewSense>[]);
  });
}
