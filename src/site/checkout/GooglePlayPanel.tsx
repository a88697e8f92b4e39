/*
 * Sells a product through Google Play and shows the price that the shop itself quotes. The product
 * query supplies price and currency and decides whether buying is offered; one action serves both
 * buying and restoring, told apart by its argument. What the shop brings about goes back to the
 * parent through the outcome callbacks, and the parent answers with isSubmitted, which takes the
 * buttons away.
 */
import { useQuery } from "@tanstack/react-query";
import { Store } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import type { PaymentContext } from "../api/paymentContext";
import { classifyGooglePlayError, googlePlayErrorMessageKey } from "./googlePlayPurchase";
import { googlePlayProductQuery, googlePlayWrite, type PurchaseOutcome } from "./googlePlayShop";
import { OrderSummaryCard } from "./OrderSummaryCard";

interface GooglePlayPanelProps extends PurchaseOutcome {
  context: PaymentContext;
  /**
   * Set once the parent holds a submission; it replaces the buttons with a success notice, so the
   * same purchase is not started again from here.
   */
  isSubmitted: boolean;
}

/** Buys through the shop of the Android shell, which has its own price and its own dialogs. */
export function GooglePlayPanel({ context, isSubmitted, ...outcome }: GooglePlayPanelProps) {
  const { t } = useI18n();
  const {
    data: product,
    error,
    isPending,
  } = useQuery(googlePlayProductQuery(context.product.store_product_id));
  // Both the failed product query and a failed action pass through here, so the same error reads
  // the same in either place.
  const failureText = (failure: unknown) =>
    t(googlePlayErrorMessageKey(classifyGooglePlayError(failure)));
  // The remaining props are the callbacks of PurchaseOutcome, handed on unchanged. The failure
  // text is read from shop.problem and shown in the panel.
  const shop = useAction(googlePlayWrite(context, outcome), { failed: failureText, inline: true });
  const isCard = context.purchaseKind === "entitlement_card";
  // A run can end without an error and still bring a result that needs explaining; such a result
  // is translated with the same keys as an error.
  const partly = shop.result && t(googlePlayErrorMessageKey(shop.result));
  // The latest action goes before the product query: if the product failed to load and restoring
  // then fails too, the text about restoring is shown. During a run the old problem is hidden.
  const problem = shop.busy ? null : (shop.problem ?? partly ?? (error && failureText(error)));

  // Price and currency are passed as null, not undefined, until the shop answers, or the summary
  // would show the product's own price. Restoring does not need the product, so its button remains
  // when the query has failed, while the buy button does not.
  return (
    <>
      <OrderSummaryCard
        product={context.product}
        displayPrice={product?.formattedPrice ?? null}
        displayCurrency={product?.currencyCode ?? null}
      />
      <Card>
        <CardContent className="grid gap-4">
          <SectionHead
            icon={<Store />}
            title={t("checkout.googlePlayTitle")}
            description={t("checkout.googlePlayDescription")}
          />
          {isPending && (
            <output className="flex items-center gap-2 text-muted-foreground">
              <Spinner />
              {t("checkout.googlePlayLoading")}
            </output>
          )}
          {problem && <Alert variant="destructive">{problem}</Alert>}
          {isSubmitted && (
            <Alert variant="success" title={t("checkout.googlePlaySubmitted")}>
              {t(isCard ? "checkout.cardPending" : "checkout.membershipPending")}
            </Alert>
          )}
          {!isPending && !isSubmitted && (
            <div className="grid gap-3">
              {product && (
                <Button
                  size="lg"
                  busy={shop.busyWith === "buy"}
                  disabled={shop.busy}
                  onClick={() => shop.run("buy")}
                >
                  {t(
                    shop.busyWith === "buy"
                      ? "checkout.googlePlayProcessing"
                      : "checkout.googlePlayPurchase",
                  )}
                </Button>
              )}
              <Button
                variant="outline"
                busy={shop.busyWith === "restore"}
                disabled={shop.busy}
                onClick={() => shop.run("restore")}
              >
                {t(
                  shop.busyWith === "restore"
                    ? "checkout.googlePlayRestoring"
                    : "checkout.googlePlayRestore",
                )}
              </Button>
              <p className="text-xs text-muted-foreground">{t("checkout.googlePlayNotice")}</p>
            </div>
          )}
        </CardContent>
      </Card>
    </>
  );
}
