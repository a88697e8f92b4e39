import { type KeyboardEvent, type PointerEvent, useLayoutEffect, useRef } from "react";

interface HoldHandlers {
  onStart: () => void;
  /** Let go. */
  onComplete: () => void;
  /** Ended by something else: a call, a gesture of the system, another page. */
  onAbort: () => void;
}

const isHoldKey = ({ key }: { key: string }) => key === " " || key === "Enter";

/**
 * Has a button be held down by a pointer or a key. Each hold ends exactly once, also when the button
 * hears nothing of its end. The handlers must stay the same functions.
 */
export function useHold({ onStart, onComplete, onAbort }: HoldHandlers) {
  /** The pointer's id, or the key. */
  const heldBy = useRef<number | string | null>(null);

  const begin = (by: number | string) => {
    if (heldBy.current !== null) return;
    heldBy.current = by;
    onStart();
  };

  // Once the button is removed, the pointer is lost too, which must not pass for letting go: so the
  // listeners have to be gone at the same moment.
  useLayoutEffect(() => {
    const end = (outcome: () => void, by = heldBy.current) => {
      if (heldBy.current === null || heldBy.current !== by) return;
      heldBy.current = null;
      outcome();
    };
    const listening = new AbortController();
    const { signal } = listening;
    const released = (event: globalThis.PointerEvent) => end(onComplete, event.pointerId);
    // The window also hears of it where the browser would not give the pointer to the button.
    window.addEventListener("pointerup", released, { signal });
    window.addEventListener("lostpointercapture", released, { signal });
    window.addEventListener("pointercancel", (event) => end(onAbort, event.pointerId), { signal });
    window.addEventListener("keyup", ({ key }) => end(onComplete, key), { signal });
    const focusLeft = () => {
      // The key-up will go elsewhere.
      if (typeof heldBy.current === "string") end(onAbort);
    };
    window.addEventListener("focusout", focusLeft, { signal });
    document.addEventListener("visibilitychange", () => end(onAbort), { signal });
    return () => {
      listening.abort();
      end(onAbort);
    };
  }, [onComplete, onAbort]);

  return {
    onPointerDown: (event: PointerEvent<HTMLElement>) => {
      if (event.button !== 0) return;
      event.preventDefault();
      try {
        event.currentTarget.setPointerCapture(event.pointerId);
      } catch {
        // A pointer that is gone already; its end has been heard.
      }
      begin(event.pointerId);
    },
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      if (!isHoldKey(event)) return;
      event.preventDefault();
      if (!event.repeat) begin(event.key);
    },
  };
}
