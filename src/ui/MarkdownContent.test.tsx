// @vitest-environment jsdom
import { renderToStaticMarkup } from "react-dom/server";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { MarkdownContent } from "./MarkdownContent";

const elementsOf = (markdown: string) => {
  const page = document.createElement("div");
  page.innerHTML = renderToStaticMarkup(
    <MemoryRouter>
      <MarkdownContent>{markdown}</MarkdownContent>
    </MemoryRouter>,
  );
  return page;
};

test.each([
  ["https://example.org/a", "https://example.org/a"],
  ["mailto:a@example.org", "mailto:a@example.org"],
  ["/dictionary/1", "/dictionary/1"],
  ["#top", "#top"],
  ["//example.org", null],
  ["JavaScript:alert(1)", null],
  ["data:text/html,x", null],
])("a link to %s leads to %s", (address, expected) => {
  const link = elementsOf(`[text](<${address}>)`).querySelector("a");
  expect(link?.getAttribute("href")).toBe(expected);
});

test("bold text works against Chinese punctuation, and tags in the text do not", () => {
  const page = elementsOf(
    "**注意：**这里是**「重点」**的<img src=x onerror=alert(1)>用法，**完**。`**（a）**`",
  );
  expect(page.querySelector("code")?.textContent).toBe("**（a）**");
  expect([...page.querySelectorAll("strong")].map((bold) => bold.textContent)).toEqual([
    "注意：",
    "「重点」",
    "完",
  ]);
  expect(page.querySelector("img")).toBeNull();
});
