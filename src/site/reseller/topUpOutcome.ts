import type { Translate } from "@/i18n/I18nProvider";
import { say } from "@/platform/say";
import { formatUsdCents } from "../api/money";
import type { ResellerTopUpOrder } from "../api/resellerTopUp";

/** For someone who no longer sees the payment's dialog. Without an order the credit is on its way. */
export function topUpOutcome(order: ResellerTopUpOrder | null, t: Translate): string | null {
  if (!order) return t("resellerTopUp.pending");
  const { status, total_credit_cents } = order;
  if (status === "paid") {
    return t("resellerTopUp.doneAmount", { amount: formatUsdCents(total_credit_cents) });
  }
  // What this returns is told as a success.
  void say("error", t("resellerTopUp.orderStatus", { status }));
  return null;
}
