import { useIsMutating } from "@tanstack/react-query";
import { Sparkles } from "lucide-react";
import { useState, type FormEvent } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { hasAdminRole } from "@/session/roles";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { TabPanel, Tabs } from "@/ui/Tabs";
import { draftFailureText, wordCreationWrite, wordDraftWrite } from "./addWordDraft";
import { EMPTY_ADD_WORD_FORM } from "./addWordForm";
import { ManualWordForm } from "./ManualWordForm";

interface AddWordDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  initialWord?: string;
}

/** For administrators. Keeps what was typed while it is closed. */
export function AddWordDialog({ open, onOpenChange, initialWord = "" }: AddWordDialogProps) {
  const { t, locale } = useI18n();
  const { user } = useAuth();
  const [tab, setTab] = useState<"ai" | "manual">("ai");
  const [word, setWord] = useState("");
  const [form, setForm] = useState(EMPTY_ADD_WORD_FORM);
  /** What stood in both forms when the AI was asked. */
  const [asked, setAsked] = useState({ word, form });
  /** The form as it was last sent. */
  const [sentForm, setSentForm] = useState(form);

  const [wasOpen, setWasOpen] = useState(false);
  if (open !== wasOpen) {
    setWasOpen(open);
    if (open && initialWord) setWord(initialWord);
  }

  const created = {
    done: t("dictionary.addWordDialog.wordAdded"),
    // Added again, the dictionary would have it twice.
    failed: (error: Error) => refusedOrUnanswered(error, t("dictionary.addWordDialog.addFailed")),
    onDone: () => {
      onOpenChange(false);
      setWord("");
      setForm(EMPTY_ADD_WORD_FORM);
    },
  };
  const creation = useAction(wordCreationWrite, {
    ...created,
    // What has been typed since is for the next word.
    onDone: () => form === sentForm && created.onDone(),
  });
  // Of its own, for an entry may arrive while a word from the form is still being added.
  const draftCreation = useAction(wordCreationWrite, {
    ...created,
    onDone: () => {
      const isSameWord = word === asked.word;
      // The AI takes its time. What was typed meanwhile is for the next word.
      if (isSameWord && form === asked.form) created.onDone();
      else if (isSameWord) setWord("");
    },
  });
  const isCreating = creation.busy || draftCreation.busy;
  const isDrafting = useIsMutating({ mutationKey: wordDraftWrite.mutationKey }) > 0;
  const draft = useAction(wordDraftWrite, {
    // Also for someone who has left meanwhile: the AI's work must not be lost.
    done: (entry) => {
      draftCreation.run(entry);
      return null;
    },
    failed: (error) => draftFailureText(error, locale),
    log: "AI word draft failed:",
  });

  /** The session may have changed since the dialog was opened. */
  const asAdministrator = (action: () => void) => {
    if (hasAdminRole(user)) action();
    else toast.error(t("dictionary.addWordDialog.adminOnly"));
  };
  const canGenerate = word.trim() !== "" && !isDrafting && !isCreating;
  const generate = (event: FormEvent) => {
    event.preventDefault();
    if (!canGenerate) return;
    asAdministrator(() => {
      setAsked({ word, form });
      draft.run(word.trim());
    });
  };

  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      title={t("dictionary.addWordDialog.title")}
      description={t("dictionary.addWordDialog.description")}
    >
      <Tabs
        value={tab}
        onValueChange={setTab}
        items={[
          {
            value: "ai",
            label: (
              <>
                <Sparkles aria-hidden />
                {t("dictionary.addWordDialog.tabAI")}
              </>
            ),
          },
          { value: "manual", label: t("dictionary.addWordDialog.tabManual") },
        ]}
        className="[&_[role=tab]]:flex-1 [&_[role=tab]]:justify-center"
      >
        <TabPanel value="ai">
          <form onSubmit={generate} className="space-y-5">
            <Field
              label={t("dictionary.addWordDialog.enterWord")}
              hint={t("dictionary.addWordDialog.aiWillGenerate")}
            >
              <Input
                value={word}
                onChange={(event) => setWord(event.target.value)}
                placeholder="e.g. ephemeral, resilient, pragmatic..."
                autoCapitalize="none"
                autoComplete="off"
              />
            </Field>
            <Button
              type="submit"
              size="lg"
              className="w-full"
              busy={isDrafting}
              disabled={!canGenerate}
            >
              <Sparkles aria-hidden />
              {isDrafting
                ? t("dictionary.addWordDialog.generating")
                : t("dictionary.addWordDialog.generateAndAdd")}
            </Button>
          </form>
        </TabPanel>
        <TabPanel value="manual">
          <ManualWordForm
            form={form}
            onChange={setForm}
            busy={isCreating}
            onSubmit={() =>
              asAdministrator(() => {
                setSentForm(form);
                // With the blank that a phone's keyboard adds, no look-up would find the word.
                creation.run({ ...form, word: form.word.trim() });
              })
            }
          />
        </TabPanel>
      </Tabs>
    </Dialog>
  );
}
