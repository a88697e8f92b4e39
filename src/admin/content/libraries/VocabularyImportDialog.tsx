/*
 * Offers a file field for one vocabulary and hands a chosen file straight to onFile, with no
 * further button to confirm it. It keeps no state: the parent tells through busy whether an import
 * is running, and decides what closing means through onClose.
 */
import type { ChangeEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Dialog } from "@/ui/Dialog";
import { Input } from "@/ui/Input";
import { Spinner } from "@/ui/Spinner";
import type { VocabularyList } from "@/words/api/records";

interface VocabularyImportDialogProps {
  vocabulary: VocabularyList;
  /**
   * Locks the field and shows the spinner. onClose stays wired up meanwhile, so the dialog can be
   * left during an import.
   */
  busy: boolean;
  onFile: (file: File) => void;
  onClose: () => void;
}

export function VocabularyImportDialog(props: VocabularyImportDialogProps) {
  const { vocabulary, busy, onFile, onClose } = props;
  const { t } = useI18n();
  const choose = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // The list may be empty, and then nothing is passed on.
    const file = target.files?.[0];
    if (file) onFile(file);
    // The same file, mended, may be chosen again.
    target.value = "";
  };
  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("admin.vocabularies.importDialogTitle", { name: vocabulary.name ?? "" })}
      description={t("admin.vocabularies.importFormatHint")}
    >
      <Input
        type="file"
        accept=".csv,.json"
        aria-label={t("admin.vocabularies.import")}
        disabled={busy}
        onChange={choose}
        className="py-2"
      />
      <output className="mt-3 flex min-h-6 items-center gap-2 text-sm text-muted-foreground">
        {busy && (
          <>
            <Spinner />
            {t("admin.vocabularies.importing")}
          </>
        )}
      </output>
    </Dialog>
  );
}
