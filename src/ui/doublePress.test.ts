// @vitest-environment jsdom
import { expect, test } from "vitest";
import { ignoreDoublePress } from "./doublePress";

test("the second half of a double press neither presses nor holds what has come under the finger", () => {
  const heard: string[] = [];
  for (const type of ["pointerdown", "click"]) {
    document.body.addEventListener(type, () => heard.push(type));
  }
  const press = (timeStamp: number, clientX = 10) => {
    for (const type of ["pointerdown", "click"]) {
      const event = new MouseEvent(type, {
        bubbles: true,
        detail: type === "click" ? 1 : 0,
        clientX,
      });
      Object.defineProperty(event, "timeStamp", { value: timeStamp });
      document.body.dispatchEvent(event);
    }
  };

  ignoreDoublePress({ clientX: 10, clientY: 0, timeStamp: 1000 });
  // A switch tells its form of the change.
  document.dispatchEvent(new Event("click"));
  press(1150);
  expect(heard).toEqual([]);
  press(1200, 60);
  press(1250);
  expect(heard).toEqual(["pointerdown", "click", "pointerdown", "click"]);
});
