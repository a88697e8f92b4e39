// @vitest-environment jsdom
import { act, useState } from "react";
import { createRoot } from "react-dom/client";
import { MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { SearchInput } from "./SearchInput";
import { useListAddress } from "./useListAddress";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

const type = (input: HTMLInputElement, text: string) => {
  // React sees only what goes past its own setter on the element.
  Reflect.set(HTMLInputElement.prototype, "value", text, input);
  input.dispatchEvent(new Event("input", { bubbles: true }));
};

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
  await act(async () => type(page.querySelector("input")!, " bridge "));
  await act(async () => page.querySelector("button")?.click());
  await act(async () => vi.advanceTimersByTime(500));
  expect(address).toBe("?status=deleted&search=bridge");
  vi.useRealTimers();
});

test("a letter that is typed just as the search begins is kept, and a reset is followed", async () => {
  vi.useFakeTimers();
  function Screen() {
    const [value, setValue] = useState("");
    return (
      <>
        <SearchInput placeholder="search" value={value} onSearch={setValue} />
        <button type="button" onClick={() => setValue("")}>
          {value}
        </button>
      </>
    );
  }
  const page = document.body.appendChild(document.createElement("div"));
  await act(async () => createRoot(page).render(<Screen />));
  const input = page.querySelector("input")!;
  const button = page.querySelector("button")!;
  await act(async () => type(input, "bri"));
  await act(async () => {
    vi.advanceTimersByTime(400);
    type(input, "brid");
  });
  expect(input.value).toBe("brid");
  await act(async () => vi.advanceTimersByTime(400));
  expect(button.textContent).toBe("brid");
  await act(async () => button.click());
  expect(input.value).toBe("");
  vi.useRealTimers();
});
