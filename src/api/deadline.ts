/** Worded as the transport's own failures are, in whose place screens show a text of theirs. */
export class NoAnswerError extends Error {
  override name = "NoAnswerError";
  override message = "Local API gave no answer";
}

const ANSWER_DEADLINE_MS = 30_000;

/** Stops waiting for a request. On a dying connection it could stay without an answer for minutes. */
export function withDeadline<T>(request: Promise<T>, deadlineMs = ANSWER_DEADLINE_MS): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const deadline = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new NoAnswerError()), deadlineMs);
  });
  return Promise.race([request, deadline]).finally(() => clearTimeout(timer));
}

/** For what changes something: told as unanswered, it may have been done all the same. */
export const WRITE_DEADLINE_MS = 60_000;
