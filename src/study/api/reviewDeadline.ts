const DEADLINE_MS = 20_000;

/**
 * Gives a request up after a while. On a dying connection it could stay without any answer for
 * minutes, and ratings are sent one by one: all later ones would wait, and nobody could repeat them.
 */
export function withDeadline<T>(request: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const deadline = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error("The backend gives no answer")), DEADLINE_MS);
  });
  return Promise.race([request, deadline]).finally(() => clearTimeout(timer));
}
