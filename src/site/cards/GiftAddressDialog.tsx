/*
 * Asks for a new address for a gift and hands it to `onSend`. The caller does the sending, reports
 * it through `busy` and closes the dialog.
 */
import { Send } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { useKeptFocus } from "@/ui/useKeptFocus";

interface GiftAddressDialogProps {
  busy: boolean;
  onClose: () => void;
  onSend: (email: string) => void;
}

export function GiftAddressDialog({ busy, onClose, onSend }: GiftAddressDialogProps) {
  const { t } = useI18n();
  const [email, setEmail] = useState("");
  // Spaces around the address are dropped for the check and for sending, while the field keeps
  // what was typed.
  const address = email.trim();
  const keepFocus = useKeptFocus(busy);
  const send = () => {
    // The form calls this on submit, so the conditions of the button are checked here again.
    if (!address || busy) return;
    // Must come before `onSend`: once `busy` is set the field is disabled, and a disabled field
    // cannot hold the focus.
    keepFocus();
    onSend(address);
  };
  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("myCards.gift.changeEmailTitle")}
      onSubmit={send}
      footer={
        <Button type="submit" busy={busy} disabled={!address}>
          <Send aria-hidden />
          {t("myCards.gift.changeEmailSubmit")}
        </Button>
      }
    >
      <Field label={t("myCards.gift.newTargetEmail")} hint={t("myCards.gift.changeEmailHint")}>
        <Input
          // oxlint-disable-next-line jsx-a11y/no-autofocus -- the dialog is there to type into
          autoFocus
          type="email"
          autoComplete="off"
          disabled={busy}
          value={email}
          onChange={({ target }) => setEmail(target.value)}
        />
      </Field>
    </Dialog>
  );
}
