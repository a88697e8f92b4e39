// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import * as senses from "../api/wordSenses";
import type { NewSense, StoredSense } from "../api/wordSenses";
import { IMPORTS, resumeImportQueue } from "./importModes";
import { buildImportPreview } from "./importPreview";
import type { QueueControl } from "./importQueue";
import { parseWordSenseAnswer } from "./parsedRows";
import type { WordSenseBatch } from "./senseBatch";

// The sense calls get a small store behind them in beforeEach. The history and the download are
// given no behaviour here, so the import has to do without a history id.
vi.mock("../api/wordSenses");
vi.mock("../api/importRuns");
vi.mock("@/admin/kit/downloadText");

const WORDS = ["a", "b", "c"];
const items = WORDS.map((word, index) => ({
  number: `00${index + 1}`,
  word_id: word,
  word,
  pos: "",
  translation: "",
  definition: "",
}));
/**
 * Holds just the fields this path needs, hence the cast. The labels that go into the history
 * record stay undefined.
 */
const batch = {
  fixed_word_ids: WORDS,
  mapping: new Map(items.map((item) => [item.number, item])),
} as unknown as WordSenseBatch;
/**
 * Two new senses for each word make six rows, so a break after the third falls between the two
 * senses of b.
 */
const answer = items
  .map(({ number }) => `${number}|n|新|new|1\n${number}|n|新二|newer|2`)
  .join("\n");

let stored: StoredSense[];
let isOnline: boolean;
let lastId = 0;

/**
 * Each stored sense gets a fresh id, also when an old one is stored again. The code under test has
 * to tell old from new by such ids.
 */
const store = (sense: Partial<NewSense>) => {
  lastId += 1;
  stored.push({ ...sense, id: `s${lastId}` } as StoredSense);
};
const remove = (ids: readonly string[]) => {
  stored = stored.filter(({ word_id }) => !ids.includes(word_id));
};
/**
 * Looks at the connection when the call is made, not when the mock is set up. The message is one
 * that readImportError takes for a network error, so the queue cools down instead of counting a
 * failure.
 */
const online = <Input, Output>(work: (input: Input) => Output) => {
  const send = async (input: Input) => {
    if (!isOnline) throw new TypeError("Failed to fetch");
    return work(input);
  };
  return send as never;
};

beforeEach(() => {
  vi.useFakeTimers();
  stored = [];
  isOnline = true;
  for (const word_id of WORDS) store({ word_id, meaning_cn: "旧" });
  const ofWords = (ids: readonly string[]) => stored.filter(({ word_id }) => ids.includes(word_id));
  vi.mocked(senses.listSensesOfWords).mockImplementation(online(ofWords));
  vi.mocked(senses.hasSameSense).mockImplementation(
    online(({ word_id, meaning_cn }: NewSense) =>
      stored.some((sense) => sense.word_id === word_id && sense.meaning_cn === meaning_cn),
    ),
  );
  vi.mocked(senses.createSense).mockImplementation(online(store));
  vi.mocked(senses.recreateSenses).mockImplementation(
    online((old: readonly StoredSense[]) => old.forEach((sense) => store(sense))),
  );
  vi.mocked(senses.deleteSensesOfWords).mockImplementation(online(remove));
});
afterEach(() => vi.useRealTimers());

test("a replacement paused without a network is gone on with, and leaves no old sense", async () => {
  let halt: ReturnType<QueueControl["haltAsked"]> = null;
  const control: QueueControl = {
    haltAsked: () => halt,
    report: ({ imported_count, queue_status }) => {
      // The fourth sense is reported before it is sent, with three imported, so its request
      // already fails. The cooldown that follows asks for the pause.
      if (imported_count === 3) isOnline = false;
      if (queue_status === "cooling_down") halt = "paused";
    },
  };
  const { rows } = buildImportPreview(parseWordSenseAnswer(answer, batch.mapping, new Date()));
  const ended = IMPORTS.replace(batch, rows, control);
  // The import is started without await, because its pauses end only when the fake timers run.
  await vi.runAllTimersAsync();
  const paused = await ended;
  expect(paused).toMatchObject({ queue_status: "paused", restored: [] });
  expect(paused.importedRows).toHaveLength(3);
  expect(paused.unrestored).toBeDefined();
  // Another page restores the third word meanwhile.
  store({ word_id: "c", meaning_cn: "旧" });

  // Resumes the same paused result each time. A rejection is turned into text at once, so that it
  // is handled before the timers run and can be compared like a status.
  const goOn = async () => {
    isOnline = true;
    const resumed = resumeImportQueue(paused, { haltAsked: () => null, report: () => undefined });
    const outcome = resumed.then(({ queue_status }) => queue_status, String);
    await vi.runAllTimersAsync();
    return outcome;
  };
  // The answer to a deletion gets lost, and the network again while the old senses are restored.
  vi.mocked(senses.deleteSensesOfWords).mockImplementationOnce(async (ids) => {
    // The senses are gone before the error is thrown: the deletion took place, and only its answer
    // is missing.
    remove(ids);
    vi.mocked(senses.recreateSenses).mockImplementationOnce(async (old) => {
      old.forEach((sense) => store(sense));
      isOnline = false;
    });
    throw new TypeError("Failed to fetch");
  });
  expect(await goOn()).toContain("未能恢复");
  expect(await goOn()).toBe("completed");
  // No old sense is left, no new one is doubled, and b has got the second sense it lacked at the
  // pause.
  expect(stored.map(({ word_id, meaning_cn }) => `${word_id} ${String(meaning_cn)}`)).toEqual(
    WORDS.flatMap((word) => [`${word} 新`, `${word} 新二`]),
  );
});
