/*
 * Shows one reseller code in full and lets it be copied. The text comes from a query made with the
 * id of the record passed in, and that one query feeds the text on show, the failure message and
 * the state of the copy button. Copying goes through the clipboard helper first; if that does not
 * succeed, the text is selected on the page instead. The parent opens the dialog by mounting it
 * and closes it by unmounting it in onClose.
 */
import { useQuery } from "@tanstack/react-query";
import { Copy } from "lucide-react";
import { useRef } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { copyText } from "@/platform/share";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Loaded } from "@/ui/Loaded";
import { Skeleton } from "@/ui/Skeleton";
import { resellerCodeQuery, type ResellerCode } from "../api/resellerConsole";
import { CodeLabel } from "./CodeLabel";

interface ResellerCodeDialogProps {
  code: ResellerCode;
  onClose: () => void;
}

export function ResellerCodeDialog({ code, onClose }: ResellerCodeDialogProps) {
  const { t } = useI18n();
  const plain = useQuery(resellerCodeQuery(code.id));
  // Null until the query has answered, because the code element is drawn only then; copy checks
  // for it before selecting.
  const shownCode = useRef<HTMLElement>(null);

  const copy = async () => {
    // The button is disabled as long as there is no text, so the empty fallback only satisfies the
    // type.
    if (await copyText(plain.data ?? "")) {
      toast.success(t("resellerConsole.viewCodeDialog.copiedToast"));
    } else if (shownCode.current) {
      // Marked, it is one press away from being copied by hand.
      window.getSelection()?.selectAllChildren(shownCode.current);
    }
  };

  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("resellerConsole.viewCodeDialog.title")}
      footer={
        <Button disabled={!plain.data} onClick={() => void copy()}>
          <Copy aria-hidden />
          {t("resellerConsole.viewCodeDialog.copyButton")}
        </Button>
      }
    >
      <div className="flex flex-col gap-4">
        <CodeLabel code={code} />
        <Loaded
          query={plain}
          waiting={<Skeleton className="h-14 rounded-lg" />}
          failed={t("resellerConsole.viewCodeDialog.loadFailed")}
        >
          {(text) => (
            <code
              ref={shownCode}
              className="rounded-lg border border-border px-3.5 py-3 text-center font-mono text-lg wrap-anywhere select-all"
            >
              {text}
            </code>
          )}
        </Loaded>
      </div>
    </Dialog>
  );
}
