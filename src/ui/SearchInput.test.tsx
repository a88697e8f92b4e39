// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { SearchInput } from "./SearchInput";
import { useListAddress } from "./useListAddress";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

test("a filter that is chosen before the typing has come to a rest stays chosen", async () => {
  vi.useFakeTimers();
  let address = "";
  function Screen() {
    const { filters, setFilters } = useListAddress({ status: "all", search: "" });
    address = useLocation().search;
    return (
      <>
        <SearchInput
          placeholder="search"
          value={filters.search}
          onSearch={(search) => setFilters({ search })}
        />
        <button type="button" onClick={() => setFilters({ status: "deleted" })}>
          deleted
        </button>
      </>
    );
  }
  const page = document.body.appendChild(document.createElement("div"));
  await act(async () =>
    createRoot(page).render(
      <MemoryRouter initialEntries={["/?page=3"]}>
        <Screen />
      </MemoryRouter>,
    ),
  );
  await act(async () => {
    const input = page.querySelector("input")!;
    // React sees only what goes past its own setter on the element.
    Reflect.set(HTMLInputElement.prototype, "value", " bridge ", input);
    input.dispatchEvent(new Event("input", { bubbles: true }));
  });
  await act(async () => page.querySelector("button")?.click());
  await act(async () => vi.advanceTimersByTime(500));
  expect(address).toBe("?status=deleted&search=bridge");
  vi.useRealTimers();
});
