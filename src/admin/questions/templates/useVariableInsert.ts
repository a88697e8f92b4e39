import { useRef } from "react";

/** Joins a text area to buttons that put a variable where its caret is. */
export function useVariableInsert(onText: (text: string) => void) {
  const area = useRef<HTMLTextAreaElement>(null);
  const hasCaret = useRef(false);

  const insert = (variable: string) => {
    if (!area.current) return;
    const { value, selectionStart, selectionEnd } = area.current;
    const [start, end] = hasCaret.current
      ? [selectionStart, selectionEnd]
      : [value.length, value.length];
    area.current.focus();
    area.current.setSelectionRange(start, end);
    // As if it were typed, so that it can be undone. No other way leaves the area's history whole.
    if (!document.execCommand("insertText", false, variable)) {
      onText(value.slice(0, start) + variable + value.slice(end));
    }
  };

  const onFocus = () => {
    hasCaret.current = true;
  };
  return { area: { ref: area, onFocus }, insert };
}
