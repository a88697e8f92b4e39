/** Worded as the transport's own failures are, in whose place screens show a text of theirs. */
export class NoAnswerError extends Error {
  override name = "NoAnswerError";
  override message = "Local API gave no answer";
}

const ANSWER_DEADLINE_MS = 30_000;

/** A phone that wakes up runs its timers first, though the answer may have come while it slept. */
const AFTER_SLEEP_MS = 5000;

/** Stops waiting for a request. On a dying connection it could stay without an answer for minutes. */
export function withDeadline<T>(request: Promise<T>, deadlineMs = ANSWER_DEADLINE_MS): Promise<T> {
  const end = Date.now() + deadlineMs;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const deadline = new Promise<never>((_, reject) => {
    const giveUp = () => reject(new NoAnswerError());
    timer = setTimeout(() => {
      const hasSlept = Date.now() - end > 1000;
      if (hasSlept) timer = setTimeout(giveUp, AFTER_SLEEP_MS);
      else giveUp();
    }, deadlineMs);
  });
  return Promise.race([request, deadline]).finally(() => clearTimeout(timer));
}

/** For what changes something: told as unanswered, it may have been done all the same. */
export const WRITE_DEADLINE_MS = 60_000;
