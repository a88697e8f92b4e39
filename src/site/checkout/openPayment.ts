import { isRecord } from "@/api/readLike";
import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";

/**
 * The payments that the buyer has pressed "pay" for, until their outcome is known. Whoever chooses the
 * same thing again, also in another tab or after the browser was closed, comes back to its payment and
 * cannot pay a second time. `choice` says what is bought, and by whom.
 */
const keyOf = (choice: string) => `quillmere:openPayment:${choice}`;

/** Whatever has become of it by then, it no longer stands in the way of a new one. */
const MAX_AGE_MS = 24 * 60 * 60 * 1000;

interface OpenPayment {
  contextId: string;
  /** The card processor has accepted it. Without this word a lost page may mean that it never did. */
  isTaken: boolean;
  /** The buyer has been told so. */
  isTold?: boolean;
}

export const noteOpenPayment = (choice: string, payment: OpenPayment): void =>
  writeStorage("local", keyOf(choice), JSON.stringify({ ...payment, notedAt: Date.now() }));

export const forgetOpenPayment = (choice: string): void => removeStorage("local", keyOf(choice));

export function findOpenPayment(choice: string): OpenPayment | null {
  const stored = readStoredJson("local", keyOf(choice));
  if (!isRecord(stored) || Date.now() - Number(stored.notedAt) > MAX_AGE_MS) return null;
  const { contextId, isTaken, isTold } = stored;
  return typeof contextId === "string" && contextId
    ? { contextId, isTaken: isTaken === true, isTold: isTold === true }
    : null;
}

/** Calls back when another tab begins to pay for the same thing. */
export function followOpenPayment(choice: string, onBegun: (contextId: string) => void) {
  const check = ({ key, newValue }: StorageEvent) => {
    if (key === keyOf(choice) && newValue) onBegun((JSON.parse(newValue) as OpenPayment).contextId);
  };
  window.addEventListener("storage", check);
  return () => window.removeEventListener("storage", check);
}
