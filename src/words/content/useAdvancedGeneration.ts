import { useQueryClient, type UseQueryResult } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { getPromptNotConfiguredMessage, runTextTask } from "@/api/textTask";
import { useI18n } from "@/i18n/I18nProvider";
import {
  generateInitialAdvancedContent,
  updateAdvancedContent,
  type AdvancedContentResult,
} from "../api/advancedService";
import type { AdvancedContent, WordV2 } from "../api/records";
import { asRecord } from "../api/wordDetails";
import { getWordSensesRaw, toSensePromptRows } from "../api/wordSenseService";

const TASK_KEY = "generate_text";

interface GenerationOptions {
  word: WordV2;
  wordId: string;
  /** The query of the word's advanced content. */
  stored: UseQueryResult<AdvancedContentResult>;
  onRegenerate: ((content: AdvancedContent | null) => void) | undefined;
}

export function useAdvancedGeneration({ word, wordId, stored, onRegenerate }: GenerationOptions) {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const [isGenerating, setIsGenerating] = useState(false);
  // Read while rendering: only then does a change of them render again.
  const { isError, isFetching, refetch } = stored;

  const runGeneration = async (save: typeof updateAdvancedContent, triggeredBy: string) => {
    const senses = await getWordSensesRaw(word.id);
    recordRequestDiagnostic({
      type: "generateAdvancedContent",
      source: "AdvancedTab.runGeneration",
      wordId,
      triggeredBy,
      costRisk: "ai",
    });
    const reply = await runTextTask(TASK_KEY, "generate_advanced_content", {
      word_text: word.word,
      senses_json: JSON.stringify(toSensePromptRows(senses)),
    });
    const content = asRecord(asRecord(reply).advanced_content);
    if (Object.keys(content).length === 0) throw new Error("The AI wrote no advanced content");
    onRegenerate?.(await save(wordId, content, queryClient));
    // Joins the refresh that the save has started: until it is here, nothing seems generated.
    await refetch({ cancelRefetch: false });
  };

  const attempt = async (work: () => Promise<void>) => {
    setIsGenerating(true);
    try {
      await work();
    } catch (error) {
      console.error("Advanced content generation failed:", error);
      toast.error(getPromptNotConfiguredMessage(error, TASK_KEY) ?? t("advanced.generateFailed"));
    } finally {
      setIsGenerating(false);
    }
  };

  return {
    isGenerating,

    generate: () =>
      void attempt(async () => {
        // Content that merely failed to load, or is still on its way, must not be written over.
        if (isError || isFetching) {
          const { data } = await refetch({ cancelRefetch: false, throwOnError: true });
          if (data?.advanced_content) return;
        }
        await runGeneration(generateInitialAdvancedContent, "member generate");
      }),

    regenerate: () => void attempt(() => runGeneration(updateAdvancedContent, "admin regenerate")),
  };
}
