import { queryOptions } from "@tanstack/react-query";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { write } from "@/api/write";
import { getAdvancedContentRaw, updateAdvancedContentModule } from "../api/advancedService";
import { saveManualWordSenses, type SenseSaveSummary } from "../api/manualSenses";
import type { WordV2 } from "../api/records";
import { pickSenseFields, withRowKeys } from "../api/senseRows";
import {
  getWordSensesRaw,
  getWordSenseUsage,
  mergeWordSenses,
  type WordSenseUsage,
} from "../api/wordSenseService";
import type { ModuleDraft } from "./moduleDraft";

interface ModulePrefill {
  draft: ModuleDraft;
  /** Null when it could not be read. */
  usage: WordSenseUsage | null;
}

async function loadSenses(wordId: string): Promise<ModulePrefill> {
  const [senses, usage] = await Promise.all([
    getWordSensesRaw(wordId),
    getWordSenseUsage(wordId).catch(() => null),
  ]);
  return {
    draft: { mode: "structured", rows: withRowKeys(senses.map(pickSenseFields)) },
    usage,
  };
}

async function loadAdvancedModule(wordId: string, moduleKey: string): Promise<ModulePrefill> {
  const { advanced_content } = await getAdvancedContentRaw(wordId);
  const text = JSON.stringify(advanced_content?.[moduleKey] ?? null, null, 2);
  return { draft: { mode: "json", text }, usage: {} };
}

/** Read anew for each opening of the editor, and never again behind the back of who is editing. */
export const modulePrefillQuery = (wordId: string, moduleKey: string) =>
  queryOptions({
    queryKey: ["modulePrefill", wordId, moduleKey],
    queryFn: async () => {
      try {
        return await (moduleKey === "senses"
          ? loadSenses(wordId)
          : loadAdvancedModule(wordId, moduleKey));
      } catch (error) {
        console.error("[ModuleEditDialog] prefill failed", error);
        throw error;
      }
    },
    staleTime: Infinity,
    gcTime: 0,
  });

const stale = (wordId: string) => [
  QUERY_KEY_PREFIXES.word(wordId),
  QUERY_KEY_PREFIXES.wordSenses(wordId),
];

/**
 * Stores the edited content. For senses, gives what has become of them. By its key, an editor that is
 * opened meanwhile knows that the word is still being saved.
 */
export const moduleWrite = (word: WordV2, moduleKey: string) => ({
  ...write(
    async (content: unknown, client): Promise<SenseSaveSummary | null> => {
      if (moduleKey === "senses") return (await saveManualWordSenses(word, content)).saveSummary;
      await updateAdvancedContentModule(word.id, moduleKey, content, client);
      return null;
    },
    () => stale(word.id),
  ),
  mutationKey: ["moduleWrite", word.id],
});

/** What refers to one sense goes over to the other. The editor reads the senses anew. */
export const senseMergeWrite = (wordId: string) =>
  write(
    ({ from, into }: { from: string; into: string }) => mergeWordSenses(wordId, [from], into),
    () => [...stale(wordId), modulePrefillQuery(wordId, "senses").queryKey],
  );
