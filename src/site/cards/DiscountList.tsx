/*
 * Lists discounts as rows: campaign and value, then the last day or a note that there is none,
 * with the status as a badge. The component holds no state and loads nothing; the caller passes
 * the grants in.
 */
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import type { DiscountGrant } from "../api/storeService";

/**
 * Only the type "percentage" gets the percent text; any other type is shown as a fixed amount, so
 * a new kind needs a branch here. The label of the badge is looked up under "entitlement.status."
 * plus the status: "available" leads to "entitlement.status.available". An empty list still draws
 * the heading and the card.
 */
export function DiscountList({ discounts }: { discounts: readonly DiscountGrant[] }) {
  const { t, locale } = useI18n();
  return (
    <section className="mt-3">
      <SectionHead title={t("myCards.myDiscounts")} className="mb-3" />
      <Card className="py-1 md:py-1">
        <CardContent>
          <ul className="divide-y divide-border">
            {discounts.map(({ id, campaign_name, discount_type, discount_value, ...grant }) => (
              <li key={id} className="flex items-center justify-between gap-3 py-3.5">
                <div className="min-w-0">
                  <p className="font-medium">
                    {campaign_name}
                    <span className="ml-2 text-primary">
                      {t(
                        discount_type === "percentage"
                          ? "myCards.discountPercent"
                          : "myCards.discountFixedAmount",
                        { value: discount_value ?? "" },
                      )}
                    </span>
                  </p>
                  <p className="text-sm text-muted-foreground">
                    {grant.expires_at
                      ? t("myCards.discountValidUntil", {
                          date: formatDay(grant.expires_at, locale),
                        })
                      : t("myCards.discountLifetime")}
                  </p>
                </div>
                <Badge variant={grant.status === "available" ? "default" : "outline"}>
                  {t(composedKey("entitlement.status.", grant.status))}
                </Badge>
              </li>
            ))}
          </ul>
        </CardContent>
      </Card>
    </section>
  );
}
