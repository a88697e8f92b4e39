import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { createAttemptKeys } from "@/platform/attemptKey";

const callResellerConsole = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("resellerConsoleService", { action, ...fields }, example);

/** In the order of the filter. */
export const RESELLER_CODE_STATUSES = [
  "available",
  "assigned",
  "redeemed",
  "expired",
  "frozen",
  "revoked",
] as const;

const purchasableProduct = {
  product_code: "",
  product_name: "",
  product_type: "",
  ...maybe({ tier_code: "", duration_days: 0, unit_price_cents: 0 }),
};
export type ResellerPurchasableProduct = typeof purchasableProduct;

const resellerOrder = {
  id: "",
  status: "",
  ...maybe({ created_at: "", product_name: "", quantity: 0, unit_price_cents: 0, total_cents: 0 }),
};
export type ResellerOrder = typeof resellerOrder;

const resellerCode = {
  id: "",
  status: "",
  /** "open" or "controlled", fixed for each code. */
  delivery_mode: "",
  ...maybe({
    created_at: "",
    product_name: "",
    code_prefix: "",
    delivery_email: "",
    delivery_status: "",
    delivered_at: "",
    redeemed_by_email: "",
    redeemed_at: "",
  }),
};
export type ResellerCode = typeof resellerCode;

const listPurchasableProducts = async () =>
  (await callResellerConsole("listPurchasableProducts", {}, { products: [purchasableProduct] }))
    .products ?? [];

const listResellerOrders = async () =>
  (await callResellerConsole("listOrders", {}, { orders: [resellerOrder] })).orders ?? [];

const listResellerCodes = async (filters: { status?: string } = {}) =>
  (await callResellerConsole("listCodes", filters, { codes: [resellerCode] })).codes ?? [];

async function viewResellerCode(assetId: string): Promise<string> {
  const { code } = await callResellerConsole("viewCode", { asset_id: assetId }, { code: "" });
  if (!code) throw new Error("The reply has no code");
  return code;
}

export const purchasableProductsQuery = () =>
  queryOptions({ queryKey: ["resellerPurchasableProducts"], queryFn: listPurchasableProducts });

export const resellerOrdersQuery = () =>
  queryOptions({ queryKey: ["myResellerOrders"], queryFn: listResellerOrders });

export const resellerCodesQuery = (filter: string) =>
  queryOptions({
    queryKey: ["myResellerCodes", filter],
    queryFn: () => listResellerCodes(filter === "all" ? {} : { status: filter }),
  });

/** One code in plain, forgotten as soon as nothing shows it. */
export const resellerCodeQuery = (assetId: string) =>
  queryOptions({
    queryKey: ["resellerCode", assetId],
    queryFn: () => viewResellerCode(assetId),
    staleTime: Infinity,
    gcTime: 0,
  });

const attempts = createAttemptKeys("reseller_purchase_", { isKept: true });

interface CodePurchase {
  /** The reseller's e-mail: whoever signs in next begins purchases of their own. */
  buyer: string;
  product: ResellerPurchasableProduct;
  quantity: number;
}

export interface PurchaseReceipt {
  order?: { unit_price_cents?: number | null; total_cents?: number | null } | null;
  /** The codes that were issued. */
  assets?: unknown;
}

function purchaseResellerCodes({ buyer, product, quantity }: CodePurchase) {
  const { product_code, unit_price_cents } = product;
  return attempts.attempt(
    [buyer, product_code, unit_price_cents, quantity].join(" "),
    (idempotency_key) =>
      callResellerConsole<PurchaseReceipt>(
        "purchase",
        { product_code, quantity, idempotency_key },
        { order: { unit_price_cents: 0, total_cents: 0 } },
      ),
  );
}

export const codePurchaseWrite = write(purchaseResellerCodes, () => [
  ["myResellerAccount"],
  ["myResellerOrders"],
  ["myResellerCodes"],
]);

const deliverResellerCode = ({ assetId, email }: { assetId: string; email: string }) =>
  callResellerConsole("deliverCode", { asset_id: assetId, customer_email: email });

export const codeDeliveryWrite = write(deliverResellerCode, () => [["myResellerCodes"]]);
