// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { createAttemptKeys } from "./attemptKey";

test("a purchase keeps its key until it is settled, and shares it with no other", () => {
  const keys = createAttemptKeys("web_");
  const first = keys.keyFor("card:1");
  expect(first).toMatch(/^web_.{36}$/);
  expect(keys.keyFor("card:1")).toBe(first);
  expect(keys.keyFor("card:2")).not.toBe(first);
  keys.settle("card:1");
  expect(keys.keyFor("card:1")).not.toBe(first);
});

test("only the backend's own answer ends an attempt", async () => {
  const keys = createAttemptKeys("web_");
  const sent: string[] = [];
  const attempt = (outcome?: object) =>
    keys
      .attempt("card:1", (key) => {
        sent.push(key);
        return outcome ? Promise.reject(outcome) : Promise.resolve();
      })
      .catch(() => undefined);

  await attempt(new TypeError("Failed to fetch"));
  // Said by a server in front of the backend, which has waited for it in vain.
  await attempt({ status: 524 });
  await attempt({ status: 401 });
  await attempt({ status: 409 });
  await attempt();
  await attempt();
  const [lost, ...later] = sent;
  expect(later.slice(0, 3)).toEqual([lost, lost, lost]);
  expect(new Set(sent).size).toBe(3);
});

test("what was lost hours ago is not tried again by the same choice", () => {
  vi.useFakeTimers({ now: 0 });
  const load = () => createAttemptKeys("web_", { isKept: true });
  const keys = load();
  const lost = keys.keyFor("shop:100");
  vi.setSystemTime(9 * 60_000);
  keys.keyFor("shop:200");
  expect(load().keyFor("shop:100")).toBe(lost);
  vi.setSystemTime(3 * 60 * 60_000);
  expect(keys.keyFor("shop:100")).not.toBe(lost);
  vi.useRealTimers();
});
