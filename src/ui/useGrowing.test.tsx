// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { GrowingList } from "./GrowingList";

test("a list grows with its reader, not by what a search has found far apart in it", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  let reachEnd = () => {};
  class Observer {
    constructor(listener: (entries: { isIntersecting: boolean }[]) => void) {
      reachEnd = () => act(() => listener([{ isIntersecting: true }]));
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal("IntersectionObserver", Observer);
  const page = document.createElement("div");
  const root = createRoot(page);
  const drawn = (items: { id: string }[]) => {
    act(() =>
      root.render(
        <MemoryRouter>
          <GrowingList items={items}>{({ id }) => id}</GrowingList>
        </MemoryRouter>,
      ),
    );
    return page.querySelectorAll("li:not([aria-hidden])").length;
  };
  const words = Array.from({ length: 1000 }, (_, index) => ({ id: `word${index}` }));

  expect(drawn(words)).toBe(10);
  reachEnd();
  expect(drawn(words)).toBe(20);
  expect(drawn([{ id: "new" }, ...words])).toBe(21);

  const found = words.filter((_, index) => index % 80 === 0);
  drawn(found);
  reachEnd();
  expect(drawn(found)).toBe(13);
  expect(drawn(words)).toBeLessThan(50);

  // A backend may send records without ids.
  vi.spyOn(console, "error").mockReturnValue();
  const nameless = words.map(() => ({ id: "" }));
  expect(drawn(nameless)).toBe(10);
  reachEnd();
  expect(drawn(nameless)).toBeGreaterThan(10);
});
