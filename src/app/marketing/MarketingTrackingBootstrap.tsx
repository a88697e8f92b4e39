import { useEffect } from "react";
import { useLocation } from "react-router";
import { initMarketingTracking, loadGoogleTag } from "@/api/googleTag";

/** Stands at the root, so that the tag is there whichever page a visit starts on. */
export function MarketingTrackingBootstrap() {
  useEffect(() => {
    initMarketingTracking().catch((error: unknown) => {
      console.warn("[marketing-tracking] initialization failed", error);
    });
  }, []);
  const { pathname, search } = useLocation();
  useEffect(loadGoogleTag, [pathname, search]);
  return null;
}
