import { useEffect } from "react";

/** "1" or "A" is the first option, and so on; -1 for any other key. */
function optionOfKey(key: string): number {
  if (/^[1-9]$/.test(key)) return Number(key) - 1;
  return /^[a-z]$/i.test(key) ? key.toLowerCase().charCodeAt(0) - "a".charCodeAt(0) : -1;
}

/** There, letters write or lead to an entry. */
const hasOwnKeys = (target: EventTarget | null) =>
  target instanceof Element && target.closest("input, textarea, select, [role=menu]") !== null;

/** Digits and letters choose the options by their place. */
export function useAnswerKeys(onChoose: (optionIndex: number) => void): void {
  useEffect(() => {
    const chooseByKey = (event: KeyboardEvent) => {
      const index = optionOfKey(event.key);
      if (index < 0 || event.repeat || event.ctrlKey || event.metaKey || event.altKey) return;
      if (!hasOwnKeys(event.target)) onChoose(index);
    };
    window.addEventListener("keydown", chooseByKey);
    return () => window.removeEventListener("keydown", chooseByKey);
  }, [onChoose]);
}
