import { Trash2 } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { ConfirmDialog } from "@/ui/ConfirmDialog";

interface DeleteDiscussionButtonProps {
  isAdmin: boolean;
  /** True while any message of the discussion is being deleted. */
  busy: boolean;
  onDelete: () => Promise<void>;
}

export function DeleteDiscussionButton({ isAdmin, busy, onDelete }: DeleteDiscussionButtonProps) {
  const { t } = useI18n();
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button variant="ghost" size="sm" disabled={busy} onClick={() => setOpen(true)}>
        <Trash2 aria-hidden />
        {t("discussion.delete")}
      </Button>
      <ConfirmDialog
        open={open}
        onOpenChange={setOpen}
        title={t("discussion.deleteConfirmTitle")}
        description={t(
          isAdmin
            ? "discussion.deleteConfirmDescriptionAdmin"
            : "discussion.deleteConfirmDescriptionUser",
        )}
        confirmLabel={t("discussion.delete")}
        destructive
        busy={busy}
        onConfirm={() => void onDelete().then(() => setOpen(false))}
      />
    </>
  );
}
