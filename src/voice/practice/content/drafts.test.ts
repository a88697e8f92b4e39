/*
 * Checks the pure helpers behind the library list and the passage preview, with no rendering or
 * backend.
 */
import { expect, test } from "vitest";
import { libraryItemTitle, newestOfEachProject } from "./libraryItems";
import { passagePreview } from "./passagePreview";

test("a project stands in the library once, by its newest piece", () => {
  // In UTC the second "a" is from 01:00 on 2 March, an hour after "b", so "a" leads. Its empty
  // topic falls through to the scene, and "c", without a time, comes last.
  const items = [
    { project_id: "a", created_at: "2026-03-01T09:00:00+08:00", title: "old" },
    { project_id: "b", created_at: "2026-03-02T00:00:00Z", title: "b", content_mode: "passage" },
    { project_id: "a", created_at: "2026-03-02T09:00:00+08:00", project_topic: "", scene: "new" },
    { project_id: "c", created_at: null },
  ];
  expect(newestOfEachProject(items).map(libraryItemTitle)).toEqual(["new", "b", ""]);
});

test.each([
  [200, 0],
  [230, 30],
])("of %i words %i are folded away", (count, hidden) => {
  const words = Array.from({ length: count }, (_, index) => `w${index}`);
  // Two sentences, the second with double spaces, show that words are counted across both.
  const half = [words.slice(0, 100).join(" "), words.slice(100).join("  ")];
  const { start, hiddenCount } = passagePreview(half.map((text_en) => ({ text_en })));
  expect(hiddenCount).toBe(hidden);
  expect(start.endsWith("w199…")).toBe(hidden > 0);
});
