interface RetryOptions {
  retries?: number;
  /** Before the first repetition; doubles with each one. */
  pauseMs?: number;
  /** Tells the failures that repeating cannot mend. */
  isFinal?: (error: unknown) => boolean;
}

/** Repeats what a phone's network may have dropped. */
export async function withRetries<T>(
  work: () => Promise<T>,
  { retries = 2, pauseMs = 1000, isFinal = () => false }: RetryOptions = {},
): Promise<T> {
  try {
    return await work();
  } catch (error) {
    if (retries === 0 || isFinal(error)) throw error;
  }
  await new Promise((resolve) => setTimeout(resolve, pauseMs));
  return withRetries(work, { retries: retries - 1, pauseMs: pauseMs * 2, isFinal });
}
