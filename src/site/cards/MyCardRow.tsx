/*
 * Draws one card of a list: its benefit, its status, who gave it, its code prefix and one date.
 * The status decides the badge tone, which date is shown and what can be done below it. Usable
 * cards hand over to CardButtons, cards on their way to someone else hand over to PendingGift, and
 * the rest are only displayed.
 */
import { Gift } from "lucide-react";
import type { ComponentProps } from "react";
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import type { CardAsset } from "../api/storeService";
import { CardButtons } from "./CardButtons";
import { PendingGift } from "./PendingGift";

/**
 * A status that is not listed here still gets a badge, because the lookup below falls back to
 * "outline".
 */
const STATUS_TONES = new Map<string, ComponentProps<typeof Badge>["variant"]>([
  ["available", "default"],
  ["gift_pending", "warning"],
  ["claimed", "info"],
  ["redeemed", "muted"],
  ["expired", "muted"],
  ["frozen", "destructive"],
  ["revoked", "destructive"],
]);

export function MyCardRow({ card, canGive }: { card: CardAsset; canGive: boolean }) {
  const { t, locale } = useI18n();
  const { status, received_gifter_display_name: gifter } = card;
  // A claimed card can be used just as an available one can. For "redeemed" or "expired" this is
  // false and the row ends after its date line; "gift_pending" gets its own block, and only if the
  // gift's id is present.
  const isUsable = status === "available" || status === "claimed";
  return (
    <Card>
      <CardContent className="flex flex-col gap-4">
        <div>
          <div className="flex flex-wrap items-center gap-2">
            <h2 className="mr-1 text-lg font-semibold">
              {t(composedKey("entitlement.benefitType.", card.benefit_type))}
            </h2>
            <Badge variant={STATUS_TONES.get(status) ?? "outline"}>
              {t(composedKey("entitlement.status.", status))}
            </Badge>
            {gifter && (
              <Badge variant="outline" className="shrink wrap-anywhere whitespace-normal">
                <Gift aria-hidden />
                {t("myCards.gift.fromBadge", { name: gifter })}
              </Badge>
            )}
          </div>
          <p className="mt-1 flex flex-wrap gap-x-4 text-sm text-muted-foreground">
            {card.code_prefix && <span className="font-mono">{card.code_prefix}</span>}
            {status === "redeemed"
              ? t("myCards.usedAt", { date: formatDay(card.redeemed_at, locale) })
              : t("myCards.validUntil", { date: formatDay(card.expires_at, locale) })}
          </p>
        </div>
        {isUsable && <CardButtons card={card} canGive={canGive} />}
        {status === "gift_pending" && card.pending_gift_id && (
          <PendingGift card={card} giftId={card.pending_gift_id} />
        )}
      </CardContent>
    </Card>
  );
}
