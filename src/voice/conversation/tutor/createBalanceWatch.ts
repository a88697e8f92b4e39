import type { TutorState } from "./tutorState";

const GENTLE_SECONDS = 180;
const CRITICAL_SECONDS = 60;
const GENTLE_BANNER_MS = 10_000;

/** Says in time that the points are running out: gently once, and then for good. */
export function createBalanceWatch(update: (changes: Partial<TutorState>) => void) {
  let isTold = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  return {
    /** Returns whether nothing is left, and the present answer is the last one. */
    note(secondsLeft: number | null | undefined): boolean {
      if (secondsLeft === null || secondsLeft === undefined) return false;
      if (secondsLeft <= CRITICAL_SECONDS) update({ isBalanceCritical: true });
      if (secondsLeft <= GENTLE_SECONDS && !isTold) {
        isTold = true;
        update({ minutesLeft: Math.max(0, Math.ceil(secondsLeft / 60)) });
        timer = setTimeout(() => update({ minutesLeft: null }), GENTLE_BANNER_MS);
      }
      return secondsLeft <= 0;
    },

    /** For a new talk. */
    reset(): void {
      isTold = false;
      clearTimeout(timer);
      update({ minutesLeft: null, isBalanceCritical: false });
    },
  };
}
