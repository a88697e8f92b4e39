/*
 * Renders a one-row message form whose draft lives in local state. Enter and the send button both
 * end in the same submit step, which trims the draft, empties the box and hands the text to the
 * caller. `unsent` seeds the draft on mount only, so a host that has new unsent words has to
 * remount the form, for instance by a changed key.
 */
import { SendHorizontal } from "lucide-react";
import { useState, type FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { isComposing } from "@/ui/isComposing";
import { Textarea } from "@/ui/Textarea";
import type { ChatInput } from "./chatTypes";

export function ChatComposer({
  placeholder,
  hint,
  pending = false,
  unsent = "",
  onSubmit,
}: Partial<ChatInput> & Pick<ChatInput, "onSubmit">) {
  const { t } = useI18n();
  const [text, setText] = useState(unsent);
  const label = placeholder || t("chat.custom.composer.placeholder");

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const message = text.trim();
    // Enter gets here even while the button is disabled, so blank text and a pending send are
    // turned away here as well.
    if (!message || pending) return;
    setText("");
    onSubmit(message);
  };

  return (
    <form onSubmit={submit}>
      <div className="flex items-end gap-2">
        <Textarea
          rows={1}
          aria-label={label}
          placeholder={label}
          enterKeyHint="send"
          value={text}
          disabled={pending}
          className="resize-none rounded-xl"
          onChange={(event) => setText(event.target.value)}
          onKeyDown={(event) => {
            // Shift+Enter keeps its line break, and an Enter that belongs to an input method's
            // composition must not send half a word.
            if (event.key === "Enter" && !event.shiftKey && !isComposing(event)) submit(event);
          }}
        />
        <Button
          type="submit"
          size="icon"
          aria-label={t("common.submit")}
          busy={pending}
          disabled={!text.trim()}
          className="size-11 rounded-xl"
        >
          <SendHorizontal aria-hidden />
        </Button>
      </div>
      {hint && <p className="mt-1.5 px-1 text-xs text-muted-foreground">{hint}</p>}
    </form>
  );
}
