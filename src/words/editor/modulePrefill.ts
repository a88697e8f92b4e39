import { queryOptions } from "@tanstack/react-query";
import { getAdvancedContentRaw } from "../api/advancedService";
import { pickSenseFields, withRowKeys } from "../api/senseRows";
import { getWordSensesRaw, getWordSenseUsage, type WordSenseUsage } from "../api/wordSenseService";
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
