/*
 * Leads through a top-up in three steps inside one dialog: quantity, card, confirmation. No step
 * is stored; it follows from the state. A credited order shows the confirmation, an opened payment
 * with its secret and key shows the card form, and anything else shows the quantity. Proceeding
 * opens the payment on the server, and the payment form reports the order that ends it.
 */
import { Suspense, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Input } from "@/ui/Input";
import { Label } from "@/ui/Label";
import { lazyPart } from "@/ui/lazyPart";
import { PageSpinner } from "@/ui/Spinner";
import { useIsShown } from "@/ui/useIsShown";
import { formatCents, formatUsdCents } from "../api/money";
import {
  RESELLER_TOPUP_MAX_QUANTITY,
  RESELLER_TOPUP_MIN_QUANTITY,
  topUpAttempts,
  topUpPaymentWrite,
  type ResellerTopUpOrder,
  type ResellerTopUpProduct,
} from "../api/resellerTopUp";
import { readQuantity } from "./readQuantity";

/**
 * Split off from the page's code, so that the payment part is fetched only when someone proceeds.
 */
const TopUpPayment = lazyPart(async () => (await import("./TopUpPayment")).TopUpPayment);

interface TopUpDialogProps {
  product: ResellerTopUpProduct;
  onClose: () => void;
}

/**
 * One object for the check, the input's min and max and the error text, so that the three can't
 * disagree.
 */
const LIMITS = { min: RESELLER_TOPUP_MIN_QUANTITY, max: RESELLER_TOPUP_MAX_QUANTITY };
const QUANTITY_ID = "reseller-topup-quantity";

/**
 * Null, undefined and 0 pass through as they are, so a missing price stays missing for the
 * formatter. 1250 cents times 3 gives 3750.
 */
const times = (cents: number | null | undefined, quantity: number) => cents && cents * quantity;

/** How many, then the card, then what has been credited. */
export function TopUpDialog({ product, onClose }: TopUpDialogProps) {
  const { t } = useI18n();
  const isShown = useIsShown();
  // Held in state so that a second press of the button, after a failure for instance, hands over
  // the same value as the first. A new dialog gets its own.
  const [attempts] = useState(topUpAttempts);
  const [typed, setTyped] = useState("1");
  const [credited, setCredited] = useState<ResellerTopUpOrder | null>(null);
  const opening = useAction(topUpPaymentWrite, {
    failed: t("resellerTopUp.createFailed"),
    inline: true,
    // By now another product's dialog may be open.
    onFailed: () => !isShown.current,
  });
  // Both are undefined until the payment is opened. If a result lacks either, the card step is
  // passed over and the quantity step shows the failure text below; with both at hand that text is
  // never reached.
  const { client_secret, publishable_key } = opening.result ?? {};
  // A payment that no card can be entered for is none.
  const problem = opening.result ? t("resellerTopUp.createFailed") : opening.problem;
  // Null blocks the button and proceed and puts the error in place of the sum.
  const quantity = readQuantity(typed, LIMITS.min, LIMITS.max);

  const frame = {
    open: true,
    onOpenChange: onClose,
    title: product.product_name || t("resellerTopUp.dialogTitle"),
  };

  // Has to be asked before the card step: the opened payment is still in opening.result after
  // crediting, so the other way round the card form would stay.
  if (credited) {
    return (
      <Dialog
        {...frame}
        footer={
          <Button variant="outline" onClick={onClose}>
            {t("common.close")}
          </Button>
        }
      >
        <Alert variant="success" title={t("resellerTopUp.doneTitle")}>
          {t("resellerTopUp.doneAmount", { amount: formatUsdCents(credited.total_credit_cents) })}
        </Alert>
      </Dialog>
    );
  }

  if (opening.result && client_secret && publishable_key) {
    // Unlike the other two steps, this one sets dismissible to false, as a payment may be under
    // way in it.
    return (
      <Dialog {...frame} dismissible={false}>
        <Suspense fallback={<PageSpinner className="min-h-60" />}>
          <TopUpPayment context={opening.result} onCredited={setCredited} />
        </Suspense>
      </Dialog>
    );
  }

  const proceed = () => {
    if (quantity === null) return;
    // Starts fetching the card form alongside the request, not after it, which shortens or spares
    // the spinner. Nothing waits for it here; Suspense covers the case that it is slower.
    void TopUpPayment.preload();
    opening.run({ planCode: product.plan_code, quantity, attempts });
  };
  return (
    <Dialog
      {...frame}
      description={t("resellerTopUp.dialogDescription")}
      onSubmit={proceed}
      footer={
        <Button type="submit" busy={opening.busy} disabled={quantity === null}>
          {t("resellerTopUp.proceed")}
        </Button>
      }
    >
      <div className="flex flex-col gap-2">
        {problem && <Alert variant="destructive">{problem}</Alert>}
        <Label htmlFor={QUANTITY_ID}>{t("resellerTopUp.quantityLabel")}</Label>
        <Input
          id={QUANTITY_ID}
          type="number"
          inputMode="numeric"
          {...LIMITS}
          aria-invalid={quantity === null}
          disabled={opening.busy}
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
        />
        {quantity === null ? (
          <p className="text-destructive">{t("resellerTopUp.invalidQuantity", LIMITS)}</p>
        ) : (
          <p className="font-medium tabular-nums">
            {t("resellerTopUp.summary", {
              price: formatCents(times(product.unit_price_cents, quantity), product.currency),
              credit: formatUsdCents(times(product.unit_credit_cents, quantity)),
            })}
          </p>
        )}
      </div>
    </Dialog>
  );
}
