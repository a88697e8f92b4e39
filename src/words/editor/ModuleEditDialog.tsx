import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Textarea } from "@/ui/Textarea";
import { ToggleGroup } from "@/ui/ToggleGroup";
import { getFeedbackModuleLabel } from "../api/feedback";
import { ContentNotice } from "../kit/ContentNotice";
import { useModuleEditor, type ModuleEditDialogProps } from "./useModuleEditor";
import { WordSenseEditor } from "./WordSenseEditor";

/** For administrators: corrects the senses of a word or one module of its advanced content. */
export function ModuleEditDialog(props: ModuleEditDialogProps) {
  const { word, moduleKey, onClose } = props;
  const { t } = useI18n();
  const editor = useModuleEditor(props);
  const { draft, isReady, isSaving, error } = editor;
  const isLocked = !isReady || isSaving;

  return (
    <Dialog
      open
      size="lg"
      dismissible={false}
      closeLabel={t("moduleEdit.closeAriaLabel")}
      onOpenChange={(open) => !open && onClose()}
      title={t("moduleEdit.titlePrefix", { module: getFeedbackModuleLabel({ moduleKey }, t) })}
      description={<i className="font-word text-base">{word.word}</i>}
      footer={
        <>
          <Button variant="outline" onClick={onClose}>
            {t("common.cancel")}
          </Button>
          <Button busy={isSaving} disabled={!isReady} onClick={editor.save}>
            {t("common.save")}
          </Button>
        </>
      }
    >
      <div className="space-y-4">
        {editor.isLoading && (
          <ContentNotice busy className="py-10">
            {t("moduleEdit.prefillLoading")}
          </ContentNotice>
        )}
        {moduleKey === "senses" && draft && (
          <ToggleGroup
            size="sm"
            value={draft.mode}
            onValueChange={editor.changeMode}
            disabled={isLocked}
            options={[
              { value: "structured", label: t("senseEditor.modeStructured") },
              { value: "json", label: t("senseEditor.modeJson") },
            ]}
          />
        )}
        {draft?.mode === "structured" && (
          <WordSenseEditor
            rows={draft.rows}
            usage={editor.usage}
            onChange={(rows) => editor.edit({ mode: "structured", rows })}
            onMerge={editor.merge}
            disabled={isLocked}
          />
        )}
        {draft?.mode === "json" && (
          <Textarea
            rows={14}
            spellCheck={false}
            aria-label="JSON"
            value={draft.text}
            onChange={(event) => editor.edit({ mode: "json", text: event.target.value })}
            disabled={isLocked}
            className="font-mono"
          />
        )}
        {error && (
          <p role="alert" className="text-sm whitespace-pre-line text-destructive">
            {error}
          </p>
        )}
      </div>
    </Dialog>
  );
}
