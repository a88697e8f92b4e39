import { Slot } from "radix-ui";
import { useState, type ReactElement } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useUpsell } from "@/session/useUpsell";
import { Sheet } from "@/ui/Sheet";
import type { WordbookFailure } from "./addFailure";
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
  const { showUpsell, upsellDialog } = useUpsell();

  const showFailure = ({ kind, text }: WordbookFailure) => {
    if (kind === "upsell") showUpsell(text);
    else toast.error(text);
  };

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
        <WordbookPicker wordId={wordId} onDone={() => setOpen(false)} onFailure={showFailure} />
      </Sheet>
      {upsellDialog}
    </>
  );
}
