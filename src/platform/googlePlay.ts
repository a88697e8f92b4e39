import { isNativeShell, shellPlatform } from "./shell";

/** The shop's part of the Android shell. What it answers depends on the shell's age. */
interface GooglePlayPlugin {
  initialize: (options: object) => Promise<unknown>;
  getProducts: (options: { productIds: string[] }) => Promise<unknown>;
  purchase: (options: PurchaseOptions) => Promise<unknown>;
  restorePurchases: (options: object) => Promise<unknown>;
  getActivePurchases: (options: object) => Promise<unknown>;
}

interface PurchaseOptions {
  productId: string;
  basePlanId?: string | undefined;
  obfuscatedAccountId?: string | undefined;
}

const billingUnavailableError = Object.assign(
  new Error("Google Play Billing is unavailable in this app build"),
  { code: "billing_unavailable" },
);

let plugin: GooglePlayPlugin | undefined;

async function call<Method extends keyof GooglePlayPlugin>(
  method: Method,
  options: Parameters<GooglePlayPlugin[Method]>[0],
): Promise<unknown> {
  if (!isNativeShell() || shellPlatform() !== "android") throw billingUnavailableError;
  const { registerPlugin } = await import("@capacitor/core");
  // Never the result of an async function: a plugin takes every name for one of its methods, "then" too.
  plugin ??= registerPlugin<GooglePlayPlugin>("GooglePlayBilling");
  const run = plugin[method] as (given: typeof options) => Promise<unknown>;
  return run(options).catch((error: unknown) => {
    const isMissing = (error as { code?: unknown } | null)?.code === "UNIMPLEMENTED";
    throw isMissing ? billingUnavailableError : error;
  });
}

/** Each fails with the code "billing_unavailable" outside the Android shell. */
export const googlePlayBilling = Object.freeze({
  initialize: () => call("initialize", {}),
  getProducts: (productIds: readonly string[]) =>
    call("getProducts", { productIds: productIds.filter(Boolean) }),
  purchase: (options: PurchaseOptions) => call("purchase", options),
  restore: () => call("restorePurchases", {}),
  getActivePurchases: () => call("getActivePurchases", {}),
});
