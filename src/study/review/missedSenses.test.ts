import { expect, test } from "vitest";
import { readMissedSenses, toggleSense } from "./missedSenses";

const groups = (count: number) => [
  { pos: "n", senses: Array.from({ length: count }, (_, index) => ({ id: `s${index}` })) },
];
const mark = (...presses: string[]) => presses.reduce<readonly string[]>(toggleSense, []);

test.each([
  ["ids as marked, letters as shown", ["s2", "s0"], ["s2", "s0"], "ac"],
  ["a sense marked again comes last", ["s2", "s0", "s2", "s2"], ["s0", "s2"], "ac"],
  ["the 36th sense has the last letter, the 37th none", ["s36", "s35"], ["s36", "s35"], "9"],
  ["senses that are no longer shown do not count", ["fallback_n_1", "s1"], ["s1"], "b"],
])("%s", (_name, presses, ids, slotRefs) => {
  const missed = readMissedSenses(groups(40), mark(...presses));
  expect(missed).toMatchObject({ ids, slotRefs });
  expect(missed.senses.map((sense) => sense.review_slot_ref).join("")).toBe(slotRefs);
});
