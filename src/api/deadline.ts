/** Worded as the transport's own failures are, in whose place screens show a text of theirs. */
export class NoAnswerError extends Error {
  override name = "NoAnswerError";
  override message = "Local API gave no answer";
}

const ANSWER_DEADLINE_MS = 30_000;
const AFTER_SLEEP_MS = 5000;

/**
 * Gives up when the time is over, unless stopped by what it returns. A phone that wakes up runs its timers
 * first: an answer that came while it slept is heard before.
 */
export function startDeadline(deadlineMs: number, giveUp: () => void): () => void {
  const end = Date.now() + deadlineMs;
  let timer = setTimeout(() => {
    const hasSlept = Date.now() - end > 1000;
    if (hasSlept) timer = setTimeout(giveUp, AFTER_SLEEP_MS);
    else giveUp();
  }, deadlineMs);
  return () => clearTimeout(timer);
}

/** Stops waiting for a request. On a dying connection it could stay without an answer for minutes. */
export const withDeadline = <T>(request: Promise<T>, deadlineMs = ANSWER_DEADLINE_MS): Promise<T> =>
  new Promise((resolve, reject) => {
    const stop = startDeadline(deadlineMs, () => reject(new NoAnswerError()));
    void request.then(resolve, reject).then(stop);
  });

/** For what changes something: told as unanswered, it may have been done all the same. */
export const WRITE_DEADLINE_MS = 60_000;
