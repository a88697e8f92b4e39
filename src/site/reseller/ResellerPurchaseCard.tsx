/*
 * Lets a reseller buy codes out of the balance: choose a product, type a quantity, see an
 * estimate, submit. The form keeps the product's code and the typed text, and works out the
 * product and the number from them on each render. Submitting checks both before the write is run.
 * Its outcome comes back as a toast, and a result also as a receipt below the button.
 */
import { useQuery } from "@tanstack/react-query";
import { useState, type FormEvent } from "react";
import { toast } from "sonner";
import { errorCode, isUnanswered } from "@/api/serviceError";
import { useI18n, type I18nContextValue, type Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { formatUsdCents } from "../api/money";
import {
  codePurchaseWrite,
  purchasableProductsQuery,
  type PurchaseReceipt,
  type ResellerPurchasableProduct,
} from "../api/resellerConsole";
import { readQuantity } from "./readQuantity";

/**
 * Limits both the input field and the check on submit; the form skips the browser's validation, so
 * the check is what holds.
 */
const MAX_QUANTITY = 1000;

/**
 * Refusals that have a text of their own, by error code. A code that is not listed falls through
 * to the general texts in purchaseErrorText.
 */
const REFUSALS: Readonly<Record<string, MessageKey>> = {
  insufficient_balance: "resellerConsole.purchase.errors.insufficientBalance",
  not_purchasable: "resellerConsole.purchase.errors.notPurchasable",
  out_of_stock: "resellerConsole.purchase.errors.outOfStock",
};

/**
 * A known refusal wins over everything else. For the rest, readableMessage gets the error together
 * with a text chosen by isUnanswered: "generic" if it holds, "refused" if not.
 */
function purchaseErrorText(error: Error, t: Translate): string {
  const refusal = REFUSALS[errorCode(error) ?? ""];
  if (refusal) return t(refusal);
  const unknown = isUnanswered(error) ? "generic" : "refused";
  return readableMessage(error, t(`resellerConsole.purchase.errors.${unknown}`));
}

/**
 * Joins name, membership and price into one line, since an option of the Select has a single
 * label. The tier falls back to the product type and then to a hyphen, also when it is an empty
 * string. Without a duration the plural form is chosen for 0, but the number shown is a hyphen.
 */
function productLabel(product: ResellerPurchasableProduct, { t, tn }: I18nContextValue): string {
  const { product_name, tier_code, product_type, duration_days, unit_price_cents } = product;
  const summary = t("resellerConsole.purchase.membershipSummary", {
    tier: tier_code || product_type || "-",
    duration: tn("upgrade.durationDays", duration_days ?? 0, { count: duration_days ?? "-" }),
  });
  return [product_name, summary, formatUsdCents(unit_price_cents)].join(" · ");
}

export function ResellerPurchaseCard() {
  const texts = useI18n();
  const { t } = texts;
  const { user } = useAuth();
  const products = useQuery(purchasableProductsQuery());
  const [productCode, setProductCode] = useState("");
  // Kept as text, so that the field can be empty or half typed; it is read as a number where one
  // is needed.
  const [typed, setTyped] = useState("1");
  // Looked up in the list on each render, so a list loaded anew brings its current price. It is
  // undefined before a choice, while the list loads, and when the chosen code is no longer in it.
  const product = products.data?.find(({ product_code }) => product_code === productCode);

  // The toast names the total of the order that came back, not the estimate worked out on this
  // page.
  const purchase = useAction(codePurchaseWrite, {
    done: ({ order }) =>
      t("resellerConsole.purchase.successToast", { amount: formatUsdCents(order?.total_cents) }),
    failed: (error) => purchaseErrorText(error, t),
  });

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // The upper limit counts here, while the estimate reads the same text without one.
    const quantity = readQuantity(typed, 1, MAX_QUANTITY);
    // The product is checked first, so with both fields wrong only the missing product is
    // mentioned. The final branch is reached only with a product and a number, as run needs them.
    if (!product) toast.error(t("resellerConsole.purchase.selectProduct"));
    else if (quantity === null) toast.error(t("resellerConsole.purchase.invalidQuantity"));
    else purchase.run({ buyer: user?.email ?? "", product, quantity });
  };

  return (
    <Card>
      <CardContent>
        <SectionHead
          title={t("resellerConsole.purchase.title")}
          description={t("resellerConsole.purchase.hint")}
        />
        <FailedLoads queries={[products]} />
        {/* What is wrong is said in our own words. */}
        <form noValidate onSubmit={submit} className="mt-4 flex flex-col gap-4">
          <div className="grid gap-4 sm:grid-cols-[1fr_7rem]">
            <Field label={t("resellerConsole.purchase.productLabel")}>
              <Select
                placeholder={t("resellerConsole.purchase.productPlaceholder")}
                options={(products.data ?? []).map((entry) => ({
                  value: entry.product_code,
                  label: productLabel(entry, texts),
                }))}
                disabled={purchase.busy}
                value={productCode}
                onValueChange={setProductCode}
              />
            </Field>
            <Field label={t("resellerConsole.purchase.quantityLabel")}>
              <Input
                type="number"
                inputMode="numeric"
                min={1}
                max={MAX_QUANTITY}
                disabled={purchase.busy}
                value={typed}
                onChange={(event) => setTyped(event.target.value)}
              />
            </Field>
          </div>
          <Estimate product={product} quantity={readQuantity(typed, 1, Infinity)} />
          <Button type="submit" once busy={purchase.busy}>
            {t("resellerConsole.purchase.submit")}
          </Button>
          {purchase.result && <Receipt receipt={purchase.result} />}
        </form>
      </CardContent>
    </Card>
  );
}

interface EstimateProps {
  product: ResellerPurchasableProduct | undefined;
  /**
   * Null when the typed text gives no usable number.
   */
  quantity: number | null;
}

function Estimate({ product, quantity }: EstimateProps) {
  const { t } = useI18n();
  // No line at all until there is both a product and a quantity, rather than a sum with gaps.
  if (!product || quantity === null) return null;
  // A missing price is passed on to the formatter as it is instead of being multiplied, which
  // would turn null into 0. A price of 250 cents and a quantity of 4 give 1000 cents.
  const { unit_price_cents } = product;
  return (
    <p className="font-medium tabular-nums">
      {t("resellerConsole.purchase.estimate", {
        unit: formatUsdCents(unit_price_cents),
        quantity,
        total: formatUsdCents(unit_price_cents && unit_price_cents * quantity),
      })}
    </p>
  );
}

/**
 * The count is the length of the delivered list, or 0 if the answer holds no list; the prices are
 * those of the order. Both parts of the receipt may be absent.
 */
function Receipt({ receipt: { order, assets } }: { receipt: PurchaseReceipt }) {
  const { t } = useI18n();
  return (
    <output className="text-sm text-muted-foreground tabular-nums">
      {t("resellerConsole.purchase.resultSummary", {
        count: Array.isArray(assets) ? assets.length : 0,
        unit: formatUsdCents(order?.unit_price_cents),
        total: formatUsdCents(order?.total_cents),
      })}
    </output>
  );
}
