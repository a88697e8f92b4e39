import { useMutation, useQueryClient } from "@tanstack/react-query";
import { Search } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import {
  DICTIONARY_SEARCH_PREFIX,
  promoteEcdictExtraWord,
  searchDictionary,
} from "../api/dictionarySearch";
import { readableMessage } from "@/session/readableMessage";

/** The id of the first match; an entry of the extended dictionary becomes a word for it. */
async function findWordId(query: string): Promise<string | null> {
  const { results } = await searchDictionary({ query, limit: 1 });
  const [hit] = results;
  const word = hit?._tier === "extra" ? await promoteEcdictExtraWord(hit) : hit;
  return word?.id || null;
}

/** Leads from one word straight to the first match of another. */
export function JumpSearch() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const queryClient = useQueryClient();
  const [text, setText] = useState("");
  const { mutate, isPending } = useMutation({
    mutationFn: findWordId,
    onSettled: () => void queryClient.invalidateQueries({ queryKey: DICTIONARY_SEARCH_PREFIX }),
  });

  const query = text.trim();
  const search = (event: FormEvent) => {
    event.preventDefault();
    if (!query || isPending) return;
    mutate(query, {
      onSuccess: (wordId) => {
        if (!wordId) return toast.error(t("dictionaryDetail.noMatchFound"));
        // What was typed meanwhile belongs to the next search.
        setText((current) => (current.trim() === query ? "" : current));
        void navigate(`/dictionary/${encodeURIComponent(wordId)}`);
      },
      onError: (error) => toast.error(readableMessage(error, t("dictionaryDetail.searchFailed"))),
    });
  };

  return (
    <search>
      <form onSubmit={search} className="flex gap-2">
        <Input
          icon={<Search />}
          aria-label={t("dictionaryDetail.searchPlaceholder")}
          placeholder={t("dictionaryDetail.searchPlaceholder")}
          value={text}
          onChange={(event) => setText(event.target.value)}
          enterKeyHint="search"
          autoCapitalize="none"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
        />
        <Button type="submit" busy={isPending} disabled={!query}>
          {t("dictionaryDetail.searchButton")}
        </Button>
      </form>
    </search>
  );
}
