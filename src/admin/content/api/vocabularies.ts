import { queryOptions } from "@tanstack/react-query";
import { withDeadline, WRITE_DEADLINE_MS } from "@/api/deadline";
import { entityClient } from "@/api/entities";
import { CACHE_STALE_TIMES, queryKeys } from "@/api/queryKeys";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";
import { vocabularyList, type VocabularyList, wordV2, type WordV2 } from "@/words/api/records";
import { stripAdvancedContentList } from "@/words/api/wordService";

const vocabularies = entityClient<VocabularyList>("VocabularyList", vocabularyList);
const words = entityClient<WordV2>("WordV2", wordV2);

const LISTED_WORDS = 500;
const ALL_LISTS = ["vocabularyLists"];

/** The service's own vocabularies; learners' lists are nobody's business here. */
export const builtInVocabulariesQuery = () =>
  queryOptions({
    queryKey: ALL_LISTS,
    queryFn: () => vocabularies.list(),
    select: (lists) => lists.filter(({ is_custom }) => is_custom !== true),
  });

/** The words that can be ticked by hand. */
export const listedWordsQuery = () =>
  queryOptions({
    queryKey: queryKeys.adminWordList(),
    queryFn: async () => stripAdvancedContentList(await words.list("word", LISTED_WORDS)),
    staleTime: CACHE_STALE_TIMES.word,
  });

/** Words that were ticked (true) or unticked by hand. */
export type WordTicks = ReadonlyMap<string, boolean>;

/** Newly ticked words come last. Those that nobody has touched stay, whether they are listed or not. */
export function withTicks({ word_ids }: VocabularyList, ticks: WordTicks): string[] {
  const chosen = new Set(word_ids ?? []);
  for (const [id, isChosen] of ticks) {
    chosen.delete(id);
    if (isChosen) chosen.add(id);
  }
  return [...chosen];
}

export const vocabularyWordsWrite = {
  ...write(
    async ({ id, ticks }: { id: string; ticks: WordTicks }, client) => {
      // Laid over the words as they are now: older ones would undo an import, also a colleague's.
      const lists = await client.fetchQuery(builtInVocabulariesQuery());
      const vocabulary = lists.find((list) => list.id === id);
      if (!vocabulary) throw new Error("词库已不存在。");
      const word_ids = withTicks(vocabulary, ticks);
      // Without an end it would hold up the one behind it.
      return withDeadline(vocabularies.update(id, { word_ids }), WRITE_DEADLINE_MS);
    },
    () => [ALL_LISTS, ["vocabularyWords"]],
  ),
  // One after the other: the dialog may be closed during a save, and the next one would undo it.
  scope: { id: "vocabularyWords" },
};

/** Every comma separates: the format knows no quotes. */
function readCsv(text: string): Record<string, string>[] {
  const [head = "", ...lines] = text.trim().split("\n");
  const headers = head.split(",").map((header) => header.trim());
  return lines.map((line) => {
    const values = line.split(",").map((value) => value.trim());
    return Object.fromEntries(headers.map((header, index) => [header, values[index] ?? ""]));
  });
}

/** The backend finds the words in the rows; they go out as the file holds them. */
export const vocabularyFileImport = {
  ...unhurriedWrite(async ({ id, file }: { id: string; file: File }, client) => {
    const text = await file.text();
    const file_data = /\.csv$/i.test(file.name) ? readCsv(text) : (JSON.parse(text) as unknown);
    try {
      return await callService("importVocabularyWords", { vocab_id: id, file_data }, { count: 0 });
    } finally {
      // Not waited for: the next file may be chosen at once.
      for (const queryKey of [ALL_LISTS, ["vocabularyWords"], queryKeys.adminWordList()]) {
        void client.invalidateQueries({ queryKey });
      }
    }
  }),
  mutationKey: ["vocabularyFileImport"],
};
