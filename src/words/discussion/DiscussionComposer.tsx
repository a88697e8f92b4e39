import { useState, type FormEvent } from "react";
import type { Write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import { discussionErrorText } from "../api/discussions";

interface DiscussionComposerProps {
  placeholder: string;
  submitLabel: string;
  busyLabel?: string;
  /** Gets the trimmed text and tells whether it was stored. */
  write: Write<string, boolean>;
  done?: string;
  /** Shown when a failure brings no text of its own. */
  failureText: string;
  /** The next text needs a composer of its own: give it another `key`. */
  onStored: () => void;
  /** With it the composer was opened by a button: it takes the focus and can be closed. */
  onCancel?: () => void;
}

/** The focus alone does not move a box of which a line is in the window, be it behind the bar there. */
const reveal = (form: HTMLFormElement | null) => form?.scrollIntoView({ block: "nearest" });

export function DiscussionComposer({
  placeholder,
  submitLabel,
  busyLabel = submitLabel,
  write,
  done,
  failureText,
  onStored,
  onCancel,
}: DiscussionComposerProps) {
  const { t } = useI18n();
  const [text, setText] = useState("");
  const submission = useAction(write, {
    done,
    failed: (error) => discussionErrorText(error, failureText),
    inline: true,
    onDone: (isStored) => isStored && onStored(),
  });
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (text.trim()) submission.run(text.trim());
  };

  return (
    <form ref={onCancel && reveal} onSubmit={submit} className="flex flex-col gap-3">
      <Field label={placeholder} hideLabel error={submission.problem}>
        <Textarea
          // oxlint-disable-next-line jsx-a11y/no-autofocus -- the press of a button asked for it
          autoFocus={Boolean(onCancel)}
          placeholder={placeholder}
          value={text}
          // The focus brings the buttons below into sight as well, past the bar at the phone's edge.
          className="scroll-mb-32"
          disabled={submission.busy}
          onChange={(event) => setText(event.target.value)}
        />
      </Field>
      <div className="flex justify-end gap-2">
        {onCancel && (
          <Button variant="ghost" size="sm" onClick={onCancel}>
            {t("common.cancel")}
          </Button>
        )}
        <Button type="submit" size="sm" busy={submission.busy} disabled={!text.trim()}>
          {submission.busy ? busyLabel : submitLabel}
        </Button>
      </div>
    </form>
  );
}
