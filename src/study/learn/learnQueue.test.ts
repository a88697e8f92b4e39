import { expect, test } from "vitest";
import type { LearnQueueCard, LearnQueueReply } from "@/study/api/learnQueue";
import {
  applyLearnQueueReply,
  cardKeys,
  currentCard,
  EMPTY_QUEUE,
  learnProgress,
  removeCard,
} from "./learnQueue";

const cards = (...refs: string[]): LearnQueueCard[] =>
  refs.map((ref) => ({ id: `id-${ref}`, ref }));
const numbered = (count: number) => cards(...Array.from({ length: count }, (_, i) => `w${i}`));

const start = (reply: LearnQueueReply) => applyLearnQueueReply(EMPTY_QUEUE, reply);

test("a refill adds only words that are not held", () => {
  const queue = applyLearnQueueReply(start({ cards: cards("a", "b") }), {
    cards: cards("b", "c", "c"),
  });
  expect(cardKeys(queue)).toEqual(["a", "b", "c"]);
});

test.each<[LearnQueueReply, boolean]>([
  [{ cards: cards("a"), all_loaded: true }, true],
  [{ cards: cards("a"), has_more: false }, true],
  [{ cards: [], remaining_queue_count: 0 }, true],
  [{ cards: cards("a"), remaining_queue_count: 0 }, false],
  [{ cards: [] }, false],
])("%o ends the vocabulary: %s", (reply, allLoaded) => {
  expect(start(reply).allLoaded).toBe(allLoaded);
});

test("one refill for each drop to the watermark, none during a load, none after the last word", () => {
  const low = start({ cards: numbered(10) });
  const first = removeCard(low, "w0", {}, false);
  expect(first.wantsRefill).toBe(true);
  const second = removeCard(first.queue, "w1", {}, false);
  expect(second.wantsRefill).toBe(false);

  // Twelve words: a removal that leaves more than ten arms the next refill.
  const full = applyLearnQueueReply(second.queue, { cards: cards("a", "b", "c", "d") });
  const above = removeCard(full, "w2", {}, false);
  expect(above.wantsRefill).toBe(false);
  const loading = removeCard(above.queue, "w3", {}, true);
  expect(loading.wantsRefill).toBe(false);
  expect(removeCard(loading.queue, "w4", {}, false).wantsRefill).toBe(true);

  expect(removeCard({ ...low, allLoaded: true }, "w0", {}, false).wantsRefill).toBe(false);
});

test("words already in learning are passed over", () => {
  const [begun, fresh] = cards("a", "b") as [LearnQueueCard, LearnQueueCard];
  const queue = start({ cards: [{ ...begun, progress: { status: "learning" } }, fresh] });
  expect(currentCard(queue)).toBe(fresh);
  expect(currentCard(EMPTY_QUEUE)).toBeUndefined();
});

test("figures come from the newest source that has them", () => {
  const state = { mastered_count: 3, bank_count: 30, queue_count: 5 };
  expect(learnProgress(null, state, 50)).toEqual({
    total: 50,
    mastered: 3,
    learning: 0,
    waiting: 35,
    remaining: 47,
  });
  expect(learnProgress({ total_count: 4, mastered_count: 5 }, null, 50)).toMatchObject({
    total: 4,
    waiting: 0,
    remaining: 0,
  });
});
