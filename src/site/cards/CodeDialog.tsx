/*
 * Shows a card's code with a button that copies it. While `code` is empty, a skeleton takes its
 * place and the button is disabled; the caller passes the code in once it is there.
 */
import { Copy } from "lucide-react";
import { useRef } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { copyText } from "@/platform/share";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Skeleton } from "@/ui/Skeleton";

interface CodeDialogProps {
  /** Empty while it is on its way. */
  code: string;
  onClose: () => void;
}

export function CodeDialog({ code, onClose }: CodeDialogProps) {
  const { t } = useI18n();
  // Null as long as the skeleton is shown, hence the check before anything is marked.
  const shownCode = useRef<HTMLElement>(null);

  const copy = async () => {
    // Success is reported only when `copyText` says that it worked. Otherwise no message appears
    // and the code is selected instead.
    if (await copyText(code)) void say("success", t("myCards.codeCopied"));
    // Marked, it is one press away from being copied by hand.
    else if (shownCode.current) window.getSelection()?.selectAllChildren(shownCode.current);
  };

  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("myCards.codeDialogTitle")}
      description={t("myCards.codeDialogHint")}
      footer={
        <Button disabled={!code} onClick={() => void copy()}>
          <Copy aria-hidden />
          {t("myCards.copyCode")}
        </Button>
      }
    >
      <div className="flex min-h-20 items-center justify-center rounded-lg border border-border px-3.5 py-3">
        {code ? (
          <code ref={shownCode} className="text-center font-mono text-lg wrap-anywhere select-all">
            {code}
          </code>
        ) : (
          <Skeleton className="w-4/5" />
        )}
      </div>
    </Dialog>
  );
}
