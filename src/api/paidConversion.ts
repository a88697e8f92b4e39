import { readStorage, writeStorage } from "@/platform/storage";
import { googleTagQueue, initMarketingTracking } from "./googleTag";

export interface PaidConversion {
  /** Identifies the payment; each one is reported once. */
  sessionId: string | null | undefined;
  planCode?: string | null | undefined;
  mode?: string | null | undefined;
}

type PaidConversionResult =
  | { sent: true }
  | {
      sent: false;
      reason: "missing_session_id" | "conversion_disabled" | "tag_unavailable" | "already_sent";
    };

const compactEventParams = (params: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(params).filter(
      ([, value]) => value !== undefined && value !== null && value !== "",
    ),
  );

/** Reports the confirmed purchase of a membership plan to the advertising tag. */
export async function trackPaidConversion({
  sessionId,
  planCode,
  mode,
}: PaidConversion): Promise<PaidConversionResult> {
  if (!sessionId) return { sent: false, reason: "missing_session_id" };
  const settings =
    (await initMarketingTracking()) ?? (await initMarketingTracking({ force: true }));
  if (settings?.paid_conversion_enabled !== true) {
    return { sent: false, reason: "conversion_disabled" };
  }
  const queue = googleTagQueue();
  if (settings.google_tag_enabled !== true || !queue) {
    return { sent: false, reason: "tag_unavailable" };
  }
  const marker = `quillmere:paid-conversion:${sessionId}`;
  if (readStorage("local", marker) !== null) return { sent: false, reason: "already_sent" };

  queue(
    "event",
    settings.paid_conversion_event_name,
    compactEventParams({
      transaction_id: sessionId,
      plan_code: planCode,
      payment_mode: mode,
      debug_mode: settings.debug_mode || undefined,
    }),
  );
  writeStorage("local", marker, new Date().toISOString());
  return { sent: true };
}
