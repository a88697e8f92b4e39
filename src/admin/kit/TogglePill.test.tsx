// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { PillButton } from "./TogglePill";

test("the second half of a double press does not take back what the first has changed", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const page = document.body.appendChild(document.createElement("div"));
  const change = vi.fn<() => void>();
  act(() => createRoot(page).render(<PillButton on onClick={change} />));
  const press = (timeStamp: number) => {
    const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail: 1 });
    Object.defineProperty(click, "timeStamp", { value: timeStamp });
    act(() => void page.querySelector("button")?.dispatchEvent(click));
  };
  press(1000);
  press(1250);
  expect(change).toHaveBeenCalledTimes(1);
  press(2000);
  expect(change).toHaveBeenCalledTimes(2);
});
