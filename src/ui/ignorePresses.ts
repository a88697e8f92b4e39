/** An impatient second tap comes later than that of a double press. */
export const IMPATIENT_PRESS_MS = 500;
export const DOUBLE_PRESS_MS = 300;
const SAME_PLACE_PX = 12;
/** A busy page hears of a press long after it. */
const LATE_NEWS_MS = 1500;

/** The second press of a double press is not meant for what has come under the finger meanwhile. */
export function ignoreDoublePress(
  first: { clientX: number; clientY: number; timeStamp: number },
  withinMs = DOUBLE_PRESS_MS,
  /** May be pressed again at once, if it is still there. */
  repeatable?: Element,
): void {
  const stop = (event: MouseEvent) => {
    if (repeatable?.contains(event.target as Node)) return;
    const distance = Math.hypot(event.clientX - first.clientX, event.clientY - first.clientY);
    const isAnother = event.timeStamp - first.timeStamp > withinMs || distance > SAME_PLACE_PX;
    // The keyboard's clicks have no detail.
    if (event.detail === 0) return;
    // After a press elsewhere, one in the first place is meant.
    if (isAnother) return window.removeEventListener("click", stop, true);
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener("click", stop, true);
  setTimeout(() => window.removeEventListener("click", stop, true), withinMs + LATE_NEWS_MS);
}
