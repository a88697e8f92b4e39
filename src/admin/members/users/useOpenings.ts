import { useState } from "react";

/**
 * For a dialog that is made anew each time: nothing of the last time is in it, nor does a late answer to
 * what was sent then reach it. The old one stays until then, for its way out.
 */
export function useOpenings() {
  const [{ isOpen, count }, setState] = useState({ isOpen: false, count: 0 });
  const setOpen = (open: boolean) =>
    setState((last) => ({ isOpen: open, count: last.count + (open ? 1 : 0) }));
  /** `count` is the dialog's key, and 0 before the first opening. */
  return { isOpen, count, setOpen };
}
