import { useEffect } from "react";
import { useLocation } from "react-router";
import { useAuth } from "@/session/AuthProvider";
import { SEO_SETTINGS_UPDATED_EVENT } from "../api/seoSettings";
import { applySeoHead } from "./applySeoHead";

/** Keeps the page's head in step with the route. */
export function SeoHeadSync() {
  const { pathname } = useLocation();
  const { isAuthenticated } = useAuth();

  useEffect(() => {
    const apply = () => applySeoHead(pathname, isAuthenticated);
    apply();
    window.addEventListener(SEO_SETTINGS_UPDATED_EVENT, apply);
    return () => window.removeEventListener(SEO_SETTINGS_UPDATED_EVENT, apply);
  }, [pathname, isAuthenticated]);

  return null;
}
