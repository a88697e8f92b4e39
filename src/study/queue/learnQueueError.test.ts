import { expect, test } from "vitest";
import { classifyLearnQueueError, getLearnQueueReplyError } from "./learnQueueError";

const t = (key: string) => key;

test.each([
  [{ error: "index_missing" }, "index_missing"],
  [new Error("vocabulary_not_found, or INDEX_MISSING"), "index_missing"],
  [{ ok: false, data: { error: "Vocabulary_Not_Found" } }, "vocabulary_not_found"],
  [new Error('Relation "queue" DOES NOT EXIST'), "migration_missing"],
  [new Error("relation is locked"), "service_error"],
  [new Error("the queue requires local table x"), "migration_missing"],
  [new Error("Unknown learnQueueService action: peek"), "unsupported_action"],
  [{ error: "", message: "unsupported_action" }, "unsupported_action"],
])("%o is %s", (failure, code) => {
  expect(classifyLearnQueueError(failure, t).code).toBe(code);
});

test("an unknown failure says what is known of it", () => {
  expect(classifyLearnQueueError(new Error("Busy"), t).detail).toBe("Busy");
  expect(classifyLearnQueueError(undefined, t).detail).toBe("learnQueueService failed");
  expect(classifyLearnQueueError(new TypeError("Failed to fetch"), t)).toMatchObject({
    detail: "challengeResult.loadFailed",
    rawMessage: "Failed to fetch",
  });
  const refusal = Object.assign(new Error("authentication_required"), { status: 401 });
  expect(classifyLearnQueueError(refusal, t).detail).toBe("challengeResult.loadFailed");
});

test("a reply is a failure only when it says so", () => {
  expect(getLearnQueueReplyError({ ok: true, cards: [] }, t)).toBeNull();
  expect(getLearnQueueReplyError({ cards: [], error: "" }, t)).toBeNull();
  expect(getLearnQueueReplyError({ data: { error: "x" } }, t)).toMatchObject({ detail: "x" });
  expect(getLearnQueueReplyError({ ok: false }, t)).toMatchObject({ code: "service_error" });
});
