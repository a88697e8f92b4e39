import type { ReactNode } from "react";
import { useState } from "react";
import { cn } from "@/ui/cn";
import { IconButton } from "../kit/IconButton";

interface SoundButtonProps {
  label: string;
  /** The icon. */
  children: ReactNode;
  /** The button is busy until it settles. Shows its failures itself. */
  onPress: () => Promise<void>;
  once?: boolean;
  className?: string;
}

/** A round button that often stands on something that can be pressed as well. */
export function SoundButton({ label, children, onPress, once, className }: SoundButtonProps) {
  const [isBusy, setIsBusy] = useState(false);
  const press = async () => {
    setIsBusy(true);
    try {
      await onPress();
    } finally {
      setIsBusy(false);
    }
  };
  return (
    <IconButton
      label={label}
      once={once}
      busy={isBusy}
      // Even a press that comes while it is busy must not reach what lies beneath.
      className={cn("disabled:pointer-events-auto", className)}
      onClick={(event) => {
        event.stopPropagation();
        void press();
      }}
    >
      {children}
    </IconButton>
  );
}
