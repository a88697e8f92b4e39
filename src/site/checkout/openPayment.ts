import { isRecord } from "@/api/readLike";
import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";

/**
 * The payment that the buyer has pressed "pay" for, until its outcome is known. Whoever reloads the
 * page or chooses the same thing again comes back to it, and cannot pay a second time.
 */
const OPEN_PAYMENT_KEY = "quillmere:openPayment";

interface OpenPayment {
  /** What is bought, and by whom. */
  choice: string;
  contextId: string;
  /** The card processor has accepted it. Without this word a lost page may mean that it never did. */
  isTaken?: boolean;
}

const read = (): Partial<OpenPayment> => {
  const stored = readStoredJson("session", OPEN_PAYMENT_KEY);
  return isRecord(stored) ? stored : {};
};

export const noteOpenPayment = (payment: OpenPayment): void =>
  writeStorage("session", OPEN_PAYMENT_KEY, JSON.stringify(payment));

export function findOpenPayment(choice: string): string | undefined {
  const payment = read();
  return payment.choice === choice ? payment.contextId : undefined;
}

export const isPaymentTaken = (contextId: string): boolean =>
  read().contextId === contextId && read().isTaken === true;

export function markPaymentTaken(contextId: string): void {
  const payment = read();
  if (payment.contextId !== contextId) return;
  writeStorage("session", OPEN_PAYMENT_KEY, JSON.stringify({ ...payment, isTaken: true }));
}

export const forgetOpenPayment = (): void => removeStorage("session", OPEN_PAYMENT_KEY);

/** After a long wait: only what the processor has taken still keeps a new payment away. */
export function forgetUntakenPayment(): void {
  if (!read().isTaken) forgetOpenPayment();
}
