import { safeLink } from "@/ui/safeLink";

/** The address of a link in a message, or "" for one that could run code or lead astray. */
export function sanitizeDiscussionUrl(url: string): string {
  const address = safeLink(url);
  // Browsers read "/\" as "//": another site, not a path of this one.
  return address.startsWith("/\\") ? "" : address;
}
