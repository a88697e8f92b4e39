// @vitest-environment jsdom
import { act } from "react";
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
        </WorkedOffRows>,
      ),
    );
  const pressLast = (timeStamp: number) => {
    const click = new MouseEvent("click", { bubbles: true, cancelable: true, detail: 1 });
    Object.defineProperty(click, "timeStamp", { value: timeStamp });
    act(() => void page.querySelector("button:last-child")?.dispatchEvent(click));
  };

  show("a", "b");
  show("a", "b", "c");
  pressLast(5010);
  expect(onPress).toHaveBeenLastCalledWith("c");
  show("b", "c", "d");
  pressLast(5100);
  expect(onPress).toHaveBeenCalledTimes(1);
  pressLast(5250);
  expect(onPress).toHaveBeenLastCalledWith("d");

  show("c", "d");
  show("b", "c", "d", "e");
  pressLast(5100);
  expect(onPress).toHaveBeenLastCalledWith("e");
});
