import { useCallback, useSyncExternalStore } from "react";

/**
 * For what changes with every block of sound, such as a level or a time: looks every `everyMs` and
 * renders only when the value differs. `read` should round to what is shown.
 */
export function useSampled<Value extends string | number | boolean | null>(
  read: () => Value,
  everyMs = 100,
): Value {
  const subscribe = useCallback(
    (look: () => void) => {
      const timer = setInterval(look, everyMs);
      return () => clearInterval(timer);
    },
    [everyMs],
  );
  return useSyncExternalStore(subscribe, read);
}
