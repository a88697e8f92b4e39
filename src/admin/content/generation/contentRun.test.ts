/*
 * Checks where `runContentGeneration` leaves the cursor and which status it saves when it ends,
 * fails, meets a rate limit or is stopped. The two backend calls are mocked, and the helper `run`
 * collects checkpoints and waits, so no test really sleeps.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { generateWord, nextWords } from "../api/contentGeneration";
import { type Checkpoint, runContentGeneration } from "./contentRun";

vi.mock("../api/contentGeneration", () => ({ nextWords: vi.fn(), generateWord: vi.fn() }));

/**
 * Eight words at offsets 20 to 27, while the mocked scan reaches 50. The gap tells a cursor behind
 * the last word from one behind the whole scan.
 */
const words = Array.from({ length: 8 }, (_, index) => ({
  id: `w${index}`,
  word: `word${index}`,
  queue_offset: 20 + index,
}));

beforeEach(() => {
  vi.mocked(nextWords).mockResolvedValue({ items: words, scanned_count: 30, next_cursor: 50 });
  // A full reset, since the stop tests count calls and leftover replies would leak into the next
  // test.
  vi.mocked(generateWord).mockReset();
});

async function run(isStopped = () => false) {
  const saved: Checkpoint[] = [];
  const waits: number[] = [];
  const failed = await runContentGeneration(
    { vocab_id: "v", cursor: 20, limit: 10, content_types: ["word_audio"] },
    {
      log: () => {},
      isStopped,
      save: async (checkpoint) => saved.push(checkpoint),
      onProgress: () => {},
      wait: async (milliseconds) => waits.push(milliseconds),
    },
  );
  return { failed, waits, last: saved.at(-1) };
}

test("a run that ends goes on behind all that was looked at", async () => {
  vi.mocked(generateWord).mockResolvedValue({ logs: [], stats: { words_processed: 1 } });
  const { failed, last } = await run();
  expect([failed, last?.cursor, last?.status, last?.processed_count]).toEqual([0, 50, "done", 8]);
});

// The fifth word has offset 24, so the cursor ends at 25 and not at the scan's 50.
test("five failures in a row end a run, and the words never tried come first next time", async () => {
  vi.mocked(generateWord).mockRejectedValue(new Error("no key"));
  const { failed, last } = await run();
  expect([failed, last?.cursor, last?.status]).toEqual([5, 25, "failed"]);
});

// Two failures use up the first two waits only; the third try succeeds.
test("a limit is waited for three times, longer each time", async () => {
  vi.mocked(generateWord)
    .mockRejectedValueOnce(new Error("Rate limit"))
    .mockRejectedValueOnce(new Error("429"));
  vi.mocked(generateWord).mockResolvedValue({ logs: [], stats: {} });
  expect(await run()).toMatchObject({ failed: 0, waits: [5000, 15_000] });
});

test("a stop leaves the cursor behind the last word", async () => {
  vi.mocked(generateWord).mockResolvedValue({ logs: [], stats: {} });
  const { last } = await run(() => vi.mocked(generateWord).mock.calls.length >= 2);
  expect([last?.cursor, last?.status]).toEqual([22, "stopped"]);

  // The earlier calls are cleared because `isStopped` counts them. Here the stop falls into the
  // retries of the first word, which is neither counted as failed nor passed over.
  vi.mocked(generateWord).mockClear().mockRejectedValue(new Error("429"));
  const limited = await run(() => vi.mocked(generateWord).mock.calls.length >= 2);
  expect([limited.failed, limited.last?.cursor]).toEqual([0, 20]);
});
