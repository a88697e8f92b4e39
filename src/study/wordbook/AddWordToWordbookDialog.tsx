import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useUpsell } from "@/session/useUpsell";
import { dailyLimitUpsellText } from "@/study/api/wordbooks";
import { Sheet } from "@/ui/Sheet";
import { readableMessage } from "@/session/readableMessage";
import { AddWordSearch } from "./AddWordSearch";

interface AddWordToWordbookDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** The wordbook that the words go to. */
  vocabularyId: string;
}

/** Finds words in the dictionary and adds them to one wordbook. */
export function AddWordToWordbookDialog(props: AddWordToWordbookDialogProps) {
  const { open, onOpenChange, vocabularyId } = props;
  const texts = useI18n();
  const { t } = texts;
  const { showUpsell, offerUpgrade, upsellDialog } = useUpsell();

  const showFailure = (error: unknown) => {
    const limitText = dailyLimitUpsellText(error, texts);
    if (limitText !== null) showUpsell(limitText);
    else if (!offerUpgrade(error)) {
      toast.error(readableMessage(error, t("wordbook.addWordDialog.addFailed")));
    }
  };

  return (
    <>
      <Sheet
        tall
        open={open}
        onOpenChange={onOpenChange}
        title={t("wordbook.addWordDialog.title")}
        className="md:max-w-lg"
      >
        <AddWordSearch vocabularyId={vocabularyId} onFailed={showFailure} />
      </Sheet>
      {upsellDialog}
    </>
  );
}
