import { useEffect } from "react";

/** Makes the browser ask before the page is closed or loaded anew. */
export function askBeforeUnload(event: BeforeUnloadEvent): void {
  event.preventDefault();
  // What older browsers wait for.
  event.returnValue = true;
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
    window.addEventListener("beforeunload", askBeforeUnload);
    document.addEventListener("click", askBeforeLink, true);
    return () => {
      window.removeEventListener("beforeunload", askBeforeUnload);
      document.removeEventListener("click", askBeforeLink, true);
    };
  }, [active, question]);
}
