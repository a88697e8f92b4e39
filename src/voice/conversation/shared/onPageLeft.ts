/** Tells when the page is hidden or left, at times twice for one leave. Returns how to stop listening. */
export function onPageLeft(listener: () => void): () => void {
  const left = new AbortController();
  const { signal } = left;
  document.addEventListener("visibilitychange", () => document.hidden && listener(), { signal });
  window.addEventListener("pagehide", listener, { signal });
  return () => left.abort();
}
