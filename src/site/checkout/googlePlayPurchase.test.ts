/*
 * Checks how the many shapes of a shop's answer are read: as an outcome, as products with a price,
 * and as the fields for verification. The functions under test are pure, so plain objects stand
 * for the answers and nothing has to be set up.
 */
import { expect, test } from "vitest";
import {
  assertGooglePlayPurchaseCompleted,
  classifyGooglePlayError,
  normalizeStoreProducts,
  purchasesWithToken,
  purchaseVerificationFields,
} from "./googlePlayPurchase";

/**
 * Chains the two as a caller would: whatever the assertion throws, its own error or the one found
 * in the answer, goes straight to the classifier.
 */
const outcomeOf = (result: unknown) => {
  try {
    assertGooglePlayPurchaseCompleted(result);
    return "completed";
  } catch (failure) {
    return classifyGooglePlayError(failure);
  }
};

// A 1 as purchaseState is no unfinished state and passes, while a 1 as responseCode is thrown and
// classed as cancelled.
test.each([
  [{ responseCode: "OK", purchase: { purchaseToken: "t" } }, "completed"],
  [{ purchaseState: 1 }, "completed"],
  [{ responseCode: 1 }, "cancelled"],
  [{ billingResponseCode: "7" }, "already_owned"],
  [{ response_code: 3 }, "billing_unavailable"],
  [{ responseCode: "OK", purchases: [{ purchaseState: 2 }] }, "pending"],
  [{ status: "Item already-owned" }, "already_owned"],
  [{ error: new Error("The user has CANCELED it") }, "cancelled"],
  [{ error: { data: { code: "purchase_invalid" } } }, "verify_failed"],
  [{ error: "Something else" }, "purchase_failed"],
])("the shop's answer %j is %s", (result, outcome) => {
  expect(outcomeOf(result)).toBe(outcome);
});

test("prices are found wherever a shell keeps them, and only as text", () => {
  const offer = { pricingPhases: { pricingPhaseList: [{ formattedPrice: "HK$68" }] } };
  // The 68 of "b" is a number, so it yields null instead of a price without a currency sign.
  const read = normalizeStoreProducts({
    productDetails: [
      { product_id: "a", subscription_offer_details: [offer] },
      { id: "b", price: 68, currency: "HKD" },
      { title: "without an id" },
    ],
  });
  expect(read).toEqual([
    { productId: "a", formattedPrice: "HK$68", currencyCode: null },
    { productId: "b", formattedPrice: null, currencyCode: "HKD" },
  ]);
});

test("a purchase is checked under the id of its payment, and restored once", () => {
  // The local id wins over GPA.1 and the purchase's own product "a" over the expected "b"; the
  // token loses its blanks.
  const purchase = { orderId: "GPA.1", token: " t ", products: ["a"] };
  expect(purchaseVerificationFields(purchase, "b", "local")).toEqual({
    purchase_id: "local",
    purchase_token: "t",
    product_id: "a",
  });
  expect(() => purchaseVerificationFields({ orderId: "GPA.1" }, "a")).toThrow("missing");
  // Both results name token "t", once with blanks around it: the first record stays, and GPA.2
  // drops out for want of a token.
  const found = purchasesWithToken({ items: [purchase, { orderId: "GPA.2" }] }, [
    { purchaseToken: "t" },
  ]);
  expect(found).toEqual([purchase]);
});
