import { useI18n } from "@/i18n/I18nProvider";
import { Sheet } from "@/ui/Sheet";
import { AddWordSearch } from "./AddWordSearch";
import { useAdditionOffer } from "./useAdditionOffer";

interface AddWordToWordbookDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** The wordbook that the words go to. */
  vocabularyId: string;
}

/** Finds words in the dictionary and adds them to one wordbook. */
export function AddWordToWordbookDialog(props: AddWordToWordbookDialogProps) {
  const { open, onOpenChange, vocabularyId } = props;
  const { t } = useI18n();
  const offerFor = useAdditionOffer();
  return (
    <Sheet
      tall
      open={open}
      onOpenChange={onOpenChange}
      title={t("wordbook.addWordDialog.title")}
      className="md:max-w-lg"
    >
      <AddWordSearch vocabularyId={vocabularyId} onRefused={offerFor} />
    </Sheet>
  );
}
