import { useEffect } from "react";
import { initMarketingTracking } from "@/api/googleTag";

/** Stands at the root, so that the tag is there whichever page a visit starts on. */
export function MarketingTrackingBootstrap() {
  useEffect(() => {
    initMarketingTracking().catch((error: unknown) => {
      console.warn("[marketing-tracking] initialization failed", error);
    });
  }, []);
  return null;
}
