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

/** Settles only when the browser asks whether to leave unsaved work, and the person stays. */
const untilStaying = () =>
  new Promise<void>((resolve) => {
    const listen = ({ defaultPrevented }: Event) => {
      // Timers stand still while the browser asks.
      if (defaultPrevented) setTimeout(resolve, 1000);
    };
    window.addEventListener("beforeunload", listen, { once: true });
  });

/** While the page is on its way out, what fails is of no account. */
let leaving: Promise<void> | null = null;

/** Settles when the page stays: because the person wants it, or because this might go on for ever. */
async function reload(): Promise<void> {
  if (!leaving) {
    if (wasJustTried()) return;
    writeStorage("session", LOADED_ANEW_KEY, String(Date.now()));
    if (!wasJustTried()) return;
    leaving = untilStaying().then(() => {
      leaving = null;
    });
    window.location.reload();
  }
  await leaving;
}

/**
 * For code that did not arrive and that someone waits for: browsers ask for such a file again only
 * in a new page load. Yields the failure when that has just been tried. `prepare` runs right before.
 */
export async function loadPageAnew(failure: unknown, prepare?: () => void): Promise<never> {
  if (wasJustTried() && !leaving) throw failure;
  await untilSiteAnswers(2);
  prepare?.();
  await reload();
  throw failure;
}

let isNextPageDue = false;

/** For code that did not arrive and that nobody waits for: the next change of page brings it. */
export function loadNextPageAnew(): void {
  void untilSiteAnswers(Infinity).then(() => {
    isNextPageDue = true;
  });
}

const isAnythingUnsaved = () =>
  !window.dispatchEvent(new Event("beforeunload", { cancelable: true }));

/** To be called when the page has changed. It is not worth a question about unsaved work. */
export function loadChangedPageAnew(): void {
  if (isNextPageDue && !leaving && navigator.onLine && !isAnythingUnsaved()) void reload();
}
