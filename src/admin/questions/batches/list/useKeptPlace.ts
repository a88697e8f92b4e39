import { type FocusEvent, useEffect, useRef } from "react";

interface Place {
  element: Element;
  row: HTMLTableRowElement;
  index: number;
}

/**
 * A row's buttons come and go with its state, and rows with the filters. Whoever works by keyboard then
 * goes on in the same row, or in the one that took its place, and not at the page's start.
 */
export function useKeptPlace() {
  const kept = useRef<Place | null>(null);
  const list = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const place = kept.current;
    if (!place || place.element.isConnected) return;
    kept.current = null;
    if (document.activeElement !== document.body) return;
    const rows = list.current?.querySelectorAll("tr") ?? [];
    const row = place.row.isConnected ? place.row : (rows[place.index] ?? rows[rows.length - 1]);
    // A second press must do no harm there.
    row?.querySelector<HTMLElement>("[data-harmless]")?.focus({ preventScroll: true });
  });

  return {
    ref: list,
    onFocus({ target }: FocusEvent) {
      const row = target.closest("tr");
      kept.current = row && { element: target, row, index: row.rowIndex };
    },
    onBlur() {
      kept.current = null;
    },
  };
}
