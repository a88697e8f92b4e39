import { Search } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { firstMatchWrite } from "../api/dictionarySearch";

/** Leads from one word straight to the first match of another. */
export function JumpSearch() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const [text, setText] = useState("");
  const jump = useAction(firstMatchWrite, {
    failed: t("dictionaryDetail.searchFailed"),
    onDone: (wordId, found) => {
      if (!wordId) return toast.error(t("dictionaryDetail.noMatchFound"));
      // What was typed meanwhile belongs to the next search.
      setText((current) => (current.trim() === found ? "" : current));
      void navigate(`/dictionary/${encodeURIComponent(wordId)}`);
    },
  });

  const query = text.trim();
  const search = (event: FormEvent) => {
    event.preventDefault();
    if (query) jump.run(query);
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
        <Button type="submit" busy={jump.busy} disabled={!query}>
          {t("dictionaryDetail.searchButton")}
        </Button>
      </form>
    </search>
  );
}
