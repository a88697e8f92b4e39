import { expect, test } from "vitest";
import { orderOwnVocabularies } from "./vocabularyOrder";

test("own lists come first, then copies by generation and last change", () => {
  const copy = (id: string) => ({ id, source_row: { source_system_vocabulary_id: `of ${id}` } });
  const state = (vocabulary_id: string, generation: number | null, day: string) => ({
    vocabulary_id,
    generation,
    updated_date: `2026-01-0${day}T00:00:00Z`,
  });
  const lists = [
    copy("unknown"),
    copy("old"),
    { id: "own", source_row: { source_system_vocabulary_id: " " } },
    copy("earlier"),
    copy("later"),
    { id: "own too" },
  ];
  const states = [state("old", 3, "9"), state("earlier", 5, "1"), state("later", 5, "2")];
  expect(orderOwnVocabularies(lists, states).map(({ id }) => id)).toEqual([
    "own",
    "own too",
    "later",
    "earlier",
    "old",
    "unknown",
  ]);
});
