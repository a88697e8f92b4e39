/*
 * Checks with a table of counts how `pageOptions` splits a menu.
 */
import { expect, test } from "vitest";
import { pageOptions } from "./pageOptions";

/**
 * Plain options come first and pinned ones last, keyed by index: 3 and 5 give plain 0 to 2 and
 * pinned 3 to 7.
 */
const menu = (count: number, pinnedCount: number) =>
  Array.from({ length: count + pinnedCount }, (_, index) => ({
    key: `${index}`,
    label: "",
    pinned: index >= count,
  }));

// Page 9 falls back to the last one. With 5 pinned, 6 - 5 - 1 = 0 is raised to one option a page.
test.each([
  { count: 5, pinned: 1, page: 0, shown: ["0", "1", "2", "3", "4"], pageCount: 1 },
  { count: 7, pinned: 1, page: 0, shown: ["0", "1", "2", "3"], pageCount: 2 },
  { count: 7, pinned: 1, page: 1, shown: ["4", "5", "6"], pageCount: 2 },
  { count: 7, pinned: 1, page: 9, shown: ["4", "5", "6"], pageCount: 2 },
  { count: 3, pinned: 5, page: 1, shown: ["1"], pageCount: 3 },
  { count: 0, pinned: 7, page: 0, shown: [], pageCount: 1 },
])("$count options and $pinned pinned ones, page $page", ({ count, pinned, page, ...expected }) => {
  const found = pageOptions(menu(count, pinned), page);
  expect(found.shown.map(({ key }) => key)).toEqual(expected.shown);
  expect(found.pinned).toHaveLength(pinned);
  expect(found.pageCount).toBe(expected.pageCount);
});
