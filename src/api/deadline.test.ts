import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { NoAnswerError, withDeadline } from "./deadline";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("an answer that came while the phone slept is heard before the deadline", async () => {
  let answer: (reply: string) => void = () => undefined;
  const heard = withDeadline(new Promise<string>((resolve) => (answer = resolve)), 20_000);
  vi.setSystemTime(Date.now() + 60_000);
  await vi.advanceTimersByTimeAsync(20_000);
  answer("saved");
  await expect(heard).resolves.toBe("saved");

  const lost = withDeadline(new Promise(() => undefined), 20_000);
  const failure = expect(lost).rejects.toThrow(NoAnswerError);
  await vi.advanceTimersByTimeAsync(20_000);
  await failure;
});
