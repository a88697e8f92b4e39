import { newRequestId } from "./ids";

/**
 * Said on the way to the backend, before it looks at a purchase, or when it broke in the middle of one:
 * none of them is its answer.
 */
const NO_ANSWERS: readonly unknown[] = [undefined, 401, 408, 429, 500, 502, 503, 504];

const isDefinite = (failure: unknown) =>
  !NO_ANSWERS.includes((failure as { status?: number } | null)?.status);

/**
 * The idempotency key of a purchase. Without a definite answer nobody knows whether it took place: the
 * same choice then goes out under the same key again, and the backend counts it once.
 */
export function createAttemptKeys(prefix: string) {
  const open = new Map<string, string>();
  const keys = {
    /** `choice` says all that makes it another purchase: the product, its price, how many. */
    keyFor: (choice: string) => {
      const key = open.get(choice) ?? prefix + newRequestId();
      open.set(choice, key);
      return key;
    },
    /** After a success or a refusal: the next press is a purchase of its own. */
    settle: (choice: string) => open.delete(choice),
    /** Sends under the choice's key, and settles it when the backend has answered. */
    attempt: async <Reply>(choice: string, send: (key: string) => Promise<Reply>) => {
      try {
        const reply = await send(keys.keyFor(choice));
        keys.settle(choice);
        return reply;
      } catch (failure) {
        if (isDefinite(failure)) keys.settle(choice);
        throw failure;
      }
    },
  };
  return keys;
}

export type AttemptKeys = ReturnType<typeof createAttemptKeys>;
