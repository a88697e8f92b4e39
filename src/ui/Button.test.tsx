// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { Button } from "./Button";
import { Switch } from "./Switch";

test("a double press is one also where each half counts as a first one: a finger's, and Enter's", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const page = document.body.appendChild(document.createElement("div"));
  const buy = vi.fn<() => void>();
  const save = vi.fn<() => void>();
  const change = vi.fn<(on: boolean) => void>();
  act(() =>
    createRoot(page).render(
      <>
        <Button once onClick={buy}>
          Buy
        </Button>
        <Switch aria-label="Public" onCheckedChange={change} />
        <Button type="submit" onClick={save}>
          Save
        </Button>
      </>,
    ),
  );
  const tap = (timeStamp: number, clientX = 10, target = "button", detail = 1) => {
    const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail, clientX });
    Object.defineProperty(click, "timeStamp", { value: timeStamp });
    act(() => void page.querySelector(target)?.dispatchEvent(click));
  };

  tap(1000);
  tap(1280, 14);
  expect(buy).toHaveBeenCalledTimes(1);
  tap(3000);
  expect(buy).toHaveBeenCalledTimes(2);

  tap(5000, 90, "[role=switch]");
  tap(5280, 94, "[role=switch]");
  expect(change.mock.calls).toEqual([[true]]);

  tap(7000, 200, "[type=submit]");
  tap(7280, 204, "[type=submit]");
  expect(save).toHaveBeenCalledTimes(1);

  const enter = (timeStamp: number, target?: string) => tap(timeStamp, 0, target, 0);
  enter(9000);
  enter(9400);
  expect(buy).toHaveBeenCalledTimes(3);
  enter(9500, "[type=submit]");
  expect(save).toHaveBeenCalledTimes(2);
});
