import { withRetries } from "./retry";
import { readStorage, writeStorage } from "./storage";

const LOADED_ANEW_KEY = "quillmere:loadedAnew";
/** A file that is still missing after a new page load is not the network's fault. */
const ONCE_IN_MS = 30_000;

const wasJustTried = () =>
  Date.now() - Number(readStorage("session", LOADED_ANEW_KEY)) < ONCE_IN_MS;

/** Without a network, a new page load would leave nothing on the screen. */
const untilSiteAnswers = (retries: number) =>
  withRetries(() => fetch(window.location.href, { method: "HEAD", cache: "no-store" }), {
    retries,
  });

/** The page is on its way out, and what fails now is of no account. */
let isLeaving = false;

/** False when it might go on for ever. */
function reload(): boolean {
  if (isLeaving) return true;
  if (wasJustTried()) return false;
  writeStorage("session", LOADED_ANEW_KEY, String(Date.now()));
  if (!wasJustTried()) return false;
  isLeaving = true;
  window.location.reload();
  return true;
}

/**
 * For code that did not arrive and that someone waits for: browsers ask for such a file again only
 * in a new page load. Yields the failure when that has just been tried. `prepare` runs right before.
 */
export async function loadPageAnew(failure: unknown, prepare?: () => void): Promise<never> {
  if (wasJustTried() && !isLeaving) throw failure;
  await untilSiteAnswers(2);
  prepare?.();
  if (!reload()) throw failure;
  return new Promise(() => undefined);
}

let isNextPageDue = false;

/** For code that did not arrive and that nobody waits for: the next change of page brings it. */
export function loadNextPageAnew(): void {
  void untilSiteAnswers(Infinity).then(() => {
    isNextPageDue = true;
  });
}

/** To be called when the page has changed. */
export function loadChangedPageAnew(): void {
  if (isNextPageDue && navigator.onLine) reload();
}
