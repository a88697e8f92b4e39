import { queryOptions } from "@tanstack/react-query";
import { entityClient, rawEntityClient } from "@/api/entities";
import { CACHE_STALE_TIMES, QUERY_KEY_PREFIXES, queryKeys } from "@/api/queryKeys";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite } from "@/api/write";
import { newRequestId } from "@/platform/ids";
import { wordSense, type WordSense } from "./records";

/** A word record or its id. */
export type WordOrId = string | { id?: string | null } | null | undefined;

const idOf = (word: WordOrId): string => (typeof word === "string" ? word : word?.id) || "";

export async function getWordSenses(word: WordOrId): Promise<WordSense[]> {
  const wordId = idOf(word);
  if (!wordId) return [];
  const source = "wordSenseService.getWordSenses";
  recordRequestDiagnostic({ type: "WordSense.filter", source, wordId, costRisk: "db" });
  const senses = await entityClient("WordSense", wordSense).filter({ word_id: wordId });
  const found = senses.length > 0;
  recordRequestDiagnostic({
    type: found ? "WordSense.cacheHit" : "WordSense.cacheMiss",
    source,
    wordId,
    fromCache: found,
  });
  return senses;
}

/**
 * Only reads. A screen that also wants missing senses to be made takes `useWordSenses`, which
 * shares this query.
 */
export const wordSensesQuery = (word: WordOrId) =>
  queryOptions({
    queryKey: queryKeys.wordSenses(idOf(word)),
    queryFn: () => getWordSenses(word),
    enabled: Boolean(idOf(word)),
    staleTime: CACHE_STALE_TIMES.wordSenses,
  });

export async function getWordSensesRaw(word: WordOrId): Promise<WordSense[]> {
  const wordId = idOf(word);
  if (!wordId) return [];
  recordRequestDiagnostic({
    type: "WordSense.filter",
    source: "wordSenseService.getWordSensesRaw",
    wordId,
    costRisk: "db",
  });
  return (await rawEntityClient<WordSense>("WordSense").filter({ word_id: wordId })) ?? [];
}

/** The senses as the text tasks take them. */
export const toSensePromptRows = (senses: readonly WordSense[] | null | undefined) =>
  (senses ?? []).map((sense, index) => ({
    sense_id: sense.id,
    input_order: index + 1,
    pos: sense.pos,
    meaning_zh: sense.meaning_cn,
    meaning_en: sense.meaning_en,
    frequency_level: sense.frequency_level,
  }));

/** How many records refer to a sense. */
export type SenseUsage = Partial<
  Record<
    "learner_progress" | "questions" | "sentences" | "batch_items" | "import_queue" | "total",
    number
  >
>;

/** By sense id. */
export type WordSenseUsage = Record<string, SenseUsage>;

export async function getWordSenseUsage(word: WordOrId): Promise<WordSenseUsage> {
  const wordId = idOf(word);
  if (!wordId) return {};
  const reply = await callService<{ usage: WordSenseUsage }>("getWordSenseUsage", {
    word_id: wordId,
  });
  return reply.usage ?? {};
}

export interface WordSenseMergeResult {
  deleted?: { questions?: number };
  moved?: { learner_progress?: number; sentences?: number };
}

/** Moves what refers to the merged senses onto the kept one and deletes the merged ones. */
export async function mergeWordSenses(
  word: WordOrId,
  fromSenseIds: readonly string[],
  intoSenseId: string,
): Promise<WordSenseMergeResult> {
  const wordId = idOf(word);
  if (!wordId) throw new Error("缺少单词信息，无法合并义项。");
  const merged = [...new Set(fromSenseIds.filter(Boolean))];
  if (merged.length === 0) throw new Error("没有要合并的义项。");
  if (!intoSenseId) throw new Error("请选择要保留的义项。");
  return callService<WordSenseMergeResult>("mergeWordSenses", {
    word_id: wordId,
    from_sense_ids: merged,
    into_sense_id: intoSenseId,
  });
}

export interface RegenerateSummary {
  senses?: WordSense[];
  deleted_count?: number;
  created_count?: number;
  skip_reasons?: string[];
  ai_called?: boolean;
  error?: string;
  error_message?: string;
}

/** Replaces all senses of a word by newly generated ones. */
async function regenerateWordSenses(wordId: string): Promise<RegenerateSummary> {
  recordRequestDiagnostic({
    type: "generateWordSenses",
    source: "wordSenseService.regenerateWordSenses",
    wordId,
    triggeredBy: "full replace regenerate",
    costRisk: "ai",
  });
  const summary = await callService<RegenerateSummary>("generateWordSenses", {
    word_id: wordId,
    request_id: newRequestId(),
    force_regenerate: true,
  });
  if (summary.error) throw new Error(summary.error_message || summary.error);
  return summary;
}

const staleSenses = (wordId: string) => () => [
  QUERY_KEY_PREFIXES.word(wordId),
  QUERY_KEY_PREFIXES.wordSenses(wordId),
];

/** By its key, whoever comes back to the word sees that its senses are still being made. */
export const senseRegenerationWrite = (wordId: string) => ({
  ...unhurriedWrite(() => regenerateWordSenses(wordId), staleSenses(wordId)),
  mutationKey: ["senseRegeneration", wordId],
});
