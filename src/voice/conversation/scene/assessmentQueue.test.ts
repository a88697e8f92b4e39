// @vitest-environment node
import { expect, test, vi } from "vitest";
import { RequestError } from "@/api/request";
import { type AssessmentJob, createImmersiveAssessmentQueue } from "./assessmentQueue";

const refusal = (status: number, code: string) => new RequestError("", status, null, code);
const SCORED = { summary: null, details: null };

/** Each outcome is that of the next attempt, whichever line it is for. */
function createQueue(outcomes: (Error | typeof SCORED)[]) {
  // The retry delays run on this clock, so a test has to advance it to reach the next attempt.
  vi.useFakeTimers();
  const news: string[] = [];
  const rounds: (string | null)[] = [];
  const onAdmissionBlocked = vi.fn<(error: unknown) => void>();
  const queue = createImmersiveAssessmentQueue({
    processItem: async (_job, { roundId, noteRound }) => {
      // Notes the round each attempt starts with: null for a first attempt, the kept id for a
      // later one.
      rounds.push(roundId);
      noteRound(roundId ?? "round");
      // Once the list is used up, each further attempt is scored.
      const outcome = outcomes.shift() ?? SCORED;
      if (outcome instanceof Error) throw outcome;
      return outcome;
    },
    onItemUpdate: ({ captureId, status }) => {
      const told = `${captureId} ${status}`;
      // A retry that already has its round reports "assessing" twice, at its start and from
      // `noteRound`. Repeats in a row are dropped.
      if (news.at(-1) !== told) news.push(told);
    },
    onAdmissionBlocked,
  });
  const enqueue = (captureId: string) => queue.enqueue({ captureId } as AssessmentJob);
  return { queue, enqueue, news, rounds, onAdmissionBlocked };
}

test("what may pass is tried three times, with one round", async () => {
  const busy = refusal(503, "SERVICE_UNAVAILABLE");
  const { queue, enqueue, news, rounds } = createQueue([busy, busy, busy]);
  enqueue("a");
  enqueue("b");
  // The first attempt has begun within `enqueue`, so handing in the same line again returns its
  // present status and adds no attempt.
  expect(enqueue("a")).toBe("assessing");
  // The second attempt is due at 500 ms and the third 1500 ms later, at 2000. The steps stop at
  // 499, 1999 and 2000, just before and right at those moments.
  await vi.advanceTimersByTimeAsync(499);
  expect(rounds).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1500);
  expect(rounds).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(1);
  expect(rounds).toEqual([null, "round", "round", null]);
  expect(news.slice(-4)).toEqual(["a failed", "b creating_round", "b assessing", "b scored"]);
  await expect(queue.drain()).resolves.toMatchObject({ counts: { failed: 1, scored: 1 } });
});

test.each([
  ["a refusal", "failed", refusal(422, "AUDIO_TOO_SHORT")],
  ["a provider without time", "queued", refusal(422, "PROVIDER_TIMEOUT")],
  ["a lost network", "failed", new TypeError("Failed to fetch")],
])("after %s: %s", async (_, status, error) => {
  const { queue, enqueue } = createQueue([error]);
  enqueue("a");
  // Lets the attempt settle without reaching the 500 ms delay, so a line that will be retried is
  // still seen as "queued".
  await vi.advanceTimersByTimeAsync(0);
  expect(queue.getSnapshot().items[0]?.status).toBe(status);
});

test("without points every line waits, and goes on in its order", async () => {
  const { queue, enqueue, news, onAdmissionBlocked } = createQueue([refusal(402, "PAY")]);
  const drained = vi.fn<() => void>();
  enqueue("a");
  enqueue("b");
  void queue.drain().then(drained);
  // Longer than both retry delays together, which shows that a line without points is not simply
  // tried again.
  await vi.advanceTimersByTimeAsync(5000);
  expect(onAdmissionBlocked).toHaveBeenCalledOnce();
  expect(drained).not.toHaveBeenCalled();
  queue.resume();
  await vi.advanceTimersByTimeAsync(0);
  expect(drained).toHaveBeenCalledOnce();
  expect(news.filter((told) => told.endsWith("scored"))).toEqual(["a scored", "b scored"]);
});
