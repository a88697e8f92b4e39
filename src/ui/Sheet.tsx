import { useDeferredValue } from "react";
import { cn } from "./cn";
import { Modal, type ModalProps } from "./Modal";
import { SheetHandle } from "./SheetHandle";

interface SheetProps extends ModalProps {
  /** Keeps the full height whatever is inside, so that changing content does not make it jump. */
  tall?: boolean;
}

/** Slides up from the lower edge on phones; a centred panel on wide screens. */
export function Sheet({ tall = false, className, children, ...props }: SheetProps) {
  // A tall sheet begins to move at once, and gets its content while it is still on its way.
  const isOnItsWay = useDeferredValue(props.open, false);
  const hasContent = !tall || !props.open || isOnItsWay;
  return (
    <Modal
      {...props}
      handle={<SheetHandle onClose={() => props.onOpenChange(false)} />}
      className={cn(
        "inset-x-0 bottom-0 max-h-[92dvh] rounded-t-3xl pb-safe-0 transition-[translate] duration-200",
        "data-[state=closed]:animate-sheet-out data-[state=open]:animate-sheet-in",
        "md:inset-0 md:m-auto md:h-fit md:max-h-[min(92dvh,52rem)] md:w-[calc(100%-4rem)] md:max-w-2xl md:rounded-2xl",
        "md:data-[state=closed]:animate-pop-out md:data-[state=open]:animate-pop-in",
        tall && "h-[92dvh] md:h-[min(92dvh,52rem)]",
        className,
      )}
    >
      {hasContent && children}
    </Modal>
  );
}
