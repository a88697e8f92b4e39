import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { unhurriedWrite } from "@/api/write";
import { googlePlayBilling } from "@/platform/googlePlay";
import {
  type GooglePlayVerification,
  restoreGooglePlayPurchase,
  verifyGooglePlayPurchase,
} from "../api/billing";
import type { PaymentContext } from "../api/paymentContext";
import {
  assertGooglePlayPurchaseCompleted,
  classifyGooglePlayError,
  extractPurchaseRecord,
  googlePlayError,
  type GooglePlayErrorCode,
  normalizeStoreProducts,
  purchasesWithToken,
  purchaseVerificationFields,
} from "./googlePlayPurchase";

async function loadProduct(id: string | null) {
  if (!id) throw googlePlayError("The payment names no store product", "product_unavailable");
  await googlePlayBilling.initialize();
  const products = normalizeStoreProducts(await googlePlayBilling.getProducts([id]));
  const product = products.find(({ productId }) => productId === id);
  if (!product?.formattedPrice) {
    const message = "Google Play ProductDetails did not contain a price";
    throw googlePlayError(message, "product_unavailable");
  }
  return product;
}

/** The product as the shop sells it: its price there is the one that counts. */
export const googlePlayProductQuery = (id: string | null) =>
  queryOptions({
    queryKey: ["googlePlayProduct", id],
    queryFn: () => loadProduct(id),
    retry: false,
  });

/** The shop has taken the money, so whatever goes wrong here is not a failed purchase. */
async function check(
  send: (purchase: GooglePlayVerification) => Promise<void>,
  purchase: GooglePlayVerification,
): Promise<void> {
  try {
    await withDeadline(send(purchase));
  } catch (failure) {
    if (classifyGooglePlayError(failure) !== "purchase_failed") throw failure;
    throw googlePlayError("The backend could not check the purchase", "verify_failed");
  }
}

/** What the shop has taken money for, by the purchase's id: tried again, it is only checked again. */
const paid = new Map<string, GooglePlayVerification>();

async function payInShop(
  product: PaymentContext["product"],
  purchaseId: string,
): Promise<GooglePlayVerification> {
  const productId = product.store_product_id ?? "";
  const result = await googlePlayBilling.purchase({
    productId,
    basePlanId: product.store_base_plan_id ?? undefined,
    obfuscatedAccountId: product.obfuscated_account_id ?? undefined,
  });
  assertGooglePlayPurchaseCompleted(result);
  return purchaseVerificationFields(extractPurchaseRecord(result), productId, purchaseId);
}

async function buy({ product, purchaseId }: PaymentContext): Promise<void> {
  // Asked first: the shop would take money for what the backend could not check afterwards.
  if (!purchaseId) {
    const message = "Google Play payment context is missing its local purchase id";
    throw googlePlayError(message, "purchase_context_invalid");
  }
  const purchase = paid.get(purchaseId) ?? (await payInShop(product, purchaseId));
  paid.set(purchaseId, purchase);
  await check(verifyGooglePlayPurchase, purchase);
}

/** Fails when nothing could be restored; else yields what went wrong with some of the purchases. */
async function restore(): Promise<GooglePlayErrorCode | null> {
  const restored = await googlePlayBilling.restore();
  const purchases = purchasesWithToken(restored, await googlePlayBilling.getActivePurchases());
  if (purchases.length === 0) throw googlePlayError("There is nothing to restore", "restore_none");

  const failures: unknown[] = [];
  for (const purchase of purchases) {
    try {
      // oxlint-disable-next-line no-await-in-loop -- a membership follows the one before it
      await check(restoreGooglePlayPurchase, purchaseVerificationFields(purchase));
    } catch (failure) {
      failures.push(failure);
    }
  }
  if (failures.length === purchases.length) throw failures[0];
  return failures.length > 0 ? classifyGooglePlayError(failures[0]) : null;
}

export interface PurchaseOutcome {
  onBought: () => void;
  onRestored: () => void;
}

/** One at a time, since both would ask the shop. */
export const googlePlayWrite = (
  context: PaymentContext,
  { onBought, onRestored }: PurchaseOutcome,
) =>
  unhurriedWrite(async (step: "buy" | "restore") => {
    if (step === "buy") {
      await buy(context);
      onBought();
      return null;
    }
    const problem = await restore();
    onRestored();
    return problem;
  });
