/*
 * Shows a mail's delivery status as a badge whose colour comes from a table, with an outline for
 * statuses that the table lacks.
 */
import { Badge } from "@/ui/Badge";

const DELIVERY_STATUS_STYLES = {
  queued: "muted",
  processing: "warning",
  claimed: "warning",
  sent: "default",
  delivered: "success",
  failed: "destructive",
  bounced: "destructive",
  rejected: "destructive",
  permanently_failed: "destructive",
  cancelled: "muted",
} as const;

/** Coloured where the status is known. */
export function EmailDeliveryStatusBadge({ status }: { status: string }) {
  // Looks at own keys only: a status such as "constructor" would otherwise find an inherited
  // property.
  const variant = Object.hasOwn(DELIVERY_STATUS_STYLES, status)
    ? DELIVERY_STATUS_STYLES[status as keyof typeof DELIVERY_STATUS_STYLES]
    : "outline";
  return <Badge variant={variant}>{status || "unknown"}</Badge>;
}
