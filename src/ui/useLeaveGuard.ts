import { useEffect } from "react";

/**
 * Makes the browser ask before the page is closed or loaded anew, until what it returns is called.
 * Several parts of the application may want that at once, and none ends it for another.
 */
export function askBeforeUnload(): () => void {
  const ask = (event: BeforeUnloadEvent) => {
    event.preventDefault();
    // What older browsers wait for.
    event.returnValue = true;
  };
  window.addEventListener("beforeunload", ask);
  return () => window.removeEventListener("beforeunload", ask);
}

/** Where the router's history stands. */
const historyIndex = () => (history.state as { idx?: number } | null)?.idx ?? 0;

/** What is asked before Back or Forward, and the place that they would lead away from. */
let guarded: { question: string; index: number } | null = null;

/** For Back and Forward. It has to hear of them before the router, which takes the page away at once. */
export function guardHistory(): void {
  window.addEventListener("popstate", (event) => {
    const wayBack = guarded ? guarded.index - historyIndex() : 0;
    if (!guarded || wayBack === 0 || window.confirm(guarded.question)) return;
    event.stopImmediatePropagation();
    history.go(wayBack);
  });
}

/** While `active`, asks before a link or the browser leads away from what has not been saved. */
export function useLeaveGuard(active: boolean, question: string): void {
  useEffect(() => {
    if (!active) return undefined;
    const askBeforeLink = (event: MouseEvent) => {
      const link = event.target instanceof Element && event.target.closest("a[href]");
      const hasOtherUse = event.metaKey || event.ctrlKey || event.shiftKey || event.altKey;
      if (!link || event.defaultPrevented || event.button !== 0 || hasOtherUse) return;
      const target = new URL((link as HTMLAnchorElement).href, location.href);
      if (target.origin !== location.origin || target.href === location.href) return;
      if (window.confirm(question)) return;
      event.preventDefault();
      event.stopPropagation();
    };
    guarded = { question, index: historyIndex() };
    const stopAsking = askBeforeUnload();
    document.addEventListener("click", askBeforeLink, true);
    return () => {
      guarded = null;
      stopAsking();
      document.removeEventListener("click", askBeforeLink, true);
    };
  }, [active, question]);
}
