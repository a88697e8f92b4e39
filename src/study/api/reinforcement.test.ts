import { QueryClient } from "@tanstack/react-query";
import { expect, test, vi } from "vitest";
import { isQuestionLimitError, quizStartWrite } from "./reinforcement";

function startWith(result: object) {
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, result }));
  const client = new QueryClient();
  const start = quizStartWrite("run", "ann@example.com");
  return client.getMutationCache().build(client, start).execute();
}

test("a quiz that is refused for the day's limit is not one without questions", async () => {
  const data = { ok: false, reason: "daily_reinforcement_limit_reached" };
  for (const refusal of [data, { data }, { ok: false, data }]) {
    await expect(startWith(refusal)).rejects.toSatisfy(isQuestionLimitError);
  }
  expect(await startWith({ ok: false, error: "no_questions_available" })).toBeNull();
});
