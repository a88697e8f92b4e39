/*
 * Collects the address, the giver's name and an optional message for a gift, and passes them
 * trimmed to `onSend`. Sending is left to the caller, whose `busy` locks the fields meanwhile.
 * What was typed lives only in this component's state, so it is gone once the dialog is unmounted.
 */
import { Send } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Textarea } from "@/ui/Textarea";
import { useKeptFocus } from "@/ui/useKeptFocus";
import type { GiftForm } from "../api/storeService";

const NAME_LENGTH = 30;
const MESSAGE_LENGTH = 500;

interface GiftDialogProps {
  busy: boolean;
  onClose: () => void;
  onSend: (form: GiftForm) => void;
}

export function GiftDialog({ busy, onClose, onSend }: GiftDialogProps) {
  const { t } = useI18n();
  const { user } = useAuth();
  const [email, setEmail] = useState("");
  // Filled in once, when the dialog appears; a later change of `user` does not overwrite what was
  // typed. The cut is needed because `maxLength` limits typing, not a value set by code: a name of
  // 40 characters starts with its first 30.
  const [name, setName] = useState(() => (user?.full_name ?? "").slice(0, NAME_LENGTH));
  const [message, setMessage] = useState("");
  // The message is left out, as a gift may go without one.
  const isComplete = email.trim() !== "" && name.trim() !== "";
  const keepFocus = useKeptFocus(busy);

  const send = () => {
    if (!isComplete || busy) return;
    keepFocus();
    // A message made only of spaces is sent as null, not as empty text.
    onSend({
      target_email: email.trim(),
      gifter_display_name: name.trim(),
      message: message.trim() || null,
    });
  };

  // `dismissible` looks at address and message only. The name is often filled in from the start
  // and would otherwise count as something typed.
  return (
    <Dialog
      open
      onOpenChange={onClose}
      dismissible={!email && !message}
      title={t("myCards.gift.dialogTitle")}
      onSubmit={send}
      footer={
        <Button type="submit" busy={busy} disabled={!isComplete}>
          <Send aria-hidden />
          {t("myCards.gift.submit")}
        </Button>
      }
    >
      <fieldset disabled={busy} className="flex min-w-0 flex-col gap-4">
        <Field label={t("myCards.gift.targetEmail")}>
          <Input
            // oxlint-disable-next-line jsx-a11y/no-autofocus -- the dialog is there to type into
            autoFocus
            type="email"
            autoComplete="off"
            value={email}
            onChange={({ target }) => setEmail(target.value)}
          />
        </Field>
        <Field label={t("myCards.gift.displayName")} hint={t("myCards.gift.displayNameHint")}>
          <Input
            maxLength={NAME_LENGTH}
            value={name}
            onChange={({ target }) => setName(target.value)}
          />
        </Field>
        <Field label={t("myCards.gift.message")}>
          <Textarea
            rows={3}
            maxLength={MESSAGE_LENGTH}
            placeholder={t("myCards.gift.messagePlaceholder")}
            value={message}
            onChange={({ target }) => setMessage(target.value)}
          />
        </Field>
        <p className="text-sm text-muted-foreground">{t("myCards.gift.dialogHint")}</p>
      </fieldset>
    </Dialog>
  );
}
