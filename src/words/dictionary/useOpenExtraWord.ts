import { useMutation, useQueryClient } from "@tanstack/react-query";
import { useCallback, useRef } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import {
  DICTIONARY_SEARCH_PREFIX,
  promoteEcdictExtraWord,
  type DictionarySearchRow,
} from "../api/dictionarySearch";
import { readableMessage } from "@/session/readableMessage";

/** Makes an entry of the extended dictionary a word, one at a time, and opens its page. */
export function useOpenExtraWord() {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  // Two quick presses come before any render could tell the second one.
  const running = useRef(false);

  const { mutate, isPending, variables } = useMutation({
    mutationFn: promoteEcdictExtraWord,
    onSettled: () => {
      running.current = false;
      void queryClient.invalidateQueries({ queryKey: DICTIONARY_SEARCH_PREFIX });
    },
  });

  const openExtraWord = useCallback(
    (row: DictionarySearchRow) => {
      if (running.current) return;
      running.current = true;
      // Given here, not above, these do nothing once the learner has left the page.
      mutate(row, {
        onSuccess: (word) => void navigate(`/dictionary/${encodeURIComponent(word.id)}`),
        onError: (error) => toast.error(readableMessage(error, t("dictionary.searchError"))),
      });
    },
    [mutate, navigate, t],
  );

  return { openExtraWord, promotingWord: isPending ? (variables.word ?? null) : null };
}
