import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { writableWordbooksQuery } from "@/study/api/wordbooks";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import type { WordbookFailure } from "./addFailure";
import { DailyQuotaLine } from "./DailyQuotaLine";
import { useWordbookAdditions } from "./useWordbookAdditions";
import { WordbookList } from "./WordbookList";

interface WordbookPickerProps {
  wordId: string;
  onDone: () => void;
  onFailure: (failure: WordbookFailure) => void;
}

export function WordbookPicker({ wordId, onDone, onFailure }: WordbookPickerProps) {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const wordbooks = useQuery({ ...writableWordbooksQuery(email), enabled: email !== "" });
  const { add, createAndAdd } = useWordbookAdditions(email, wordId, onFailure);
  const [name, setName] = useState("");
  /** In the order in which they were ticked. */
  const [tickedIds, setTickedIds] = useState<readonly string[]>([]);

  const mayCreate = wordbooks.data?.capabilities.can_create_custom_wordbooks === true;
  const create = (event: FormEvent) => {
    event.preventDefault();
    if (!mayCreate) {
      return onFailure({
        kind: "upsell",
        text: t("library.addToWordbook.customWordbooksPaidOnly"),
      });
    }
    createAndAdd.mutate(name.trim(), {
      onSuccess: (failure) => {
        if (!failure) onDone();
      },
    });
  };

  return (
    <div className="space-y-5">
      <DailyQuotaLine email={email} />
      <form onSubmit={create} className="flex items-end gap-2">
        <Field label={t("library.addToWordbook.createNew")} className="flex-1">
          <Input
            value={name}
            onChange={(event) => setName(event.target.value)}
            placeholder={t("library.addToWordbook.namePlaceholder")}
            disabled={!mayCreate || createAndAdd.isPending}
            autoComplete="off"
          />
        </Field>
        <Button
          type="submit"
          variant="outline"
          size="icon"
          aria-label={t("library.addToWordbook.createNew")}
          busy={createAndAdd.isPending}
          // Where creating is locked the button stays alive and leads to the upgrade.
          disabled={!wordbooks.data || (mayCreate && name.trim() === "")}
        >
          <Plus aria-hidden />
        </Button>
      </form>
      <WordbookList query={wordbooks} tickedIds={tickedIds} onChange={setTickedIds} />
      <Button
        size="lg"
        className="w-full"
        busy={add.isPending}
        disabled={tickedIds.length === 0}
        onClick={() => add.mutate(tickedIds, { onSuccess: onDone })}
      >
        {t("library.addToWordbook.submit")}
      </Button>
    </div>
  );
}
