import { deployment } from "@/platform/deployment";
import { isNativeShell } from "@/platform/shell";
import { ANALYTICS_FILTER, analyticsScriptAttributes } from "./analyticsScript";

const SCRIPT_ID = "quillmere-analytics-android";

/** The host page's own analytics script counts on the service's domains only; the shell has another host. */
export function injectAndroidAnalytics(): void {
  if (
    !deployment.analyticsScriptUrl ||
    !isNativeShell() ||
    location.hostname !== "localhost" ||
    location.pathname.startsWith("/admin") ||
    document.getElementById(SCRIPT_ID)
  ) {
    return;
  }
  const script = document.createElement("script");
  script.id = SCRIPT_ID;
  script.defer = true;
  const attributes = analyticsScriptAttributes({
    src: deployment.analyticsScriptUrl,
    websiteId: deployment.analyticsAndroidWebsiteId,
    domains: "localhost",
  });
  for (const [name, value] of Object.entries(attributes)) script.setAttribute(name, value);
  if (typeof (window as unknown as Record<string, unknown>)[ANALYTICS_FILTER] === "function") {
    script.dataset.beforeSend = ANALYTICS_FILTER;
  }
  document.head.append(script);
}
