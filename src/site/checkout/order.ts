import { getPublicWebOrigin, isNativeShell } from "@/platform/shell";

export const CHECKOUT_PATH = "/checkout";

export type PurchaseKind = "direct_membership" | "entitlement_card";

/** What the address of the checkout asks for. */
export interface Order {
  purchaseKind: PurchaseKind;
  planCode: string;
  productCode: string;
  /** The plan or the card; empty when the address names none. */
  item: string;
  /** A payment that the buyer comes back to from his bank. */
  contextId: string;
  /** What the card processor says on such a return, such as "succeeded" or "failed". */
  redirectStatus: string;
}

export function readOrder(address: URLSearchParams): Order {
  const read = (name: string) => address.get(name)?.trim() ?? "";
  const isCard = read("purchase_kind") === "entitlement_card";
  const planCode = read("plan");
  const productCode = read("product_code");
  return {
    purchaseKind: isCard ? "entitlement_card" : "direct_membership",
    planCode,
    productCode,
    item: isCard ? productCode : planCode,
    contextId: read("context_id"),
    redirectStatus: read("redirect_status"),
  };
}

/** Where the card processor sends the buyer after his bank's own page. */
export function buildCheckoutReturnUrl(
  order: Pick<Order, "planCode" | "productCode" | "purchaseKind" | "contextId">,
): string {
  const { planCode, productCode, purchaseKind, contextId } = order;
  const isCard = purchaseKind === "entitlement_card";
  const parameters = [
    ["plan", planCode],
    ["purchase_kind", isCard ? purchaseKind : ""],
    ["product_code", productCode],
    ["context_id", contextId],
  ].filter(([, value]) => value);
  const origin = isNativeShell() ? getPublicWebOrigin() : window.location.origin;
  return `${origin}${CHECKOUT_PATH}?${new URLSearchParams(parameters)}`;
}

/**
 * The address without the payment's secret, which the card processor adds and which is nobody else's
 * business; null when it holds none.
 */
export function withoutSecrets(address: URLSearchParams): URLSearchParams | null {
  const secrets = [...address.keys()].filter((name) => name.endsWith("_client_secret"));
  if (secrets.length === 0) return null;
  return new URLSearchParams([...address].filter(([name]) => !secrets.includes(name)));
}
