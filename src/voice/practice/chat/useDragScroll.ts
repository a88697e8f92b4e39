import { useRef, useState, type PointerEvent } from "react";

const CHAT_DRAG_THRESHOLD_PX = 6;
/** What has a use of its own for a press. */
const CHAT_DRAG_EXCLUDED_SELECTOR =
  'button, a, form, input, textarea, select, audio, [role="button"], [role="slider"], [contenteditable="true"]';

interface Press {
  pointerId: number;
  startY: number;
  startTop: number;
  isDragging: boolean;
}

/** The click that comes of letting go is not meant for what lies under the pointer. */
function swallowNextClick(): void {
  const swallow = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener("click", swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener("click", swallow, true), 0);
}

/** Lets a mouse drag the content of a scrolled area, as a finger does. */
export function useDragScroll() {
  const press = useRef<Press | null>(null);
  const [isDragging, setIsDragging] = useState(false);

  const onPointerDown = (event: PointerEvent<HTMLElement>) => {
    const { pointerType, button, pointerId, clientY, target, currentTarget } = event;
    const isTaken = target instanceof Element && target.closest(CHAT_DRAG_EXCLUDED_SELECTOR);
    if (pointerType !== "mouse" || button !== 0 || isTaken) return;
    const startTop = currentTarget.scrollTop;
    press.current = { pointerId, startY: clientY, startTop, isDragging: false };
  };

  const onPointerMove = (event: PointerEvent<HTMLElement>) => {
    const { current } = press;
    if (current?.pointerId !== event.pointerId) return;
    const distance = event.clientY - current.startY;
    if (!current.isDragging) {
      if (Math.abs(distance) < CHAT_DRAG_THRESHOLD_PX) return;
      current.isDragging = true;
      setIsDragging(true);
      try {
        event.currentTarget.setPointerCapture(event.pointerId);
      } catch {
        // The drag works without it, as long as the pointer stays over the area.
      }
    }
    event.preventDefault();
    event.currentTarget.scrollTo({ top: current.startTop - distance, behavior: "instant" });
  };

  const onPointerEnd = (event: PointerEvent<HTMLElement>) => {
    const { current } = press;
    if (current?.pointerId !== event.pointerId) return;
    press.current = null;
    if (!current.isDragging) return;
    // A captured pointer is let go by the browser itself.
    if (event.type === "pointerup") swallowNextClick();
    setIsDragging(false);
  };

  const handlers = {
    onPointerDown,
    onPointerMove,
    onPointerUp: onPointerEnd,
    onPointerCancel: onPointerEnd,
  };
  return { isDragging, handlers };
}
