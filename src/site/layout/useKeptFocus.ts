import { useEffect, useRef } from "react";

/**
 * Fields that are switched off lose the focus; after a refusal the person goes on where they were.
 * Call what it returns right before the form gets busy.
 */
export function useKeptFocus(busy: boolean): () => void {
  const focused = useRef<Element | null>(null);
  useEffect(() => {
    if (!busy && focused.current instanceof HTMLElement) focused.current.focus();
  }, [busy]);
  return () => {
    focused.current = document.activeElement;
  };
}
