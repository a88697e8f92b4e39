// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { normalizePaymentContext } from "../api/paymentContext";
import { findOpenPayment, noteOpenPayment } from "./openPayment";
import { isSubmittedPayment } from "./paymentQuery";
import {
  type CheckoutSubmission,
  confirmSubmission,
  isMembershipGranted,
  leaveCheckout,
  submissions,
} from "./purchase";

/**
 * Grants plan "p" only: the tests below change one field at a time to lose it.
 */
const granted = { subscription_status: "trialing", subscription_plan_code: "p" };

const fetchMock = vi.fn<(url: string) => Promise<Response>>();
/**
 * Counts the status requests alone, since the same mock answers every other address too.
 */
const billingCalls = () =>
  fetchMock.mock.calls.filter(([url]) => url === "/api/billing/status").length;
/**
 * Builds a new Response for each call, because a body can be read only once.
 */
const answer = (body: object) =>
  fetchMock.mockImplementation(() => Promise.resolve(Response.json(body)));

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", fetchMock);
  window.history.replaceState(null, "", "/checkout?plan=p");
});

// The address moves away before leaveCheckout is called, in the same order as in the test of a
// buyer who goes on. The real timers come back last.
afterEach(() => {
  window.history.replaceState(null, "", "/");
  leaveCheckout(choice);
  fetchMock.mockReset();
  vi.useRealTimers();
});

const refreshUser = vi.fn(() => Promise.resolve());

/**
 * Without `as const` the kind would widen to string and no longer fit a CheckoutSubmission.
 */
const choice = { choice: "c", purchaseKind: "direct_membership", item: "p" } as const;
const submit = (changes: Partial<CheckoutSubmission> = {}) =>
  confirmSubmission(
    { ...choice, status: "processing", paymentContextId: "pay_1", ...changes },
    { refreshUser, mode: "subscription" },
  );

test("the backend is asked at once and then 14 times, a second after each answer", async () => {
  answer({});
  // Not awaited: the polling waits on fake timers, which move only when the test advances them.
  void submit();
  await vi.advanceTimersByTimeAsync(0);
  expect(billingCalls()).toBe(1);
  // One request at 0 s and one for each of the 13 seconds make 14. The granting answer then meets
  // the fifteenth, which is the last one allowed.
  await vi.advanceTimersByTimeAsync(13_000);
  expect(billingCalls()).toBe(14);
  answer(granted);
  await vi.advanceTimersByTimeAsync(1000);
  expect(refreshUser).toHaveBeenCalledOnce();
  expect(submissions.get()?.stage).toBe("confirmed");

  // The membership is granted but the entitlement is not, so a card must run late all the same.
  answer({ entitlement_active: false, ...granted });
  const card = "/checkout?purchase_kind=entitlement_card&product_code=p";
  window.history.replaceState(null, "", card);
  void submit({ purchaseKind: "entitlement_card" });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(submissions.get()?.stage).toBe("late");
  // Still the one call from the membership above: the late card has refreshed nobody.
  expect(refreshUser).toHaveBeenCalledOnce();
});

test.each([
  ["succeeded", { contextId: "pay_1", isTaken: false, isTold: true }],
  // It may still be refused.
  ["processing", { contextId: "pay_1", isTaken: false, isTold: false }],
  ["pending", null],
])("late and %s, without the processor's word: what stays open is %j", async (status, open) => {
  // Noted without isTold, which reads back as false. The minute that passes is far below the
  // maximum age of a day, so the null for "pending" comes from forgetting the payment, not from
  // its expiry.
  noteOpenPayment(choice.choice, { contextId: "pay_1", isTaken: false });
  answer({});
  void submit({ status });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(submissions.get()?.stage).toBe("late");
  expect(findOpenPayment(choice.choice)).toEqual(open);
});

// The second address is still the checkout, but for another plan, and must count as having left.
test.each(["/upgrade", "/checkout?plan=other"])(
  "gone on to %s, nobody asks any more, and no answer changes anything",
  async (address) => {
    // The answer takes half a second, so the buyer is gone while the first request is still under
    // way.
    fetchMock.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, 500));
      return Response.json(granted);
    });
    void submit();
    window.history.replaceState(null, "", address);
    leaveCheckout(choice);
    await vi.advanceTimersByTimeAsync(5000);
    expect(billingCalls()).toBe(1);

    // The card processor answers only now.
    void submit();
    // The count stays at the one request made before leaving: a submission that arrives afterwards
    // does not start the polling again.
    await vi.advanceTimersByTimeAsync(5000);
    expect(billingCalls()).toBe(1);
    expect(submissions.get()).toBeNull();
  },
);

// A subscription needs both the right plan and a status that grants it; a one-time purchase needs
// the plan and a date of payment.
test.each([
  [granted, true],
  [{ ...granted, subscription_plan_code: "other" }, false],
  [{ ...granted, subscription_status: "past_due" }, false],
  [{ last_one_time_purchase: { plan_code: "p", paid_at: "2026-01-01" } }, true],
  [{ last_one_time_purchase: { plan_code: "p", paid_at: null } }, false],
])("a status of %j grants the plan: %s", (status, isGranted) => {
  expect(isMembershipGranted(status, "p")).toBe(isGranted);
});

// The word in the address matters only while the status leaves the matter open: "succeeded" lifts
// "requires_payment_method" to paid, but neither "canceled" nor a missing status.
test.each([
  ["processing", "", true],
  ["canceled", "succeeded", false],
  ["processing", "failed", false],
  // Refused at first, then paid with another card.
  ["succeeded", "failed", true],
  ["requires_payment_method", "", false],
  // The bank has agreed, and the backend does not know it yet.
  ["requires_payment_method", "succeeded", true],
  [null, "succeeded", false],
])("back with %s and the word %j, it is paid: %s", (status, redirectStatus, isPaid) => {
  expect(isSubmittedPayment(normalizePaymentContext({ status }), redirectStatus)).toBe(isPaid);
});
