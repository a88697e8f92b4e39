import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState, type FormEvent } from "react";
import { isAuthRequiredError } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { newWordbookWrite, tickedWordbooksWrite, writableWordbooksQuery } from "../api/wordbooks";
import { DailyQuotaLine } from "./DailyQuotaLine";
import { wordbookFailure } from "./wordbookFailure";
import { WordbookList } from "./WordbookList";

interface WordbookPickerProps {
  wordId: string;
  offerMembership: (description: string) => void;
  onDone: () => void;
}

export function WordbookPicker({ wordId, offerMembership, onDone }: WordbookPickerProps) {
  const texts = useI18n();
  const { t } = texts;
  const email = useAuth().user?.email ?? "";
  const wordbooks = useQuery({ ...writableWordbooksQuery(email), enabled: email !== "" });
  const outcome = (fallback: MessageKey) => ({
    onDone,
    failed: (error: Error) => wordbookFailure(error, texts, fallback).text,
    onFailed: (error: Error) => {
      const { kind, text } = wordbookFailure(error, texts, fallback);
      if (kind === "upsell") offerMembership(text);
      // Of an ended session every page is told in one place.
      return kind === "upsell" || isAuthRequiredError(error);
    },
  });
  const add = useAction(tickedWordbooksWrite(email, wordId), {
    ...outcome("library.addToWordbook.addFailed"),
    done: t("library.addToWordbook.added"),
  });
  const creation = outcome("library.addToWordbook.createFailed");
  const createAndAdd = useAction(newWordbookWrite(email, wordId), {
    ...creation,
    // It may stand in the list below, and would be there twice.
    failed: (error) => refusedOrUnanswered(error, creation.failed(error)),
    done: (_reply, name) => t("library.addToWordbook.createdAndAdded", { name }),
  });
  const [name, setName] = useState("");
  /** In the order in which they were ticked. */
  const [allTickedIds, setTickedIds] = useState<readonly string[]>([]);
  // One that was deleted on another device would refuse the word, and keep it from the others.
  const tickedIds = allTickedIds.filter((tickedId) =>
    wordbooks.data?.wordbooks.some(({ id }) => id === tickedId),
  );

  const mayCreate = wordbooks.data?.capabilities.can_create_custom_wordbooks === true;
  const create = (event: FormEvent) => {
    event.preventDefault();
    if (mayCreate) createAndAdd.run(name.trim());
    else offerMembership(t("library.addToWordbook.customWordbooksPaidOnly"));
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
            disabled={!mayCreate || createAndAdd.busy}
            autoComplete="off"
          />
        </Field>
        <Button
          type="submit"
          variant="outline"
          size="icon"
          aria-label={t("library.addToWordbook.createNew")}
          once
          busy={createAndAdd.busy}
          // Where creating is locked the button stays alive and leads to the upgrade.
          disabled={!wordbooks.data || (mayCreate && name.trim() === "")}
        >
          <Plus aria-hidden />
        </Button>
      </form>
      <WordbookList
        query={wordbooks}
        tickedIds={tickedIds}
        onChange={setTickedIds}
        // A tick that comes now would not count.
        disabled={add.busy}
      />
      <Button
        size="lg"
        className="w-full"
        busy={add.busy}
        disabled={tickedIds.length === 0}
        onClick={() => add.run(tickedIds)}
      >
        {t("library.addToWordbook.submit")}
      </Button>
    </div>
  );
}
