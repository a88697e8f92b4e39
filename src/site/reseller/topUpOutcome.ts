import type { Translate } from "@/i18n/I18nProvider";
import { formatUsdCents } from "../api/money";
import type { ResellerTopUpOrder } from "../api/resellerTopUp";

/** For someone who no longer sees the payment's dialog. Without an order the credit is on its way. */
export function topUpOutcome(order: ResellerTopUpOrder | null, t: Translate): string | null {
  if (!order) return t("resellerTopUp.pending");
  const amount = formatUsdCents(order.total_credit_cents);
  return order.status === "paid" ? t("resellerTopUp.doneAmount", { amount }) : null;
}
