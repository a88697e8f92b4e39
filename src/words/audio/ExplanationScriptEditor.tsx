import { useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { unhurriedWrite, write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import { storedScriptQuery } from "./explanationScripts";

interface ExplanationScriptEditorProps {
  wordId: string;
  initialScript: string;
  /** Gives null after it has shown why there is none. */
  onGenerate: () => Promise<string | null>;
  onSave: (script: string) => Promise<void>;
  onClose: () => void;
}

export function ExplanationScriptEditor({
  wordId,
  initialScript,
  onGenerate,
  onSave,
  onClose,
}: ExplanationScriptEditorProps) {
  const { t } = useI18n();
  const stored = useQuery(storedScriptQuery(wordId));
  const [edited, setText] = useState<string | null>(null);
  const text = edited ?? (stored.data || initialScript);
  const generation = useAction(unhurriedWrite(onGenerate), {
    // Without the editor it is lost: nothing has been saved.
    onDone: (script) => {
      if (!script) return;
      setText(script);
      toast.success(t("audio.scriptRegenerated"));
    },
  });
  const saving = useAction(write(onSave), {
    done: t("audio.scriptSaved"),
    failed: () => t("audio.scriptSaveFailed"),
    onDone: onClose,
    log: "Saving the audio script failed:",
  });
  const save = () => {
    if (text.trim()) saving.run(text);
    else toast.error(t("audio.scriptEmpty"));
  };

  const isRunning = generation.busy || saving.busy;
  return (
    <div className="space-y-3 rounded-xl bg-accent p-3 text-accent-foreground">
      <Field label={t("audio.editingLabel")}>
        <Textarea
          rows={8}
          value={text}
          disabled={isRunning}
          placeholder={t("audio.scriptPlaceholder")}
          onChange={(event) => setText(event.target.value)}
        />
      </Field>
      <div className="flex flex-wrap justify-end gap-2">
        <Button
          variant="outline"
          size="sm"
          className="me-auto"
          once
          busy={generation.busy}
          disabled={isRunning}
          onClick={() => generation.run()}
        >
          <RefreshCw />
          {t("audio.regenerateScriptTooltip")}
        </Button>
        <Button variant="ghost" size="sm" disabled={isRunning} onClick={onClose}>
          {t("common.cancel")}
        </Button>
        <Button size="sm" busy={saving.busy} disabled={isRunning} onClick={save}>
          {t("common.save")}
        </Button>
      </div>
    </div>
  );
}
