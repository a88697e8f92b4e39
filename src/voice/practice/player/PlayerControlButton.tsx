/*
 * Draws one button of the player's row, with an icon above a short text, in the same look for each
 * use.
 */
import type { MouseEvent, ReactNode } from "react";
import { cn } from "@/ui/cn";

interface PlayerControlButtonProps {
  icon: ReactNode;
  onClick: (event: MouseEvent) => void;
  disabled?: boolean;
  /** Highlights it. */
  active?: boolean;
  /** For a button that stays pressed. */
  pressed?: boolean;
  /** The text below the icon. */
  children: ReactNode;
}

export function PlayerControlButton(props: PlayerControlButtonProps) {
  // `button` keeps the rest, `onClick` and `disabled`, for the native element. `pressed` has no
  // default: while it is undefined React leaves `aria-pressed` out, and a plain button is not
  // announced as a toggle.
  const { icon, active = false, pressed, children, ...button } = props;
  return (
    <button
      type="button"
      {...button}
      aria-pressed={pressed}
      className={cn(
        "flex min-h-14 min-w-[min(4rem,17vw)] flex-col items-center justify-center gap-1 rounded-xl px-2 text-sm font-medium whitespace-nowrap transition-colors disabled:opacity-50 [&_svg]:size-6",
        active ? "text-primary" : "text-muted-foreground",
        "hover:bg-accent disabled:pointer-events-none",
      )}
    >
      {icon}
      {children}
    </button>
  );
}
