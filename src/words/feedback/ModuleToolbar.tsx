import { MessageSquareWarning, Pencil } from "lucide-react";
import { useState, type ComponentProps } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ModuleLabel } from "../api/feedback";
import { IconButton } from "../kit/IconButton";
import { WordFeedbackDialog } from "./WordFeedbackDialog";

export interface ModuleToolbarProps {
  wordId: string;
  wordText: string;
  /** The block's Chinese label, as reports store it in every language. */
  module: ModuleLabel;
  isAdmin: boolean;
  onEdit?: () => void;
}

export function ModuleToolbar({ wordId, wordText, module, isAdmin, onEdit }: ModuleToolbarProps) {
  const { t } = useI18n();
  // Each opening is a report of its own, so a closed dialog forgets its text.
  const [report, setReport] = useState({ open: false, number: 0 });
  const close = () =>
    setReport((current) =>
      current.number === report.number ? { ...current, open: false } : current,
    );

  return (
    <div className="-mr-2 flex justify-end text-muted-foreground">
      {isAdmin && onEdit && (
        <ToolButton label={t("moduleEdit.editThisModuleTooltip")} onClick={onEdit}>
          <Pencil aria-hidden />
        </ToolButton>
      )}
      <ToolButton
        label={t("feedback.title")}
        onClick={() => setReport(({ number }) => ({ open: true, number: number + 1 }))}
      >
        <MessageSquareWarning aria-hidden />
      </ToolButton>
      <WordFeedbackDialog
        key={report.number}
        open={report.open}
        wordId={wordId}
        wordText={wordText}
        module={module}
        onClose={close}
      />
    </div>
  );
}

const ToolButton = (props: ComponentProps<typeof IconButton>) => (
  <IconButton {...props} className="opacity-80 hover:opacity-100 focus-visible:opacity-100" />
);
