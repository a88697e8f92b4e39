import { AlertDialog } from "radix-ui";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "./Button";
import { cn } from "./cn";
import { OVERLAY_CLASSES, STACK_CLASSES, type StackLevel } from "./stack";
import { useReturnFocus } from "./useReturnFocus";

interface ConfirmDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  title: ReactNode;
  description?: ReactNode;
  confirmLabel?: ReactNode;
  cancelLabel?: ReactNode;
  destructive?: boolean;
  /** While true the question stays open and takes no answer. */
  busy?: boolean;
  /** Does not close the dialog; the caller does, at once or when the work has succeeded. */
  onConfirm: () => void;
  stack?: StackLevel;
  /** More than a sentence: a list of what will go, an error. */
  children?: ReactNode;
}

export function ConfirmDialog({
  open,
  onOpenChange,
  title,
  description,
  confirmLabel,
  cancelLabel,
  destructive = false,
  busy = false,
  onConfirm,
  stack = "raised",
  children,
}: ConfirmDialogProps) {
  const { t } = useI18n();
  const returnFocus = useReturnFocus(open);
  return (
    <AlertDialog.Root open={open} onOpenChange={(next) => !busy && onOpenChange(next)}>
      <AlertDialog.Portal>
        <AlertDialog.Overlay className={cn(OVERLAY_CLASSES, STACK_CLASSES[stack])} />
        <AlertDialog.Content
          {...(description ? {} : { "aria-describedby": undefined })}
          // A question on its way out is answered already.
          inert={!open}
          onCloseAutoFocus={returnFocus}
          className={cn(
            "fixed inset-0 m-auto flex h-fit max-h-[calc(100dvh-2rem)] w-[calc(100%-2rem)] max-w-md flex-col gap-2 overflow-y-auto rounded-2xl bg-popover p-5 text-popover-foreground shadow-xl outline-none md:p-6",
            "data-[state=closed]:animate-pop-out data-[state=open]:animate-pop-in",
            STACK_CLASSES[stack],
          )}
        >
          <AlertDialog.Title className="text-lg font-semibold">{title}</AlertDialog.Title>
          {description && (
            <AlertDialog.Description className="text-muted-foreground md:text-sm">
              {description}
            </AlertDialog.Description>
          )}
          {children}
          <div className="mt-4 flex flex-wrap gap-2.5 *:min-w-fit *:flex-1 *:basis-32 sm:justify-end sm:*:flex-none sm:*:basis-auto">
            <AlertDialog.Cancel asChild>
              <Button variant="outline" once disabled={busy}>
                {cancelLabel ?? t("common.cancel")}
              </Button>
            </AlertDialog.Cancel>
            <Button
              variant={destructive ? "destructive" : "default"}
              once
              busy={busy}
              onClick={onConfirm}
            >
              {confirmLabel ?? t("common.confirm")}
            </Button>
          </div>
        </AlertDialog.Content>
      </AlertDialog.Portal>
    </AlertDialog.Root>
  );
}
