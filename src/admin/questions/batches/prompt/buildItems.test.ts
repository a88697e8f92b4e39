/*
 * Checks how items get their codes, which senses and words a filter lets through, and which item
 * data a sense supplies. The small builders below make batches, words and senses with just the
 * fields that buildItems reads for this.
 */
import { expect, test } from "vitest";
import { buildItems } from "./buildItems";
import { matchesPosFilter } from "./posFilter";

const batch = { id: "1", batch_id: "qb1", generation_granularity: "sense" };
const word = (id: string) => ({ id, word: id, pos: "n:60/v:40", translation: "词典释义" });
/**
 * The meaning defaults to the part of speech, so an item shows which sense it came from.
 */
const sense = (word_id: string, pos: string, sense_order: number, meaning_cn = pos) => ({
  id: `${word_id}_${pos}`,
  word_id,
  pos,
  sense_order,
  meaning_cn,
});
const codes = (...input: Parameters<typeof buildItems>) =>
  buildItems(...input).map(({ code }) => code);

test("codes follow the batch's words, and words without an item leave gaps", () => {
  const senses = [
    sense("a", "v", 2),
    sense("a", "n", 0),
    sense("b", "adj", 1),
    sense("d", "phr", 1),
  ];
  // No word is given for "c", so 03 is left out and "d" keeps 04. The words come shuffled, as the
  // ids alone set the order.
  const ids = ["a", "b", "c", "d"];
  const words = [word("d"), word("a"), word("b")];
  expect(codes(batch, ids, words, senses)).toEqual(["01S1", "01S2", "02S1", "04S1"]);
  // Only the noun of "a" is kept and becomes S1; "phr" passes as a phrase.
  const picky = { ...batch, pos_filter: "n,phrase", sense_pos_filter: ["n", "phrase"] };
  expect(codes(picky, ids, words, senses)).toEqual(["01S1", "04S1"]);
  expect(buildItems(batch, ids, words, senses)[0]).toMatchObject({ pos: "n", meaning_cn: "n" });
  expect(codes({ ...batch, generation_granularity: "word" }, ids, words, [])).toEqual([
    "01",
    "02",
    "04",
  ]);
});

test("a hundred items need three digits, however few words they have", () => {
  const senses = Array.from({ length: 100 }, (_, index) => sense("a", "n", index + 1));
  // Dropping one sense leaves 99 items, the most that get two digits.
  expect(codes(batch, ["a"], [word("a")], senses.slice(1)).at(-1)).toBe("01S99");
  expect(codes(batch, ["a"], [word("a")], senses).at(-1)).toBe("001S100");
});

// A mixed text such as "n:60/v:40" is no known key, so it passes "other" but not "n".
test.each([
  ["n:60/v:40", "all", true],
  ["n:60/v:40", "n", false],
  ["n:60/v:40", "other", true],
  ["Noun", "n", true],
  ["phrase", "phrase", true],
  ["phr", "phrase", true],
  ["art", "n,v", false],
])("a %s passes the filter %s: %s", (pos, filter, passes) => {
  expect(matchesPosFilter(pos, filter)).toBe(passes);
});
