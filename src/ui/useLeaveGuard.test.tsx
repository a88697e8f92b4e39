// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { askBeforeUnload, guardHistory, useLeaveGuard } from "./useLeaveGuard";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

test("only what would lead away from unsaved input is asked about", async () => {
  const confirm = vi.spyOn(window, "confirm").mockReturnValue(false);
  const navigated = vi.fn();
  function Editor({ isDirty }: { isDirty: boolean }) {
    useLeaveGuard(isDirty, "leave?");
    return (
      <a href="/elsewhere" onClick={(event) => (event.preventDefault(), navigated())}>
        <b>away</b>
      </a>
    );
  }
  const page = document.body.appendChild(document.createElement("div"));
  const root = createRoot(page);
  const press = (options?: MouseEventInit) =>
    page
      .querySelector("b")
      ?.dispatchEvent(new MouseEvent("click", { bubbles: true, cancelable: true, ...options }));

  history.replaceState({ idx: 4 }, "", "/before");
  history.pushState({ idx: 5 }, "", "/editor");
  const heard = vi.fn();
  guardHistory();
  window.addEventListener("popstate", () => heard(location.pathname));
  await act(async () => root.render(<Editor isDirty />));
  history.back();
  await vi.waitFor(() => expect(heard.mock.calls).toEqual([["/editor"]]));
  expect(confirm).toHaveBeenCalledTimes(1);
  confirm.mockClear();

  press();
  expect(navigated).not.toHaveBeenCalled();
  press({ ctrlKey: true });
  expect(confirm).toHaveBeenCalledTimes(1);
  // Something else had a reason to ask, and has none any more.
  askBeforeUnload()();
  expect(window.dispatchEvent(new Event("beforeunload", { cancelable: true }))).toBe(false);

  await act(async () => root.render(<Editor isDirty={false} />));
  press();
  expect(navigated).toHaveBeenCalledTimes(2);
  expect(confirm).toHaveBeenCalledTimes(1);
});
