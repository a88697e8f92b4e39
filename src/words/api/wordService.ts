import { queryOptions } from "@tanstack/react-query";
import { entityClient, rawEntityClient, type EntityClient } from "@/api/entities";
import { CACHE_STALE_TIMES, queryKeys } from "@/api/queryKeys";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { CHUNK_SIZE, inChunks } from "@/platform/inChunks";
import { wordV2, type WordV2 } from "./records";

/** Advanced content can be large; only its own query holds it, never a word in the cache. */
export function stripAdvancedContent<T>(record: T): T {
  if (typeof record !== "object" || record === null) return record;
  const { advanced_content: _dropped, ...rest } = record as T & { advanced_content?: unknown };
  return rest as T;
}

export const stripAdvancedContentList = <T>(records: readonly T[] | null | undefined): T[] =>
  Array.isArray(records) ? records.map(stripAdvancedContent) : [];

async function getWord(wordId: string): Promise<WordV2 | null> {
  if (!wordId) return null;
  recordRequestDiagnostic({ type: "WordV2.get", source: "wordService", wordId, costRisk: "db" });
  const word = await entityClient<WordV2>("WordV2", wordV2).get(wordId);
  return word && stripAdvancedContent(word);
}

/** Give the route's id as it is: without one nothing is asked. */
export const wordQuery = (wordId: string = "") =>
  queryOptions({
    queryKey: queryKeys.word(wordId),
    queryFn: () => getWord(wordId),
    enabled: Boolean(wordId),
    staleTime: CACHE_STALE_TIMES.word,
    // In another language it is another copy. Until that is there, the page stays as it is, with
    // what has been typed on it.
    placeholderData: (inSight: WordV2 | null | undefined) =>
      inSight?.id === wordId ? inSight : undefined,
  });

/** The word that is written exactly so, apart from blanks around it. */
export async function getWordByText(text: string): Promise<WordV2 | null> {
  const word = text.trim();
  if (!word) return null;
  recordRequestDiagnostic({
    type: "WordV2.filter",
    source: "wordService.getWordByText",
    cacheKey: word,
    costRisk: "db",
  });
  const [found] = await entityClient<WordV2>("WordV2", wordV2).filter({ word });
  return stripAdvancedContent(found ?? null);
}

/** The words in the order of the ids, repeats included; ids that are not found are left out. */
export async function fetchWordsByIdsInChunks(
  wordIds: readonly (string | null | undefined)[],
  client: Pick<EntityClient<WordV2>, "filter">,
  source: string,
): Promise<WordV2[]> {
  const wanted = wordIds.filter((id) => typeof id === "string" && id !== "") as string[];
  const distinct = [...new Set(wanted)];
  const found = new Map<string, WordV2>();

  await inChunks(distinct, async (chunk) => {
    recordRequestDiagnostic({
      type: "WordV2.filter",
      source,
      cacheKey: `ids:${chunk.length}`,
      costRisk: "db",
    });
    const words = await client.filter({ id: { $in: chunk } }, "word", CHUNK_SIZE);
    for (const word of words ?? []) found.set(word.id, stripAdvancedContent(word));
  });
  return wanted.flatMap((id) => found.get(id) ?? []);
}

const getWordsByIds = (wordIds: readonly (string | null | undefined)[]) =>
  fetchWordsByIdsInChunks(
    wordIds,
    entityClient<WordV2>("WordV2", wordV2),
    "wordService.getWordsByIds",
  );

export const getWordsByIdsRaw = (wordIds: readonly (string | null | undefined)[]) =>
  fetchWordsByIdsInChunks(wordIds, rawEntityClient("WordV2"), "wordService.getWordsByIdsRaw");

/** For one page of a list. Lists of the same words in another order share the cached copy. */
export const wordsQuery = (wordIds: readonly string[]) =>
  queryOptions({
    queryKey: queryKeys.words(wordIds),
    queryFn: () => getWordsByIds(wordIds),
    staleTime: CACHE_STALE_TIMES.word,
    select: (words) => {
      const byId = new Map(words.map((word) => [word.id, word]));
      return wordIds.flatMap((id) => byId.get(id) ?? []);
    },
  });
