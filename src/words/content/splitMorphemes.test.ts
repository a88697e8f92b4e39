import { expect, test } from "vitest";
import { splitMorphemes } from "./splitMorphemes";

test("word parts go by their Chinese names, beginnings first", () => {
  const parts = ["词根", "前后", "词尾", "後綴", "词首", undefined].map((type_zh) => ({ type_zh }));
  const names = Object.values(splitMorphemes(parts)).map((group) =>
    group.map(({ type_zh }) => type_zh),
  );
  expect(names).toEqual([
    ["前后", "词首"],
    ["词根", undefined],
    ["词尾", "後綴"],
  ]);
});
