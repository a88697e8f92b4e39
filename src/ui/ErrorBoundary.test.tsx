// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { Link, MemoryRouter, useLocation } from "react-router";
import { expect, test, vi } from "vitest";
import { I18nProvider } from "@/i18n/I18nProvider";
import { Parts } from "./ErrorBoundary";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

test("a part that breaks says so in its own place, until another page is opened", async () => {
  function Word() {
    const { pathname } = useLocation();
    if (pathname === "/") throw new Error("broken");
    return <p>{pathname}</p>;
  }
  const page = document.body.appendChild(document.createElement("div"));
  const root = createRoot(page, { onCaughtError: () => undefined });
  await act(async () =>
    root.render(
      <I18nProvider>
        <MemoryRouter>
          <Parts>
            <p>first</p>
            <Word />
            {false}
            <Link to="/next">last</Link>
          </Parts>
        </MemoryRouter>
      </I18nProvider>,
    ),
  );
  const texts = () => Array.from(page.children, ({ textContent }) => textContent);
  expect(page.children[1]?.querySelector("[role=alert]")).not.toBeNull();
  expect(texts()).toEqual(["first", expect.any(String), "last"]);

  await act(async () => page.querySelector("a")?.click());
  expect(texts()).toEqual(["first", "/next", "last"]);
});
