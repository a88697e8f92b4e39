import { newRequestId } from "./ids";

/**
 * The idempotency key of a purchase. Without a definite answer nobody knows whether it took place: the
 * same choice then goes out under the same key again, and the backend counts it once.
 */
export function createAttemptKeys(prefix: string) {
  const open = new Map<string, string>();
  return {
    /** `choice` says all that makes it another purchase: the product, its price, how many. */
    keyFor: (choice: string) => {
      const key = open.get(choice) ?? prefix + newRequestId();
      open.set(choice, key);
      return key;
    },
    /** After a success or a refusal: the next press is a purchase of its own. */
    settle: (choice: string) => open.delete(choice),
  };
}
