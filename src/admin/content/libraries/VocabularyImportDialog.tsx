import type { ChangeEvent } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Dialog } from "@/ui/Dialog";
import { Input } from "@/ui/Input";
import { Spinner } from "@/ui/Spinner";
import type { VocabularyList } from "@/words/api/records";
import { vocabularyFileImport } from "../api/vocabularies";

interface VocabularyImportDialogProps {
  vocabulary: VocabularyList;
  onClose: () => void;
}

export function VocabularyImportDialog({ vocabulary, onClose }: VocabularyImportDialogProps) {
  const { t } = useI18n();
  const { id, name } = vocabulary;
  const fileImport = useAction(vocabularyFileImport, {
    done: ({ count }) => t("admin.vocabularies.importedCount", { count: count ?? 0 }),
    failed: (error) =>
      t("admin.vocabularies.importFailedPrefix", { message: messageFirst("")(error) }),
    onDone: onClose,
  });
  const choose = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const file = target.files?.[0];
    if (file) fileImport.run({ id, file });
    // The same file, mended, may be chosen again.
    target.value = "";
  };
  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("admin.vocabularies.importDialogTitle", { name: name ?? "" })}
      description={t("admin.vocabularies.importFormatHint")}
    >
      <Input
        type="file"
        accept=".csv,.json"
        aria-label={t("admin.vocabularies.import")}
        disabled={fileImport.busy}
        onChange={choose}
        className="py-2"
      />
      <output className="mt-3 flex min-h-6 items-center gap-2 text-sm text-muted-foreground">
        {fileImport.busy && (
          <>
            <Spinner />
            {t("admin.vocabularies.importing")}
          </>
        )}
      </output>
    </Dialog>
  );
}
