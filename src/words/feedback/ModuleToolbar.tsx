import { MessageSquareWarning, Pencil } from "lucide-react";
import { useState, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Tooltip } from "@/ui/Tooltip";
import { WordFeedbackDialog } from "./WordFeedbackDialog";

export interface ModuleToolbarProps {
  wordId: string;
  wordText: string;
  /** The block's Chinese label, as reports store it in every language. */
  module: string;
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
        <ToolButton label={t("moduleEdit.editThisModuleTooltip")} onPress={onEdit}>
          <Pencil aria-hidden />
        </ToolButton>
      )}
      <ToolButton
        label={t("feedback.title")}
        onPress={() => setReport(({ number }) => ({ open: true, number: number + 1 }))}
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

interface ToolButtonProps {
  label: string;
  onPress: () => void;
  children: ReactNode;
}

function ToolButton({ label, onPress, children }: ToolButtonProps) {
  return (
    <Tooltip content={label}>
      <Button
        variant="ghost"
        size="icon"
        aria-label={label}
        onClick={onPress}
        className="rounded-full opacity-80 hover:opacity-100 focus-visible:opacity-100"
      >
        {children}
      </Button>
    </Tooltip>
  );
}
