import { expect, test } from "vitest";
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
  await attempt({ status: 500 });
  await attempt({ status: 401 });
  await attempt({ status: 409 });
  await attempt();
  await attempt();
  const [lost, ...later] = sent;
  expect(later.slice(0, 3)).toEqual([lost, lost, lost]);
  expect(new Set(sent).size).toBe(3);
});
