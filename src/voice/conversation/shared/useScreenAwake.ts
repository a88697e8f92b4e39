import { useEffect } from "react";

/** Without hands on it, a phone would turn its screen off in the middle of a talk, and so hide the page. */
export function useScreenAwake(active: boolean): void {
  useEffect(() => {
    // Missing in older browsers and on pages without https.
    const screen = (navigator as Partial<Navigator>).wakeLock;
    if (!active || !screen) return undefined;
    let isWanted = true;
    let lock: WakeLockSentinel | undefined;
    const release = () => void lock?.release().catch(() => undefined);
    const request = async () => {
      // Refused when the battery is low, and while the page is hidden.
      lock = await screen.request("screen").catch(() => undefined);
      if (!isWanted) release();
    };
    void request();
    return () => {
      isWanted = false;
      release();
    };
  }, [active]);
}
