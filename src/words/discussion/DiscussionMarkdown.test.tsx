// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { renderToStaticMarkup } from "react-dom/server";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { safeLink } from "@/ui/safeLink";
import { DiscussionMarkdown } from "./DiscussionMarkdown";

const inRouter = (markdown: string) => (
  <MemoryRouter>
    <DiscussionMarkdown>{markdown}</DiscussionMarkdown>
  </MemoryRouter>
);

function render(markdown: string) {
  const page = document.createElement("div");
  page.innerHTML = renderToStaticMarkup(inRouter(markdown));
  return page;
}

test.each([
  [" HTTPS://example.org/a ", "HTTPS://example.org/a"],
  ["mailto:a@example.org", "mailto:a@example.org"],
  ["/words/word_light", "/words/word_light"],
  ["../words", "../words"],
  ["?add=x", "?add=x"],
  ["#top", "#top"],
  ["//example.org", ""],
  ["/\\example.org", ""],
  ["javascript:alert(1)", ""],
  ["words/1", ""],
])("the address %j becomes %j", (address, safe) => {
  expect(safeLink(address)).toBe(safe);
});

test("only links to other sites open a new tab", () => {
  const page = render("[a](Http://example.org) [b](/words/1) [c](mailto:a@b.org) [d](data:x)");
  const links = [...page.querySelectorAll("a")];
  expect(links.map((link) => [link.getAttribute("href"), link.target, link.rel])).toEqual([
    ["Http://example.org", "_blank", "noopener noreferrer"],
    ["/words/1", "", ""],
    ["mailto:a@b.org", "", ""],
    ["", "", ""],
  ]);
});

test.each([
  ["# Heading\n\ntext", "text"],
  ["![picture](https://example.org/a.png)text", "text"],
  ["one <b onclick=alert(1)>two</b> three", "one two three"],
  ["<div>\nblock\n</div>\n\ntext", "text"],
  ["~~no~~ extensions", "~~no~~ extensions"],
  ["**注意：**这里", "注意：这里"],
])("%j shows %j", (markdown, text) => {
  expect(
    render(markdown)
      .textContent?.replace(/\u200B/g, "")
      .trim(),
  ).toBe(text);
});

const list = (depth: number, indent: string) =>
  Array.from({ length: depth }, (_, level) => `${indent.repeat(level)}- a`).join("\n");

test.each([
  ["quotes", `${">".repeat(10)} a`, `${">".repeat(5000)} a`],
  ["lists in one line", `${"- ".repeat(10)}a`, `${"1. - ".repeat(400)}a`],
  ["lists line by line", list(10, "  "), list(11, "  ")],
  ["lists by tabs", list(5, "\t"), list(100, "\t")],
  ["marks in a row", "*a_".repeat(1000), "*a_".repeat(40_000)],
  ["code, whose blanks count for nothing", `\`\`\`\n${" ".repeat(60)}a\n\`\`\``, "> ".repeat(11)],
])("%s are drawn, but not without end", (_name, drawn, endless) => {
  expect(render(drawn).querySelector(".markdown")).not.toBeNull();
  const page = render(endless);
  expect(page.querySelector(".markdown")).toBeNull();
  expect(page.textContent).toBe(endless);
});

test("a click on a link that lost its unsafe address stays on the page", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const page = document.body.appendChild(document.createElement("div"));
  act(() => createRoot(page).render(inRouter("[text](javascript:alert)")));
  const click = new MouseEvent("click", { bubbles: true, cancelable: true });
  page.querySelector("a")?.dispatchEvent(click);
  expect(click.defaultPrevented).toBe(true);
});
