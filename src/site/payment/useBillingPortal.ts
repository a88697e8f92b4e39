import { isNativeShell } from "@/platform/shell";
import { useAction } from "@/session/useAction";
import { billingPortalWrite } from "../api/billing";

/** Opens the card processor's page for subscriptions in place of the application. */
export function useBillingPortal(failed: string) {
  const portal = useAction(billingPortalWrite, {
    failed,
    onDone: (url) => {
      // On the way back, browsers may show this page as it was left.
      window.addEventListener("pageshow", () => window.location.reload(), { once: true });
      window.location.assign(url);
    },
  });
  // The Android shell hands other sites to the phone's browser, and stays on this page.
  const isLeaving = portal.result !== undefined && !isNativeShell();
  return { open: () => portal.run(), busy: portal.busy || isLeaving };
}
