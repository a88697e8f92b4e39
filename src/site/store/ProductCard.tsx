import { Coins, CreditCard } from "lucide-react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { say } from "@/platform/say";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { getMyPointBalances, type PointBalance } from "@/study/api/growth";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { productRedemptionWrite, type StorePrice, type StoreProduct } from "../api/storeService";
import { isAffordable, isSpent, pointsText } from "./points";

interface ProductCardProps {
  product: StoreProduct;
  /** Undefined as long as they are not known: nobody is told then that the points do not suffice. */
  balances: readonly PointBalance[] | undefined;
  isSoldForMoney: boolean;
}

export function ProductCard({ product, balances, isSoldForMoney }: ProductCardProps) {
  const { t, tn } = useI18n();
  const { user, isDemoSession } = useAuth();
  const navigate = useNavigate();
  const redeem = useAction(productRedemptionWrite, {
    done: t("store.redeemSuccess"),
    failed: (error) => readableMessage(error, refusedOrUnanswered(error, t("store.redeemFailed"))),
  });
  const { product_code, description, stock_total, claim_validity_days } = product;
  const isLimited = (stock_total ?? null) !== null;
  const stock = Math.max(0, product.stock_remaining ?? 0);
  const isSoldOut = isLimited && stock === 0;

  const redeemFor = (price: StorePrice) => {
    if (isDemoSession) {
      void say("error", t("store.demoRedeemBlocked"));
      return;
    }
    const isPaid = async () => {
      const now = await getMyPointBalances();
      return isSpent(price, balances ?? [], now.balances ?? []);
    };
    redeem.run({ buyer: user?.email ?? "", product_code, price_id: price.id, isPaid });
  };

  const buy = () => {
    if (isDemoSession) {
      void say("error", t("store.demoBuyBlocked"));
      return;
    }
    const purchase = new URLSearchParams({ purchase_kind: "entitlement_card", product_code });
    void navigate(`/checkout?${purchase}`);
  };

  const priceButton = (price: StorePrice) => {
    const affordable = isAffordable(price, balances ?? []);
    const isShort = balances !== undefined && !affordable;
    return (
      <Button
        key={price.id}
        variant={affordable ? "default" : "outline"}
        once
        busy={redeem.busyWith?.price_id === price.id}
        disabled={isSoldOut || !affordable || redeem.busy}
        onClick={() => redeemFor(price)}
        className="h-auto min-h-11 py-2 text-balance md:h-auto md:min-h-10"
      >
        <Coins aria-hidden />
        {t("store.redeemWithPoints", { amount: pointsText(price.amount) })}
        {isSoldOut ? t("store.soldOutSuffix") : isShort && t("store.insufficientSuffix")}
      </Button>
    );
  };

  return (
    <li className="flex min-w-0">
      <Card className="w-full">
        <CardContent className="flex flex-1 flex-col gap-5">
          <div>
            <div className="flex items-center justify-between gap-3">
              <Badge>{t(composedKey("entitlement.benefitType.", product.product_type))}</Badge>
              {isLimited && (
                <span className="text-sm text-muted-foreground">
                  {tn("store.remainingStock", stock)}
                </span>
              )}
            </div>
            <h2 className="mt-3 text-lg font-semibold">{product.product_name}</h2>
            {description && <p className="mt-1 text-muted-foreground md:text-sm">{description}</p>}
          </div>
          <div className="mt-auto flex flex-col gap-2.5">
            {(product.prices ?? []).map(priceButton)}
            {isSoldForMoney && (
              <Button variant="outline" disabled={isSoldOut || redeem.busy} onClick={buy}>
                <CreditCard aria-hidden />
                {t("store.buyWithCash")}
              </Button>
            )}
            {(claim_validity_days ?? null) !== null && (
              <p className="text-center text-sm text-muted-foreground">
                {t("store.claimValidity", { days: claim_validity_days ?? 0 })}
              </p>
            )}
          </div>
        </CardContent>
      </Card>
    </li>
  );
}
