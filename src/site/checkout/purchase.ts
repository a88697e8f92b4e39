import { withDeadline } from "@/api/deadline";
import { trackPaidConversion } from "@/api/paidConversion";
import { queryClient } from "@/api/queryClient";
import { createAttemptKeys } from "@/platform/attemptKey";
import { createRuns } from "@/platform/latestOnly";
import { createStore } from "@/platform/store";
import {
  type BillingStatus,
  getBillingStatus,
  getPaymentContext,
  hasLiveSubscription,
  MEMBERSHIP_KEYS,
} from "../api/billing";
import { normalizePaymentContext } from "../api/paymentContext";
import { isTaken } from "../payment/confirmCard";
import { findOpenPayment, forgetOpenPayment, noteOpenPayment } from "./openPayment";
import { CHECKOUT_PATH, type Order, readOrder } from "./order";
import { PAYMENT_KEY } from "./paymentQuery";

interface Choice extends Pick<Order, "purchaseKind" | "item"> {
  /** What is bought, and by whom. */
  choice: string;
}

/** A payment that has been made, on its way to the backend's confirmation. */
export interface CheckoutSubmission extends Choice {
  status: string;
  paymentContextId: string;
  /** "late": the backend has been asked often enough, and the purchase will come by itself. */
  stage: "confirming" | "late" | "confirmed";
}

const CHECKOUT_CONFIRM_ATTEMPTS = 15;
const CONFIRM_PAUSE_MS = 1000;

/**
 * A check of the sign-in takes every page down for a moment. What must outlive that stands here, until
 * the buyer goes to another page.
 */
export const submissions = createStore<CheckoutSubmission | null>(null);
export const attemptKeys = createAttemptKeys("checkout_");
const polls = createRuns();

export function isInSight({ purchaseKind, item }: Omit<Choice, "choice">): boolean {
  const { pathname, search } = window.location;
  const order = readOrder(new URLSearchParams(search));
  return (
    pathname.startsWith(CHECKOUT_PATH) && order.purchaseKind === purchaseKind && order.item === item
  );
}

const refreshMembership = () =>
  Promise.all(MEMBERSHIP_KEYS.map((queryKey) => queryClient.invalidateQueries({ queryKey })));

/** To be called when the page goes or turns to another purchase, for whichever reason. */
export function leaveCheckout(left: Choice): void {
  if (isInSight(left)) return;
  // Nobody asks any more, and what was paid for may be there by the next page.
  if (submissions.get()?.stage === "confirming") void refreshMembership();
  polls.end();
  submissions.set(null);
  attemptKeys.settle(left.choice);
  queryClient.removeQueries({ queryKey: [PAYMENT_KEY, left.purchaseKind, left.item] });
}

export const isSubscribedTo = (status: BillingStatus | undefined, planCode: string) =>
  hasLiveSubscription(status) && status?.subscription_plan_code === planCode;

export function isMembershipGranted(status: BillingStatus, planCode: string): boolean {
  const { last_one_time_purchase } = status;
  const isPaidOnce =
    last_one_time_purchase?.plan_code === planCode && Boolean(last_one_time_purchase.paid_at);
  return isSubscribedTo(status, planCode) || isPaidOnce;
}

async function askForGrant(submission: CheckoutSubmission): Promise<boolean> {
  const { purchaseKind, paymentContextId, item } = submission;
  if (purchaseKind === "direct_membership") {
    return isMembershipGranted(await getBillingStatus(), item);
  }
  return normalizePaymentContext(await getPaymentContext(paymentContextId)).entitlementActive;
}

/** Yields false after the last attempt, and as soon as nobody waits any more. */
async function waitForGrant(
  submission: CheckoutSubmission,
  isWanted: () => boolean,
): Promise<boolean> {
  /* oxlint-disable no-await-in-loop -- each question waits for the answer to the last one */
  for (let attempt = 1; isWanted(); attempt += 1) {
    const isGranted = await withDeadline(askForGrant(submission)).catch(() => false);
    if (isGranted || attempt === CHECKOUT_CONFIRM_ATTEMPTS) return isGranted;
    await new Promise((resolve) => setTimeout(resolve, CONFIRM_PAUSE_MS));
  }
  /* oxlint-enable no-await-in-loop */
  return false;
}

/**
 * Whoever loads the page again, or comes back to it, sees what has been bought and no new payment. The
 * router need not know: what the page shows stays the same.
 */
function keepInAddress(contextId: string): void {
  if (!contextId) return;
  const address = new URL(window.location.href);
  address.searchParams.set("context_id", contextId);
  address.searchParams.set("redirect_status", "succeeded");
  window.history.replaceState(window.history.state, "", address);
}

interface Surroundings {
  /** Leaves the buyer signed in when it fails: he has just paid, and would be asked to pay again. */
  refreshUser: () => Promise<unknown>;
  /** Whether the product renews by itself, for the advertising tag. */
  mode: string | null;
}

/** Asks the backend until the purchase is there, then lets the whole application know. */
export async function confirmSubmission(
  submission: Omit<CheckoutSubmission, "stage">,
  { refreshUser, mode }: Surroundings,
): Promise<void> {
  const { choice, paymentContextId, item } = submission;
  // The answer of a payment that was left behind: whoever chooses it again comes back to it.
  if (!isInSight(submission)) return;
  const isLatest = polls.begin();
  const isWanted = () => isLatest() && isInSight(submission);
  const show = (stage: CheckoutSubmission["stage"]) => submissions.set({ ...submission, stage });
  const isMembership = submission.purchaseKind === "direct_membership";

  show("confirming");
  const open = findOpenPayment(choice);
  // What only the backend knows to be "processing" may still be refused, and must then be paid anew.
  const isPaid = open?.isTaken || submission.status === "succeeded";
  if (open?.contextId === paymentContextId && isPaid) {
    noteOpenPayment(choice, { ...open, isTold: true });
    keepInAddress(paymentContextId);
  }
  const isGranted = await waitForGrant({ ...submission, stage: "confirming" }, isWanted);
  if (!isWanted()) return;
  void refreshMembership();
  if (isGranted && isMembership) await refreshUser();
  if (!isWanted()) {
    leaveCheckout(submission);
  } else if (isGranted) {
    forgetOpenPayment(choice);
    keepInAddress(paymentContextId);
    show("confirmed");
  } else {
    // What has been taken, by the processor's word or the backend's, still keeps a new payment away.
    const isKept = findOpenPayment(choice)?.isTaken || isTaken(submission.status);
    if (!isKept) forgetOpenPayment(choice);
    show("late");
  }
  if (!isGranted || !isMembership) return;
  await trackPaidConversion({ sessionId: paymentContextId, planCode: item, mode }).catch(
    (error: unknown) =>
      console.warn("[marketing-tracking] paid conversion reporting failed", error),
  );
}
