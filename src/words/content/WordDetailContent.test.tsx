// @vitest-environment jsdom
import "@/i18n/loadAllMessages";
import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { renderToStaticMarkup } from "react-dom/server";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { I18nProvider } from "@/i18n/I18nProvider";
import { setCurrentLocale } from "@/i18n/locale";
import { AuthProvider } from "@/session/AuthProvider";
import type { WordV2 } from "../api/records";
import { WordDetailContent } from "./WordDetailContent";

function render(locale: string, fields: Record<string, unknown>) {
  setCurrentLocale(locale);
  const word = { id: "word_1", word: "light", ...fields } as WordV2;
  const page = document.createElement("div");
  page.innerHTML = renderToStaticMarkup(
    <MemoryRouter>
      <QueryClientProvider client={new QueryClient()}>
        <AuthProvider>
          <I18nProvider>
            <WordDetailContent word={word} />
          </I18nProvider>
        </AuthProvider>
      </QueryClientProvider>
    </MemoryRouter>,
  );
  return page;
}

const headings = (page: Element) =>
  [...page.querySelectorAll("h2")].slice(1).map((heading) => heading.textContent);

test.each([
  ["en", ["1. Etymology Breakdown (Helps you understand)", "2. Antonyms"]],
  ["zh-TW", ["一、字源拆解（幫助理解）", "二、反義詞"]],
])("in %s the sections that are shown count without gaps", (locale, expected) => {
  const fields = { etymology: "from an old word", antonyms: [{ word: "heavy" }] };
  expect(headings(render(locale, fields))).toEqual(expected);
});

const list = (name: string, length: number) =>
  Array.from({ length }, () => ({ translation_zh: name, usage_percent: 0 }));

test.each([
  [{ meanings: list("plain", 3), meanings_full: list("full", 3) }, "full"],
  [{ meanings: list("plain", 3), meanings_card: list("card", 4) }, "card"],
])("the longest list of meanings wins, of equal ones the fullest", (fields, shown) => {
  const { textContent } = render("en", fields);
  expect(textContent).toContain(shown);
  expect(textContent).not.toContain("plain");
  expect(textContent).not.toContain("%");
});

test("content of a wrong shape is left out", () => {
  const page = render("en", {
    meanings: "none",
    etymology: { origin_zh: "", parts: [{ part: "li" }] },
    common_phrases: { phrase: "x" },
    synonyms: [null, "brief"],
    derivatives: [],
    audio_script: {},
    tags: "a",
  });
  expect(headings(page)).toEqual([]);
});
