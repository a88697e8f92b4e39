// @vitest-environment jsdom
import { act } from "react";
import { createPortal } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { WorkedOffRows } from "./WorkedOffRows";

test("a press does not hit the row that has just slid up to the place of another", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  vi.spyOn(performance, "now").mockReturnValue(5000);
  const page = document.body.appendChild(document.createElement("div"));
  const root = createRoot(page);
  const onPress = vi.fn<(id: string) => void>();
  const show = (...ids: string[]) =>
    act(() =>
      root.render(
        <WorkedOffRows items={ids.map((id) => ({ id }))}>
          {ids.map((id) => (
            <button key={id} type="button" onClick={() => onPress(id)}>
              {id}
            </button>
          ))}
          {createPortal(
            <button type="button" id="dialog" onClick={() => onPress("dialog")}>
              Yes
            </button>,
            document.body,
          )}
        </WorkedOffRows>,
      ),
    );
  let clientX = 0;
  const press = (timeStamp: number, button = "div > button:last-child", movedBy = 50) => {
    clientX += movedBy;
    const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail: 1, clientX });
    Object.defineProperty(click, "timeStamp", { value: timeStamp });
    act(() => void document.querySelector(button)?.dispatchEvent(click));
  };

  show("a", "b");
  show("a", "b", "c");
  // The page itself may have come this moment.
  press(10);
  expect(onPress).toHaveBeenLastCalledWith("c");
  show("b", "c", "d");
  press(5100);
  expect(onPress).toHaveBeenCalledTimes(1);
  press(5100, "#dialog");
  expect(onPress).toHaveBeenLastCalledWith("dialog");
  press(5250);
  expect(onPress).toHaveBeenLastCalledWith("d");
  press(5400, undefined, 0);
  expect(onPress).toHaveBeenCalledTimes(3);

  show("c", "d");
  show("b", "c", "d", "e");
  press(5100);
  expect(onPress).toHaveBeenLastCalledWith("e");
  show("e", "b", "c", "d");
  press(5100);
  expect(onPress).toHaveBeenLastCalledWith("e");

  history.replaceState(null, "", "?status=open");
  show("b");
  press(5100);
  expect(onPress).toHaveBeenLastCalledWith("b");
});
