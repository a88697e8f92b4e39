// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import type { Filters } from "@/api/entities";
import { clearRequestDiagnostics, readRequestDiagnostics } from "@/api/requestDiagnostics";
import { fetchWordsByIdsInChunks } from "./wordService";

const idsOf = (filters: Filters) => (filters.id as { $in: string[] }).$in;

test("words come in chunks one after another, and in the order asked for", async () => {
  clearRequestDiagnostics();
  let open = 0;
  const filter = vi.fn(async (filters: Filters) => {
    open += 1;
    await Promise.resolve();
    expect(open--).toBe(1);
    return idsOf(filters)
      .filter((id) => id !== "gone")
      .toSorted()
      .map((id) => ({ id, advanced_content: { structure: {} } }));
  });

  const many = Array.from({ length: 250 }, (_, index) => `w${index}`);
  const words = await fetchWordsByIdsInChunks(many, { filter }, "test");
  expect(words.map(({ id }) => id)).toEqual(many);
  expect(filter.mock.calls.map(([filters]) => idsOf(filters).length)).toEqual([100, 100, 50]);
  expect(readRequestDiagnostics().map(({ cacheKey }) => cacheKey)).toEqual([
    "ids:100",
    "ids:100",
    "ids:50",
  ]);

  const few = await fetchWordsByIdsInChunks(["b", "a", "", "gone", "b"], { filter }, "test");
  expect(few).toEqual([{ id: "b" }, { id: "a" }, { id: "b" }]);

  filter.mockClear();
  expect(await fetchWordsByIdsInChunks(["", null], { filter }, "test")).toEqual([]);
  expect(filter).not.toHaveBeenCalled();
});
