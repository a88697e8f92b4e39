import { Slot } from "radix-ui";
import { useState, type ReactElement } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { Sheet } from "@/ui/Sheet";
import { WordbookPicker } from "./WordbookPicker";

export interface WordbookPickerDialogProps {
  wordId: string;
  /** The button that opens the dialog. */
  trigger: ReactElement;
}

/** Adds one word to the learner's own wordbooks. */
export function WordbookPickerDialog({ wordId, trigger }: WordbookPickerDialogProps) {
  const { t } = useI18n();
  const [open, setOpen] = useState(false);
  // The page makes the offer: a refusal may come when the picker has been closed already.
  const { offerMembership } = useMembershipOffer();
  return (
    <>
      <Slot.Root aria-haspopup="dialog" onClick={() => setOpen(true)}>
        {trigger}
      </Slot.Root>
      <Sheet
        open={open}
        onOpenChange={setOpen}
        title={t("library.addToWordbook.title")}
        className="md:max-w-md"
      >
        <WordbookPicker
          wordId={wordId}
          offerMembership={offerMembership}
          onDone={() => setOpen(false)}
        />
      </Sheet>
    </>
  );
}
