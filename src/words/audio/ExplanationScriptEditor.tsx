import { RefreshCw } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";

interface ExplanationScriptEditorProps {
  initialScript: string;
  /** Gives null after it has shown why there is none. */
  onGenerate: () => Promise<string | null>;
  onSave: (script: string) => Promise<void>;
  onClose: () => void;
}

export function ExplanationScriptEditor({
  initialScript,
  onGenerate,
  onSave,
  onClose,
}: ExplanationScriptEditorProps) {
  const { t } = useI18n();
  const [text, setText] = useState(initialScript);
  const [running, setRunning] = useState<"generate" | "save" | null>(null);

  const generate = async () => {
    setRunning("generate");
    const script = await onGenerate();
    setRunning(null);
    if (!script) return;
    setText(script);
    toast.success(t("audio.scriptRegenerated"));
  };

  const save = async () => {
    if (!text.trim()) return toast.error(t("audio.scriptEmpty"));
    setRunning("save");
    try {
      await onSave(text);
      toast.success(t("audio.scriptSaved"));
      onClose();
    } catch (error) {
      console.error("Saving the audio script failed:", error);
      toast.error(t("audio.scriptSaveFailed"));
      setRunning(null);
    }
  };

  const isRunning = running !== null;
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
          busy={running === "generate"}
          disabled={isRunning}
          onClick={() => void generate()}
        >
          <RefreshCw />
          {t("audio.regenerateScriptTooltip")}
        </Button>
        <Button variant="ghost" size="sm" disabled={isRunning} onClick={onClose}>
          {t("common.cancel")}
        </Button>
        <Button
          size="sm"
          busy={running === "save"}
          disabled={isRunning}
          onClick={() => void save()}
        >
          {t("common.save")}
        </Button>
      </div>
    </div>
  );
}
