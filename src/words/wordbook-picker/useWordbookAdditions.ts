import { useMutation, useQueryClient } from "@tanstack/react-query";
import { toast } from "sonner";
import { queryKeys } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import {
  addWordToWordbook,
  createWordbook,
  dailyAddWordsUsageQuery,
  WRITABLE_WORDBOOKS_PREFIX,
  type DailyAddWordsUsage,
  type Wordbook,
} from "@/study/api/wordbooks";
import { addFailure, createFailure, type WordbookFailure } from "./addFailure";

/** The two ways to add a word: to ticked wordbooks, or to a new one. */
export function useWordbookAdditions(
  email: string,
  wordId: string,
  onFailure: (failure: WordbookFailure) => void,
) {
  const texts = useI18n();
  const { t } = texts;
  const queryClient = useQueryClient();
  const usageKey = dailyAddWordsUsageQuery(email).queryKey;

  const refreshWordbooks = (changedIds: readonly string[]) => {
    void queryClient.invalidateQueries({ queryKey: WRITABLE_WORDBOOKS_PREFIX });
    for (const id of changedIds) {
      void queryClient.invalidateQueries({ queryKey: queryKeys.vocabularyWords(id) });
    }
  };
  const refreshUsage = (quota?: DailyAddWordsUsage | null) => {
    if (quota) queryClient.setQueryData(usageKey, quota);
    else void queryClient.invalidateQueries({ queryKey: usageKey });
  };

  const add = useMutation({
    mutationFn: async (wordbookIds: readonly string[]) => {
      let quota: DailyAddWordsUsage | null = null;
      for (const id of wordbookIds) {
        // In the order of the ticks: when the quota runs out on the way, the first ones have the word.
        // oxlint-disable-next-line no-await-in-loop
        const reply = await addWordToWordbook(email, id, wordId);
        quota = reply.quota ?? quota;
      }
      return quota;
    },
    onSuccess: (quota) => {
      refreshUsage(quota);
      toast.success(t("library.addToWordbook.added"));
    },
    onError: (error) => {
      refreshUsage();
      onFailure(addFailure(error, texts));
    },
    // After a failure too: some of the wordbooks may have the word.
    onSettled: (_quota, _error, wordbookIds) => refreshWordbooks(wordbookIds),
  });

  const createAndAdd = useMutation({
    mutationFn: async (name: string): Promise<WordbookFailure | null> => {
      let wordbook: Wordbook;
      try {
        wordbook = await createWordbook(email, name);
      } catch (error) {
        return createFailure(error, texts);
      }
      try {
        const reply = await addWordToWordbook(email, wordbook.id, wordId);
        refreshUsage(reply.quota);
        toast.success(t("library.addToWordbook.createdAndAdded", { name }));
        return null;
      } catch (error) {
        return addFailure(error, texts, "library.addToWordbook.createFailed");
      } finally {
        // Without the word too: the wordbook is there, and can be ticked instead of made again.
        refreshWordbooks([wordbook.id]);
      }
    },
    onSuccess: (failure) => {
      if (failure) onFailure(failure);
    },
  });

  return { add, createAndAdd };
}
