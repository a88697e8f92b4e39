/*
 * Sums up an order as a name, a price, a payment rhythm and a short list of terms. By default the
 * amounts come from the product; a shop with prices of its own overrides them through the display
 * props. For these props, undefined and null differ: undefined means that no shop is involved,
 * null that its answer is still to come.
 */
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Card, CardContent } from "@/ui/Card";
import { formatCents } from "../api/money";
import type { PaymentProduct } from "../api/paymentContext";

/**
 * Only a subscription has an interval; a product in any other mode is labelled as a one-time
 * payment without looking at it.
 */
function planModeLabel(product: Pick<PaymentProduct, "mode" | "recurring_interval">): MessageKey {
  if (product.mode !== "subscription") return "checkout.oneTime";
  return product.recurring_interval === "year" ? "checkout.yearly" : "checkout.monthly";
}

/**
 * Accepts 30 but not null, 0, -1 or 30.5. The assertion is needed because Number.isSafeInteger
 * does not narrow the type.
 */
const isDayCount = (days: number | null): days is number => Number.isSafeInteger(days) && days! > 0;

interface OrderSummaryCardProps {
  product: PaymentProduct;
  /** In the words of the shop that charges it; null until the shop has answered. */
  displayPrice?: string | null;
  displayCurrency?: string | null;
  purchaseKind?: string;
}

/** What is being bought, for how much and for how long. */
export function OrderSummaryCard(props: OrderSummaryCardProps) {
  const { product, displayPrice, displayCurrency, purchaseKind = "direct_membership" } = props;
  const { t, tn } = useI18n();
  const { duration_days: days, claim_validity_days: claimDays } = product;
  const isCard = purchaseKind === "entitlement_card";
  // A plain ?? would fall back to the product's currency for null as well, and so name a currency
  // the shop has not confirmed.
  const currency = displayCurrency === undefined ? product.currency : displayCurrency;
  const mode = t(planModeLabel(product));
  // With a unit_amount of 999, an undefined displayPrice formats those cents, while null or an
  // empty string gives a dash.
  const price =
    displayPrice === undefined
      ? formatCents(product.unit_amount, product.currency)
      : displayPrice || "—";

  // The labels serve as React keys below, so they have to differ from one another. With 30
  // duration days the period row shows the day count; without a valid count it repeats the payment
  // rhythm. The row for claiming appears only for cards with a valid number of days.
  const rows = [
    [t("checkout.currency"), currency?.toUpperCase() || "—"],
    [
      t(isCard ? "checkout.cardBenefitPeriod" : "checkout.membershipPeriod"),
      isDayCount(days) ? tn("checkout.durationDays", days) : mode,
    ],
    ...(isCard && isDayCount(claimDays)
      ? [[t("checkout.cardClaimValidity"), tn("checkout.claimValidityDays", claimDays)]]
      : []),
  ];

  return (
    <Card>
      <CardContent>
        <p className="text-sm text-muted-foreground">{t("checkout.orderSummary")}</p>
        <h2 className="text-lg font-semibold">{product.name ?? "—"}</h2>
        <p className="mt-2 flex flex-wrap items-baseline gap-x-2">
          <span className="text-3xl font-bold tabular-nums">{price}</span>
          <span className="text-muted-foreground">{mode}</span>
        </p>
        <dl className="mt-4 grid gap-2 border-t border-border pt-4 text-sm">
          {rows.map(([label, value]) => (
            <div key={label} className="flex justify-between gap-4">
              <dt className="text-muted-foreground">{label}</dt>
              <dd className="text-right">{value}</dd>
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  );
}
