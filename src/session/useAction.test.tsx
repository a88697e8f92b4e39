// @vitest-environment jsdom
import { QueryClientProvider } from "@tanstack/react-query";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { toast } from "sonner";
import { afterEach, expect, test, vi } from "vitest";
import { queryClient as client } from "@/api/queryClient";
import { write } from "@/api/write";
import { useAction } from "./useAction";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("two presses at once send one request, and what follows spares a screen that has gone", async () => {
  const success = vi.spyOn(toast, "success");
  const failure = vi.spyOn(toast, "error");
  const reread = vi.spyOn(client, "invalidateQueries");
  const answers: { resolve: () => void; reject: (error: Error) => void }[] = [];
  const save = write(
    (_id: string) =>
      new Promise<void>((resolve, reject) => {
        answers.push({ resolve, reject });
      }),
    (id) => [["rows", id]],
  );
  const onDone = vi.fn();
  let action!: ReturnType<typeof useAction<string, void>>;
  function Screen() {
    action = useAction(save, { done: "saved", failed: () => "not saved", onDone });
    return null;
  }
  const root = createRoot(document.createElement("div"));
  const show = (screen: React.ReactNode) =>
    act(async () =>
      root.render(<QueryClientProvider client={client}>{screen}</QueryClientProvider>),
    );
  const press = () =>
    act(async () => {
      action.run("a");
      action.run("a");
    });

  await show(<Screen />);
  await press();
  expect(answers).toHaveLength(1);
  expect(action.busyWith).toBe("a");
  await act(async () => answers[0]?.reject(new Error("down")));
  await vi.waitFor(() => expect(failure.mock.calls).toEqual([["not saved"]]));
  expect(reread).toHaveBeenCalledWith({ queryKey: ["rows", "a"] });
  expect(action.busy).toBe(false);

  vi.spyOn(console, "error").mockReturnValueOnce();
  onDone.mockImplementationOnce(() => {
    throw new Error("an odd reply");
  });
  await press();
  await act(async () => answers[1]?.resolve());
  expect(failure).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(success).toHaveBeenCalled());
  onDone.mockClear();
  success.mockClear();

  await press();
  expect(answers).toHaveLength(3);
  await show(null);
  await act(async () => answers[2]?.resolve());
  await vi.waitFor(() => expect(success.mock.calls).toEqual([["saved"]]));
  expect(onDone).not.toHaveBeenCalled();
});

test("a write without an answer frees its button, and a late answer counts until the next press", async () => {
  vi.useFakeTimers();
  const failure = vi.spyOn(toast, "error");
  const success = vi.spyOn(toast, "success");
  const reread = vi.spyOn(client, "invalidateQueries");
  const answers: ((name: string) => void)[] = [];
  const save = write(
    () => new Promise<string>((resolve) => void answers.push(resolve)),
    () => [["rows"]],
  );
  const onDone = vi.fn();
  let action!: ReturnType<typeof useAction<void, string>>;
  function Screen() {
    action = useAction(save, { done: (name) => name, failed: "not saved", onDone });
    return null;
  }
  await act(async () =>
    createRoot(document.createElement("div")).render(
      <QueryClientProvider client={client}>
        <Screen />
      </QueryClientProvider>,
    ),
  );
  const press = () => act(async () => action.run());
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms).then(() => {}));
  const answer = (index: number, name: string) => act(async () => answers[index]?.(name));

  await press();
  await wait(59_000);
  expect(action.busy).toBe(true);
  await wait(1000);
  expect(action.busy).toBe(false);
  expect(action.problem).toContain("可能已经完成");
  expect(failure).toHaveBeenCalledExactlyOnceWith(action.problem);
  expect(reread).toHaveBeenCalledTimes(1);
  await answer(0, "first");
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(action.problem).toBeNull();

  await press();
  await wait(60_000);
  await press();
  await answer(1, "second");
  expect(success).toHaveBeenLastCalledWith("second");
  expect(onDone).toHaveBeenCalledTimes(1);
  await press();
  expect(answers).toHaveLength(3);
  await answer(2, "third");
  expect(onDone).toHaveBeenLastCalledWith("third", undefined);
  await wait(60_000);
  expect(failure).toHaveBeenCalledTimes(2);

  // A phone that slept meanwhile runs its timers before it hears the answer.
  await press();
  vi.setSystemTime(Date.now() + 600_000);
  await wait(60_000);
  await answer(3, "fourth");
  expect(success).toHaveBeenLastCalledWith("fourth");
  expect(failure).toHaveBeenCalledTimes(2);
});
