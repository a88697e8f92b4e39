import { beforeEach, expect, test, vi } from "vitest";
import { invokeFunction } from "@/api/localApi";
import type { LearnQueueReply } from "@/study/api/learnQueue";
import { createLearnRunner } from "./learnRunner";

vi.mock("@/api/localApi", () => ({ invokeFunction: vi.fn() }));

interface Call {
  action: string;
  vocabulary: string;
  excluded: string[] | undefined;
  answer: (reply: LearnQueueReply) => Promise<void>;
}
let calls: Call[] = [];

beforeEach(() => {
  calls = [];
  vi.mocked(invokeFunction).mockImplementation(
    (_name, payload = {}) =>
      new Promise((resolve) => {
        calls.push({
          action: String(payload.action),
          vocabulary: String(payload.vocabulary_id),
          excluded: payload.exclude_word_refs as string[] | undefined,
          answer: async (reply) => {
            resolve(reply as never);
            await new Promise((settled) => setTimeout(settled));
          },
        });
      }),
  );
});

const card = (ref: string) => ({ id: ref, ref });
const open = (vocabularyId: string) => ({ userEmail: "a@example.com", vocabularyId });
const actions = () => calls.map(({ action, vocabulary }) => `${action} ${vocabulary}`);

test("an empty queue asks once more, then the vocabulary is done", async () => {
  const runner = createLearnRunner(() => undefined);
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [card("x"), card("y")] });

  void runner.act("learn");
  await calls[1]?.answer({});
  expect(calls[2]).toMatchObject({ action: "refillQueue", excluded: ["x", "y"] });
  void runner.act("skip");
  await calls[3]?.answer({});
  // The refill was on its way when the last word went, and brings nothing although more exist.
  await calls[2]?.answer({ cards: [], has_more: true });
  expect(calls).toHaveLength(5);
  await calls[4]?.answer({ cards: [], has_more: true });

  expect(calls).toHaveLength(5);
  expect(runner.getState().queue).toMatchObject({ cards: [], allLoaded: true });
});

test("words in learning through another vocabulary do not hide the new ones behind them", async () => {
  const runner = createLearnRunner(() => undefined);
  const begun = (ref: string) => ({ ...card(ref), progress: { status: "learning" } });
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [begun("a")], has_more: true });
  await calls[1]?.answer({ cards: [begun("b")], has_more: true });
  expect(calls[2]).toMatchObject({ action: "refillQueue", excluded: ["a", "b"] });
  await calls[2]?.answer({ cards: [card("c")], has_more: true });
  expect(calls).toHaveLength(3);

  void runner.act("learn");
  await calls[3]?.answer({});
  await calls[4]?.answer({ cards: [], has_more: true });
  await calls[5]?.answer({ cards: [], has_more: true });
  expect(calls).toHaveLength(6);
  expect(runner.getState().queue.allLoaded).toBe(true);
});

test.each<[string, LearnQueueReply, object]>([
  ["nothing at all", {}, { error: { code: "service_error" } }],
  ["no words and their end", { cards: null, all_loaded: true }, { queue: { allLoaded: true } }],
])("a first reply with %s", async (_name, reply, state) => {
  const runner = createLearnRunner(() => undefined);
  runner.open(open("A"));
  await calls[0]?.answer(reply);
  expect(calls).toHaveLength(1);
  expect(runner.getState()).toMatchObject({ error: null, isStarting: false, ...state });
});

test("a failed refill shows only when no word is left, and the next removal tries again", async () => {
  const runner = createLearnRunner(() => undefined);
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [card("x"), card("y")] });
  const failure = { ok: false, error: "busy" };

  void runner.act("learn");
  await calls[1]?.answer({});
  await calls[2]?.answer(failure);
  expect(runner.getState()).toMatchObject({ queue: { cards: [card("y")] }, error: null });

  void runner.act("learn");
  await calls[3]?.answer({});
  expect(calls[4]).toMatchObject({ action: "refillQueue", excluded: ["y"] });
  await calls[4]?.answer(failure);
  expect(runner.getState().error).toMatchObject({ detail: "busy" });
  expect(calls).toHaveLength(5);
});

test("a refused word stays, also when the refusal brings data of its own", async () => {
  const runner = createLearnRunner(() => undefined);
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [card("x")], all_loaded: true });
  void runner.act("learn");
  await calls[1]?.answer({ ok: false, error: "busy", data: {} });
  expect(runner.getState()).toMatchObject({
    queue: { cards: [card("x")] },
    error: { detail: "busy" },
  });
});

test("a word whose answer never comes does not lock the page", async () => {
  const runner = createLearnRunner(() => undefined);
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [card("x")], all_loaded: true });
  vi.useFakeTimers();
  void runner.act("learn");
  await vi.advanceTimersByTimeAsync(30_000);
  vi.useRealTimers();
  expect(runner.getState()).toMatchObject({ acting: null, error: { code: "service_error" } });
});

test("late replies of another vocabulary change nothing, and its load is waited for", async () => {
  const gone = vi.fn();
  const runner = createLearnRunner(gone);
  runner.open(open("A"));
  await calls[0]?.answer({ cards: [card("x"), card("y")], all_loaded: true });
  void runner.act("master");
  runner.open(open("B"));
  runner.restart();
  expect(actions()).toEqual(["loadQueue A", "markWordMastered A", "loadQueue B"]);

  await calls[2]?.answer({ cards: [card("too early")] });
  await calls[3]?.answer({ cards: [card("z")], stats: { total_count: 7 }, all_loaded: true });
  await calls[1]?.answer({ ok: false, error: "vocabulary_not_found", stats: { total_count: 1 } });

  expect(actions().slice(3)).toEqual(["loadQueue B"]);
  expect(gone).not.toHaveBeenCalled();
  expect(runner.getState()).toMatchObject({
    queue: { cards: [card("z")], stats: { total_count: 7 } },
    isStarting: false,
    acting: null,
    error: null,
  });
});
