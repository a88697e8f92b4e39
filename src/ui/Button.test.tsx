// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { Button } from "./Button";

test("a double tap on a phone, which counts each tap as a first one, buys once", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const page = document.body.appendChild(document.createElement("div"));
  const buy = vi.fn<() => void>();
  act(() =>
    createRoot(page).render(
      <Button once onClick={buy}>
        Buy
      </Button>,
    ),
  );
  const tap = (timeStamp: number, clientX = 10) => {
    const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail: 1, clientX });
    Object.defineProperty(click, "timeStamp", { value: timeStamp });
    act(() => void page.querySelector("button")?.dispatchEvent(click));
  };

  tap(1000);
  tap(1280, 14);
  expect(buy).toHaveBeenCalledTimes(1);
  tap(3000);
  expect(buy).toHaveBeenCalledTimes(2);
});
