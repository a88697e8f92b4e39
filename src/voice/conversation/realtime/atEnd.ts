/** Gives back what was taken for a while: when the signal says that it is over, or now if it is. */
export function atEnd(signal: AbortSignal, release: () => void): void {
  if (signal.aborted) release();
  else signal.addEventListener("abort", release, { once: true });
}
