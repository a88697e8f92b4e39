import { focusManager, QueryObserver } from "@tanstack/react-query";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { askAhead, queryClient } from "./queryClient";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

test("a read without an answer fails after half a minute, until someone tries again", async () => {
  const queryFn = vi.fn<() => Promise<string>>(() => new Promise(() => undefined));
  const observer = new QueryObserver(queryClient, { queryKey: ["read"], queryFn, retry: 1 });
  const leave = observer.subscribe(() => undefined);
  await vi.advanceTimersByTimeAsync(29_000);
  expect(observer.getCurrentResult().status).toBe("pending");
  await vi.advanceTimersByTimeAsync(3000);
  expect(observer.getCurrentResult().status).toBe("error");
  expect(queryFn).toHaveBeenCalledTimes(1);

  queryFn.mockResolvedValue("late");
  expect((await observer.refetch()).data).toBe("late");
  leave();
});

test("who has set the clock back does not look at old data until that time has come", async () => {
  queryClient.mount();
  const queryFn = vi.fn(() => Promise.resolve("answer"));
  const options = { queryKey: ["due"], queryFn, staleTime: 30_000, refetchOnWindowFocus: true };
  const leave = new QueryObserver(queryClient, options).subscribe(() => undefined);
  await vi.advanceTimersByTimeAsync(0);
  vi.setSystemTime(Date.now() - 3_600_000);
  focusManager.onFocus();
  await vi.advanceTimersByTimeAsync(0);
  expect(queryFn).toHaveBeenCalledTimes(2);
  leave();
  queryClient.unmount();
});

test("a page that was left overnight before it could show what was asked ahead asks anew", async () => {
  const queryFn = vi.fn(() => Promise.resolve("answer"));
  const options = { queryKey: ["ahead"], queryFn, staleTime: 30_000 };
  await askAhead(options);
  vi.setSystemTime(Date.now() + 36_000_000);
  focusManager.onFocus();
  new QueryObserver(queryClient, options).subscribe(() => undefined)();
  expect(queryFn).toHaveBeenCalledTimes(2);
});
