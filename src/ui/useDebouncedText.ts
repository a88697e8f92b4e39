import { useEffect, useState } from "react";

/** The trimmed text, once it has stayed the same for `delayMs`. */
export function useDebouncedText(text: string, delayMs = 400): string {
  const [settled, setSettled] = useState(() => text.trim());
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text.trim()), delayMs);
    return () => clearTimeout(timer);
  }, [text, delayMs]);
  return settled;
}
