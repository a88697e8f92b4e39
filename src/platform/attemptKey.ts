import { newRequestId } from "./ids";
import { readStoredJson, writeStorage } from "./storage";

/** Said on the way to the backend, before it looks at a purchase. */
const ON_THE_WAY: readonly number[] = [401, 408, 429];

/** Whether the backend has decided, so that nothing is left open. Where it broke in the middle, it has not. */
const isDefinite = (failure: unknown) => {
  const status = (failure as { status?: number } | null)?.status ?? 500;
  return status < 500 && !ON_THE_WAY.includes(status);
};

/** Later, the same choice is a new wish and not the old one tried again. */
const KEPT_MS = 10 * 60 * 1000;

interface Attempt {
  key: string;
  triedAt: number;
}

/**
 * The idempotency key of a purchase. Without a definite answer nobody knows whether it took place: the
 * same choice then goes out under the same key again, and the backend counts it once. `isKept`: for some
 * minutes, and also when the page has been loaded again meanwhile.
 */
export function createAttemptKeys(prefix: string, { isKept = false } = {}) {
  const storageKey = `quillmere:attempts:${prefix}`;
  const kept = isKept ? readStoredJson("session", storageKey) : null;
  const open = new Map(Array.isArray(kept) ? (kept as [choice: string, Attempt][]) : []);
  const keep = () => {
    if (isKept) writeStorage("session", storageKey, JSON.stringify([...open]));
  };
  const keys = {
    /** `choice` says all that makes it another purchase: the product, its price, how many. */
    keyFor: (choice: string) => {
      const last = open.get(choice);
      const isSameWish = last && !(isKept && Date.now() - last.triedAt > KEPT_MS);
      const key = isSameWish ? last.key : prefix + newRequestId();
      open.set(choice, { key, triedAt: Date.now() });
      keep();
      return key;
    },
    /** After a success or a refusal: the next press is a purchase of its own. */
    settle: (choice: string) => {
      open.delete(choice);
      keep();
    },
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
