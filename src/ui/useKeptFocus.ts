import { useEffect, useRef } from "react";

/**
 * Fields that are switched off lose the focus; after a refusal the person goes on where they were.
 * Call what it returns right before the form gets busy.
 */
export function useKeptFocus(busy: boolean): () => void {
  const focused = useRef<Element | null>(null);
  useEffect(() => {
    // Whoever has gone on to another field stays there.
    if (busy || document.activeElement !== document.body) return;
    if (focused.current instanceof HTMLElement) focused.current.focus();
  }, [busy]);
  return () => {
    focused.current = document.activeElement;
  };
}
