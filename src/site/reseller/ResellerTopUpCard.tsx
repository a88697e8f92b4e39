/*
 * Offers the top-up products as tiles and opens a dialog for the chosen one. It also finishes a
 * payment that left the page for the bank: on return the address names the payment context, and
 * the same write that the payment form uses is run for it. That part works from the address alone
 * and does not wait for the products to load.
 */
import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { formatCents, formatUsdCents } from "../api/money";
import { topUpProductsQuery, topUpWrite, type ResellerTopUpProduct } from "../api/resellerTopUp";
import { TopUpDialog } from "./TopUpDialog";
import { topUpOutcome } from "./topUpOutcome";

/** A bank that asked its customer has sent the browser back here: the credit is still on its way. */
function useReturnFromBank() {
  const { t } = useI18n();
  const [params, setParams] = useSearchParams();
  const paymentContextId = params.get("topup_context_id");
  // Read while rendering, before the effect clears the address. The pay function below keeps the
  // value of its own render, so the clearing does not turn a refusal into a success.
  const isRefused = params.get("redirect_status") === "failed";
  const { run } = useAction(topUpWrite, {
    done: (order) => topUpOutcome(order, t),
    failed: t("resellerTopUp.payFailed"),
  });
  // Clearing the address changes paymentContextId to null, so the effect runs once more and stops
  // at the first line. Replacing the history entry keeps the back button from leading to the old
  // parameters and starting this again.
  useEffect(() => {
    if (!paymentContextId) return;
    // The processor has put a secret of the payment into the address.
    setParams({}, { replace: true });
    // The id was taken from the address before it was cleared, so it is still at hand here.
    run({
      paymentContextId,
      // The card was dealt with before the browser came back, so there is nothing left to confirm.
      // The function only reports the outcome: it resolves, or rejects if the address said
      // "failed".
      pay: async () => {
        if (isRefused) throw new Error();
      },
    });
  }, [paymentContextId, isRefused, setParams, run]);
}

export function ResellerTopUpCard() {
  const { t } = useI18n();
  useReturnFromBank();
  const products = useQuery(topUpProductsQuery());
  // Null means that no dialog is mounted. Closing sets it back, which drops the dialog's state, so
  // the next choice starts again with a quantity of 1.
  const [chosen, setChosen] = useState<ResellerTopUpProduct | null>(null);
  return (
    <Card>
      <CardContent>
        <SectionHead
          className="mb-4"
          title={t("resellerTopUp.title")}
          description={t("resellerTopUp.description")}
        />
        <Loaded
          query={products}
          waiting={<PageSpinner className="min-h-20 p-0" label={t("resellerTopUp.loading")} />}
          failed={(error) => readableMessage(error, t("resellerTopUp.loadFailed"))}
          empty={<p className="text-muted-foreground">{t("resellerTopUp.empty")}</p>}
        >
          {(entries) => (
            <ul className="grid grid-cols-2 gap-3">
              {entries.map((product) => (
                <li key={product.stripe_product_id} className="flex">
                  <ProductTile product={product} onChoose={() => setChosen(product)} />
                </li>
              ))}
            </ul>
          )}
        </Loaded>
        {/* Each opening is a dialog of its own: what is still on its way for another one is lost on it. */}
        {chosen && <TopUpDialog product={chosen} onClose={() => setChosen(null)} />}
      </CardContent>
    </Card>
  );
}

interface ProductTileProps {
  product: ResellerTopUpProduct;
  onChoose: () => void;
}

function ProductTile({ product, onChoose }: ProductTileProps) {
  const { t } = useI18n();
  // The price is shown in the product's own currency but the credit in US dollars, so the two
  // figures on a tile may differ in currency.
  const { product_name, unit_price_cents, currency, unit_credit_cents } = product;
  return (
    <button
      type="button"
      onClick={onChoose}
      className="flex w-full flex-col rounded-xl border border-input px-4 py-3 text-left transition-colors hover:border-primary hover:bg-accent"
    >
      <span className="text-sm text-muted-foreground">{product_name}</span>
      <span className="text-lg font-semibold tabular-nums">
        {formatCents(unit_price_cents, currency)}
      </span>
      <span className="text-sm text-success tabular-nums">
        {t("resellerTopUp.creditLabel", { amount: formatUsdCents(unit_credit_cents) })}
      </span>
    </button>
  );
}
