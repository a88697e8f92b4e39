import { expect, test } from "vitest";
import { normalizeDistributionChannel, resolveDistributionChannel } from "./distributionChannel";
import { normalizePaymentContext } from "./paymentContext";

test("a missing reply leaves every field empty", () => {
  const { product, ...context } = normalizePaymentContext(undefined);
  expect(context).toMatchObject({ purchaseKind: "direct_membership", entitlementActive: false });
  expect(context).toMatchObject({ paymentProvider: null, status: null, clientSecret: null });
  expect(new Set(Object.values(product))).toEqual(new Set([null]));
});

test.each([
  [
    "flat, free of charge",
    { plan_code: "p", unit_amount: 0, payment_provider: "stripe", status: "" },
    { paymentProvider: "stripe", status: null, product: { plan_code: "p", unit_amount: 0 } },
  ],
  [
    "the product beside the context",
    { payment_context: { paymentContextId: 7 }, plan: { planCode: "p", unit_amount: "900" } },
    { paymentContextId: "7", product: { plan_code: "p", unit_amount: 900 } },
  ],
  [
    "the inner record first, where it says something",
    {
      context: { status: null, provider: "google_play", entitlement_active: "true" },
      status: "processing",
      payment_provider: "stripe",
      store_product: { storeProductId: "s" },
    },
    {
      status: "processing",
      paymentProvider: "stripe",
      provider: "google_play",
      entitlementActive: false,
      product: { store_product_id: "s" },
    },
  ],
])("%s", (_form, reply, read) => {
  expect(normalizePaymentContext(reply)).toMatchObject(read);
});

test.each([
  [{ platform: " Android ", configuredChannel: "google_play" }, "android_google_play"],
  [{ platform: "android", configuredChannel: "ios_direct" }, "android_direct"],
  [{ platform: "ios", configuredChannel: " Apple_IAP" }, "ios_app_store"],
  [{ platform: "ios" }, "ios_direct"],
  [{ platform: "ios", native: false }, "web"],
  [{ platform: "electron" }, "web"],
  [{ platform: undefined }, "web"],
])("an installation of %j pays through %s", (installation, channel) => {
  expect(resolveDistributionChannel(installation)).toBe(channel);
});

test("only a known channel counts as configured", () => {
  expect(["apk", "WEB", "shop", 1].map(normalizeDistributionChannel)).toEqual([
    "android_direct",
    "web",
    null,
    null,
  ]);
});
