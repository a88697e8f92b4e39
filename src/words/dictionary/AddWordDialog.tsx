import { useMutation, useQueryClient } from "@tanstack/react-query";
import { Sparkles } from "lucide-react";
import { useState, type FormEvent } from "react";
import { toast } from "sonner";
import { entityClient } from "@/api/entities";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole } from "@/session/roles";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { TabPanel, Tabs } from "@/ui/Tabs";
import { DICTIONARY_SEARCH_PREFIX } from "../api/dictionarySearch";
import type { WordV2 } from "../api/records";
import { draftFailureText, generateAddWordDraft } from "./addWordDraft";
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
  const queryClient = useQueryClient();
  const [tab, setTab] = useState<"ai" | "manual">("ai");
  const [word, setWord] = useState("");
  const [form, setForm] = useState(EMPTY_ADD_WORD_FORM);

  const [wasOpen, setWasOpen] = useState(false);
  if (open !== wasOpen) {
    setWasOpen(open);
    if (open && initialWord) setWord(initialWord);
  }

  const creation = useMutation({
    mutationFn: (record: Partial<WordV2>) => entityClient<WordV2>("WordV2").create(record),
    onSuccess: () => {
      void queryClient.invalidateQueries({ queryKey: ["words"] });
      // The page behind the dialog may just have said that there is no such word.
      void queryClient.invalidateQueries({ queryKey: DICTIONARY_SEARCH_PREFIX });
      onOpenChange(false);
      setWord("");
      setForm(EMPTY_ADD_WORD_FORM);
      toast.success(t("dictionary.addWordDialog.wordAdded"));
    },
    onError: () => toast.error(t("dictionary.addWordDialog.addFailed")),
  });
  const draft = useMutation({
    mutationFn: generateAddWordDraft,
    onSuccess: (entry) => creation.mutate(entry),
    onError: (error) => {
      console.error("AI word draft failed:", error);
      toast.error(draftFailureText(error, locale));
    },
  });

  /** The session may have changed since the dialog was opened. */
  const asAdministrator = (action: () => void) => {
    if (hasAdminRole(user)) action();
    else toast.error(t("dictionary.addWordDialog.adminOnly"));
  };
  const canGenerate = word.trim() !== "" && !draft.isPending && !creation.isPending;
  const generate = (event: FormEvent) => {
    event.preventDefault();
    if (canGenerate) asAdministrator(() => draft.mutate(word.trim()));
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
              busy={draft.isPending}
              disabled={!canGenerate}
            >
              <Sparkles aria-hidden />
              {draft.isPending
                ? t("dictionary.addWordDialog.generating")
                : t("dictionary.addWordDialog.generateAndAdd")}
            </Button>
          </form>
        </TabPanel>
        <TabPanel value="manual">
          <ManualWordForm
            form={form}
            onChange={setForm}
            busy={creation.isPending}
            onSubmit={() => asAdministrator(() => creation.mutate(form))}
          />
        </TabPanel>
      </Tabs>
    </Dialog>
  );
}
