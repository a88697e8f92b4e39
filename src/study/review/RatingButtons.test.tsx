// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { I18nProvider } from "@/i18n/I18nProvider";
import { RatingButtons } from "./RatingButtons";

test.each([
  { by: "finger", detail: 1 },
  { by: "Enter", detail: 0 },
])("a double press by $by is one rating, and each press counts at speed", ({ detail }) => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const page = document.body.appendChild(document.createElement("div"));
  const onRate = vi.fn<(rating: number) => void>();
  act(() =>
    createRoot(page).render(
      <I18nProvider>
        <RatingButtons onRate={onRate} />
      </I18nProvider>,
    ),
  );
  const ratingsAfter = (...times: number[]) => {
    onRate.mockClear();
    for (const timeStamp of times) {
      const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail });
      Object.defineProperty(click, "timeStamp", { value: timeStamp });
      act(() => void page.querySelector("button:last-child")?.dispatchEvent(click));
    }
    return onRate.mock.calls.length;
  };

  expect(ratingsAfter(5000, 5150)).toBe(1);
  expect(ratingsAfter(8000, 8250)).toBe(1);
  expect(ratingsAfter(12_000, 12_150, 12_800, 12_950, 13_600, 13_750)).toBe(3);
  expect(ratingsAfter(20_000, 20_400, 20_550, 20_750, 20_900, 21_400, 21_600)).toBe(7);
});
