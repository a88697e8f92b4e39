export const ANALYTICS_FILTER = "quillMereAnalyticsBeforeSend";

interface AnalyticsScript {
  src: string;
  websiteId: string;
  /** Host names on which it counts, separated by commas. */
  domains: string;
}

/** Attributes of the analytics script element, in the host page and in the Android shell. */
export function analyticsScriptAttributes(script: AnalyticsScript): Record<string, string> {
  return {
    src: script.src,
    "data-website-id": script.websiteId,
    "data-domains": script.domains,
    "data-exclude-search": "true",
    "data-exclude-hash": "true",
    "data-do-not-track": "true",
    "data-performance": "true",
  };
}
