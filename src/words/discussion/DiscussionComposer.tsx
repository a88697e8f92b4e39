import { useState, type FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import { discussionErrorText } from "./useDiscussionActions";

interface DiscussionComposerProps {
  placeholder: string;
  submitLabel: string;
  busyLabel?: string;
  /** Shown when a failure brings no text of its own. */
  failureText: string;
  /** Gets the trimmed text. The text stays when it fails or yields false. */
  onSubmit: (text: string) => Promise<boolean | void>;
  /** With it the composer was opened by a button: it takes the focus and can be closed. */
  onCancel?: () => void;
}

export function DiscussionComposer({
  placeholder,
  submitLabel,
  busyLabel = submitLabel,
  failureText,
  onSubmit,
  onCancel,
}: DiscussionComposerProps) {
  const { t } = useI18n();
  const [text, setText] = useState("");
  const [error, setError] = useState("");
  const [busy, setBusy] = useState(false);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    const trimmed = text.trim();
    if (!trimmed || busy) return;
    setError("");
    setBusy(true);
    try {
      if ((await onSubmit(trimmed)) !== false) setText("");
    } catch (cause) {
      setError(discussionErrorText(cause, failureText));
    } finally {
      setBusy(false);
    }
  };

  return (
    <form onSubmit={(event) => void submit(event)} className="flex flex-col gap-3">
      <Field label={placeholder} hideLabel error={error}>
        <Textarea
          // oxlint-disable-next-line jsx-a11y/no-autofocus -- the press of a button asked for it
          autoFocus={Boolean(onCancel)}
          placeholder={placeholder}
          value={text}
          // The focus brings the buttons below into sight as well, past the bar at the phone's edge.
          className="scroll-mb-32"
          disabled={busy}
          onChange={(event) => setText(event.target.value)}
        />
      </Field>
      <div className="flex justify-end gap-2">
        {onCancel && (
          <Button variant="ghost" size="sm" onClick={onCancel}>
            {t("common.cancel")}
          </Button>
        )}
        <Button type="submit" size="sm" busy={busy} disabled={!text.trim()}>
          {busy ? busyLabel : submitLabel}
        </Button>
      </div>
    </form>
  );
}
