import { cn } from "./cn";
import { Modal, type ModalProps } from "./Modal";

interface DialogProps extends ModalProps {
  size?: "sm" | "md" | "lg";
}

const WIDTHS = { sm: "max-w-sm", md: "max-w-lg", lg: "max-w-3xl" };

export function Dialog({ size = "md", className, ...props }: DialogProps) {
  return (
    <Modal
      {...props}
      className={cn(
        "inset-0 m-auto h-fit max-h-[calc(100dvh-2rem)] w-[calc(100%-2rem)] rounded-2xl",
        "data-[state=closed]:animate-pop-out data-[state=open]:animate-pop-in",
        WIDTHS[size],
        className,
      )}
    />
  );
}
