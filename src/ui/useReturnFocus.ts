import { useState } from "react";

/**
 * Dialogs here are opened by state, not by a trigger of their own, so nothing else knows where the focus was.
 * Gives the handler that takes it back there.
 */
export function useReturnFocus(open: boolean): (event: Event) => void {
  const [seen, setSeen] = useState(() => ({ open, opener: open ? focusedElement() : null }));
  // While rendering: by the time effects run, a field with autofocus has already taken the focus.
  if (open !== seen.open) setSeen({ open, opener: open ? focusedElement() : seen.opener });
  return (event) => {
    event.preventDefault();
    if (seen.opener?.isConnected) seen.opener.focus();
  };
}

function focusedElement(): HTMLElement | null {
  const element = document.activeElement;
  if (!(element instanceof HTMLElement) || element === document.body) return null;
  // A menu item is gone when the dialog closes; the button that opened its menu is still there.
  const menuButtonId = element.closest("[role=menu]")?.getAttribute("aria-labelledby");
  return menuButtonId ? document.getElementById(menuButtonId) : element;
}
