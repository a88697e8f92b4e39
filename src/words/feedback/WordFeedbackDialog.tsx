import { MessageSquareWarning } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import { getFeedbackModuleLabel, wordFeedbackWrite, type FeedbackTarget } from "../api/feedback";

interface WordFeedbackDialogProps {
  open: boolean;
  wordId: string;
  wordText: string;
  /** The reported block's Chinese label. */
  module: string;
  /** For content that is not the word itself. */
  target?: FeedbackTarget | null;
  onClose: () => void;
}

export function WordFeedbackDialog(props: WordFeedbackDialogProps) {
  const { open, wordId, wordText, module, target, onClose } = props;
  const { t } = useI18n();
  const { user } = useAuth();
  const [description, setDescription] = useState("");
  const report = useAction(wordFeedbackWrite, {
    done: t("feedback.submitSuccess"),
    failed: () => t("feedback.submitFailed"),
    onDone: onClose,
  });
  const submit = () =>
    report.run({ wordId, wordText, module, target, userEmail: user?.email, description });

  return (
    <Dialog
      open={open}
      onOpenChange={(isOpen) => !isOpen && onClose()}
      stack="raised"
      dismissible={!description.trim()}
      closeLabel={t("feedback.closeAriaLabel")}
      title={
        <span className="flex items-center gap-2">
          <MessageSquareWarning aria-hidden className="size-5 text-warning" />
          {t("feedback.title")}
        </span>
      }
      description={
        <>
          <span className="block">
            {target ? t("feedback.targetLabelPrefix") : t("feedback.wordLabelPrefix")}
            {target ? (
              <b className="text-foreground">{target.label}</b>
            ) : (
              <b className="font-word text-foreground italic">{wordText}</b>
            )}
          </span>
          <span className="block">
            {t("feedback.moduleLabelPrefix")}
            <span className="text-foreground">
              {getFeedbackModuleLabel({ moduleZhLabel: module }, t)}
            </span>
          </span>
        </>
      }
      footer={
        <>
          <Button variant="outline" onClick={onClose}>
            {t("common.cancel")}
          </Button>
          <Button busy={report.busy} disabled={!description.trim()} onClick={submit}>
            {report.busy ? t("common.submitting") : t("common.submit")}
          </Button>
        </>
      }
    >
      <Field label={t("feedback.describeLabel")}>
        <Textarea
          rows={4}
          value={description}
          onChange={(event) => setDescription(event.target.value)}
          placeholder={target ? t("feedback.targetPlaceholder") : t("feedback.placeholder")}
        />
      </Field>
    </Dialog>
  );
}
