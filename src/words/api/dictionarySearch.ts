import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { queryKeys } from "@/api/queryKeys";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { wordV2, type WordV2 } from "./records";
import { stripAdvancedContent, stripAdvancedContentList } from "./wordService";

/**
 * A word of the dictionary ("primary"), or an entry of the extended dictionary ("extra"), whose id
 * is no word's id until it has been promoted.
 */
export type DictionarySearchRow = WordV2 & {
  source?: string | null;
  _tier: "primary" | "extra";
};

export interface DictionarySearchResult {
  /** The text that was searched for. */
  query: string;
  results: DictionarySearchRow[];
  /** All matches, also those beyond the limit. */
  total: number;
}

const DICTIONARY_SEARCH_LIMIT = 30;

async function searchDictionary({
  query,
  limit = DICTIONARY_SEARCH_LIMIT,
  offset = 0,
}: {
  query: string;
  limit?: number;
  offset?: number;
}): Promise<DictionarySearchResult> {
  const text = query.trim();
  if (!text) return { query: text, results: [], total: 0 };
  recordRequestDiagnostic({
    type: "dictionarySearchService.invoke",
    source: "wordService.searchDictionary",
    cacheKey: text,
    costRisk: "db",
  });
  const reply = await callService<{ results: (WordV2 & { source?: string })[]; total: number }>(
    "dictionarySearchService",
    { query: text, limit, offset },
    { results: [wordV2], total: 0 },
  );
  const results = stripAdvancedContentList(reply.results).map((row): DictionarySearchRow => ({
    ...row,
    _tier: row.source === "extra" ? "extra" : "primary",
  }));
  return { query: text, results, total: reply.total ?? 0 };
}

/** Makes an entry of the extended dictionary a word of its own. */
export async function promoteEcdictExtraWord(row: DictionarySearchRow): Promise<WordV2> {
  const word = row.word?.trim();
  if (!word) throw new Error("缺少单词文本，无法收录。");
  if (!row.id) throw new Error("未找到扩展词典原始记录，无法收录。");
  recordRequestDiagnostic({
    type: "promoteEcdictExtraWord.invoke",
    source: "wordService.promoteEcdictExtraWord",
    cacheKey: word,
    costRisk: "db",
  });
  const promoted = await callService<WordV2>("promoteEcdictExtraWord", { extra_word_id: row.id });
  return stripAdvancedContent(promoted as WordV2);
}

/** For invalidation: every cached search. */
export const DICTIONARY_SEARCH_PREFIX = ["dictionarySearch"] as const;

const stale = () => [DICTIONARY_SEARCH_PREFIX];

export const wordPromotionWrite = write(promoteEcdictExtraWord, stale);

/** Gives the id of a text's first match; an entry of the extended dictionary becomes a word for it. */
export const firstMatchWrite = write(async (query: string): Promise<string | null> => {
  const { results } = await withDeadline(searchDictionary({ query, limit: 1 }));
  const [hit] = results;
  const word = hit?._tier === "extra" ? await promoteEcdictExtraWord(hit) : hit;
  return word?.id || null;
}, stale);

/** All screens share the cached copy of a text, however many rows it was asked for. */
export const dictionarySearchQuery = (query: string, limit = DICTIONARY_SEARCH_LIMIT) =>
  queryOptions({
    queryKey: queryKeys.dictionarySearch(query),
    queryFn: () => searchDictionary({ query, limit }),
    enabled: query !== "",
    retry: 1,
  });

/** Tells an entry of the extended dictionary from a word that happens to have the same id. */
export const getSearchResultKey = (row: DictionarySearchRow) => `${row._tier}_${row.id}`;

/** The first line of the meaning. */
export const getSearchRowSummary = (row: Pick<WordV2, "translation" | "definition">): string =>
  (row.translation || row.definition || "").trim().split("\n", 1)[0]?.trim() ?? "";
