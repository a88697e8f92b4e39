import { X } from "lucide-react";
import { Dialog as DialogPrimitive } from "radix-ui";
import { useRef, type FormEvent, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "./Button";
import { cn } from "./cn";
import { isDoublePress } from "./doublePress";
import { OVERLAY_CLASSES, STACK_CLASSES, type StackLevel } from "./stack";
import { useReturnFocus } from "./useReturnFocus";

export interface ModalProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  title: ReactNode;
  description?: ReactNode;
  /** Keeps title and description for assistive technology only. */
  hideTitle?: boolean;
  /** Stays in sight below the scrolling content. */
  footer?: ReactNode;
  /** Makes content and footer one form; a `type="submit"` button in either sends it. */
  onSubmit?: () => void;
  stack?: StackLevel;
  /** False where a stray press on the backdrop or Escape would lose what was typed. */
  dismissible?: boolean;
  /** The accessible name of the close button. */
  closeLabel?: string;
  className?: string;
  children?: ReactNode;
}

/** What `Dialog` and `Sheet` have in common; use one of those. */
export function Modal({
  open,
  onOpenChange,
  title,
  description,
  hideTitle = false,
  footer,
  onSubmit,
  stack = "base",
  dismissible = true,
  closeLabel,
  className,
  handle,
  children,
}: ModalProps & { handle?: ReactNode }) {
  const { t } = useI18n();
  const returnFocus = useReturnFocus(open);
  const closeButton = useRef<HTMLButtonElement>(null);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    // React hands events on to the components around a dialog, where another form may be listening.
    event.stopPropagation();
    onSubmit?.();
  };
  // Not `flex-1`: Safari gives that no height in a panel which is as high as its content.
  const content = (
    <>
      <div
        className={cn(
          "min-h-0 flex-auto overflow-y-auto overscroll-contain px-5 pb-5 empty:hidden md:px-6 md:pb-6",
          hideTitle && "pt-7",
        )}
      >
        {children}
      </div>
      {footer && (
        <div className="flex flex-wrap gap-2.5 *:min-w-fit *:flex-1 *:basis-32 sm:justify-end sm:*:flex-none sm:*:basis-auto border-t border-border px-5 py-4 md:px-6">
          {footer}
        </div>
      )}
    </>
  );
  return (
    <DialogPrimitive.Root open={open} onOpenChange={onOpenChange}>
      <DialogPrimitive.Portal>
        <DialogPrimitive.Overlay
          className={cn(OVERLAY_CLASSES, STACK_CLASSES[stack])}
          // Some press everything twice: the second half of what has opened the dialog must not close it.
          onClick={(event) => dismissible && !isDoublePress(event) && onOpenChange(false)}
        />
        <DialogPrimitive.Content
          {...(description ? {} : { "aria-describedby": undefined })}
          // On its way out it would take a second press, and store the same thing again.
          inert={!open}
          // Only a press on the backdrop itself closes: not one on a toast, nor a drag that ends outside.
          onInteractOutside={(event) => event.preventDefault()}
          onEscapeKeyDown={(event) => {
            if (!dismissible) event.preventDefault();
          }}
          onOpenAutoFocus={(event) => {
            // The panel, not its first field: that would call up the phone's keyboard.
            event.preventDefault();
            if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus();
          }}
          onKeyDown={(event) => {
            // Nothing comes before the panel itself: backwards goes round to the last button.
            const isBackwards = event.key === "Tab" && event.shiftKey;
            if (!isBackwards || event.target !== event.currentTarget) return;
            event.preventDefault();
            closeButton.current?.focus();
          }}
          onCloseAutoFocus={returnFocus}
          className={cn(
            "fixed flex flex-col overflow-hidden bg-popover text-popover-foreground shadow-xl outline-none",
            STACK_CLASSES[stack],
            className,
          )}
        >
          {handle}
          <div
            className={cn(
              "flex shrink-0 flex-col gap-1 pt-5 pr-14 pb-4 pl-5 md:pl-6",
              hideTitle && "sr-only",
            )}
          >
            <DialogPrimitive.Title className="text-lg font-semibold">{title}</DialogPrimitive.Title>
            {description && (
              <DialogPrimitive.Description className="text-sm text-muted-foreground">
                {description}
              </DialogPrimitive.Description>
            )}
          </div>
          {onSubmit ? (
            <form onSubmit={submit} className="flex min-h-0 flex-auto flex-col">
              {content}
            </form>
          ) : (
            content
          )}
          <DialogPrimitive.Close asChild>
            <Button
              ref={closeButton}
              variant="ghost"
              size="icon"
              once
              aria-label={closeLabel ?? t("common.close")}
              className="absolute top-3 right-2 text-muted-foreground md:right-3"
            >
              <X aria-hidden />
            </Button>
          </DialogPrimitive.Close>
        </DialogPrimitive.Content>
      </DialogPrimitive.Portal>
    </DialogPrimitive.Root>
  );
}
