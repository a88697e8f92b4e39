/*
 * Some people press everything twice. A button that must not take the second half itself has `once`.
 * Where something else comes under the finger, the first half guards it: `singly`, `ignoreDoublePress`.
 */

/** An impatient second tap comes later than that of a double press. */
export const IMPATIENT_PRESS_MS = 500;
export const DOUBLE_PRESS_MS = 300;
const SAME_PLACE_PX = 12;
/** A busy page hears of a press long after it. */
const LATE_NEWS_MS = 1500;

type Press = Pick<MouseEvent, "clientX" | "clientY" | "timeStamp">;

const isSecondHalf = (first: Press, event: Press, withinMs: number) =>
  event.timeStamp - first.timeStamp <= withinMs &&
  Math.hypot(event.clientX - first.clientX, event.clientY - first.clientY) <= SAME_PLACE_PX;

/** The system counts the clicks of a mouse alone: each tap on a phone is a first one, and each Enter. */
const secondHalves = new WeakSet<Event>();
if (typeof window !== "undefined") {
  let last: MouseEvent | undefined;
  let isHeld = false;
  const noteKey = (event: KeyboardEvent) => {
    isHeld = event.repeat;
    if (!isHeld || event.key !== "Enter" || !(event.target instanceof Element)) return;
    // Held down, it would press the button for each word or step that comes up behind it, and choose
    // the first item of a menu that it has just opened.
    if (event.target.matches("button, [role^=menuitem]")) event.preventDefault();
  };
  /** The keyboard's clicks have no detail, and no place but their button. */
  const isSecondKey = (first: MouseEvent, event: MouseEvent) =>
    first.target === event.target &&
    (isHeld || event.timeStamp - first.timeStamp <= IMPATIENT_PRESS_MS);
  const notePress = (event: PointerEvent) => {
    if (event.pointerType === "mouse") return;
    const isSecond = event.detail === 0 ? isSecondKey : isSecondHalf;
    if (last && isSecond(last, event, IMPATIENT_PRESS_MS)) secondHalves.add(event);
    last = event;
  };
  const forgetPress = () => {
    last = undefined;
  };
  window.addEventListener("click", notePress, true);
  window.addEventListener("keydown", noteKey, true);
  window.addEventListener("keyup", noteKey, true);
  // Whoever pastes one code after the other, each with Enter, means every one.
  window.addEventListener("input", forgetPress, true);
}

/** Whether a press follows right upon another one in its place, whatever that one has hit. */
export const isDoublePress = ({ detail, nativeEvent }: { detail: number; nativeEvent: Event }) =>
  detail > 1 || secondHalves.has(nativeEvent);

/** The second press of a double press is not meant for what has come under the finger meanwhile. */
export function ignoreDoublePress(
  first: Press,
  withinMs = DOUBLE_PRESS_MS,
  /** May be pressed again at once, if it is still there. */
  repeatable?: Element,
): void {
  const listening = new AbortController();
  const stop = (event: MouseEvent) => {
    if (repeatable?.contains(event.target as Node)) return;
    // A key's click has none, nor has the one by which a switch tells its form of the change.
    if (event.type === "click" && !event.detail) return;
    // After a press elsewhere, one in the first place is meant.
    if (!isSecondHalf(first, event, withinMs)) return listening.abort();
    event.preventDefault();
    event.stopPropagation();
  };
  const options = { capture: true, signal: listening.signal };
  window.addEventListener("click", stop, options);
  // A microphone that is held to speak does not wait for the click.
  window.addEventListener("pointerdown", stop, options);
  setTimeout(() => listening.abort(), withinMs + LATE_NEWS_MS);
}

/** For a button that takes a step: the second half of a double press takes no further one. */
export const singly = (step: () => void, withinMs?: number) => (first: Press) => {
  ignoreDoublePress(first, withinMs);
  step();
};
