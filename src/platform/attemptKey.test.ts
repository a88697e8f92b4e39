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
