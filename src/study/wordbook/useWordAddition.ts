import { useMutation, useQueryClient } from "@tanstack/react-query";
import { toast } from "sonner";
import { queryKeys } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dashboardStatsQuery } from "@/study/api/reviewSchedule";
import {
  addWordToWordbook,
  dailyAddWordsUsageQuery,
  writableWordbooksQuery,
} from "@/study/api/wordbooks";
import { promoteEcdictExtraWord, type DictionarySearchRow } from "@/words/api/dictionarySearch";

interface WordAdditionOptions {
  onAdded: (row: DictionarySearchRow) => void;
  onFailed: (error: unknown) => void;
}

/** Puts a match of the dictionary search into a wordbook. */
export function useWordAddition(vocabularyId: string, options: WordAdditionOptions) {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const email = useAuth().user?.email ?? "";
  const refresh = (queryKey: readonly unknown[]) =>
    void queryClient.invalidateQueries({ queryKey });

  return useMutation({
    mutationFn: async (row: DictionarySearchRow) => {
      const word = row._tier === "extra" ? await promoteEcdictExtraWord(row) : row;
      return addWordToWordbook(email, vocabularyId, word.id);
    },
    onSuccess: (reply, row) => {
      options.onAdded(row);
      toast.success(
        t(
          reply.already_exists
            ? "wordbook.addWordDialog.alreadyInWordbook"
            : "wordbook.addWordDialog.added",
        ),
      );
      refresh(writableWordbooksQuery(email).queryKey);
      refresh(queryKeys.vocabularyWords(vocabularyId));
      refresh(dashboardStatsQuery(email).queryKey);
    },
    onError: options.onFailed,
    // After a refusal too: the quota may have been used up on another device.
    onSettled: () => refresh(dailyAddWordsUsageQuery(email).queryKey),
  });
}
