import { expect, test } from "vitest";
import { RequestError } from "@/api/request";
import { toServiceError } from "@/api/serviceError";
import { readableMessage } from "./readableMessage";

const reply = (body: object | null, text = "Local API POST /x failed with HTTP 500") =>
  new RequestError(text, 500, body);

test.each([
  ["a written text", reply({ error: "locked", message: "已锁定" }), "已锁定"],
  ["a text in place of a code", reply({ error: "Not now" }, "Not now"), "Not now"],
  ["only a code", reply({ error: "word_not_found" }, "word_not_found"), ""],
  ["no JSON", new Error("Local API POST /x returned text/html instead of JSON: <html>"), ""],
  ["an ended session", reply({ error: "Authentication required" }), ""],
  ["a status alone", new RequestError("Billing request failed with 502", 502, {}), ""],
  ["no network", toServiceError(new TypeError("Failed to fetch"), "failed"), ""],
  ["no words at all", toServiceError({ data: {} }, "startChallengeAttempt failed"), ""],
  ["an own check", new Error("缺少单词文本，无法收录。"), "缺少单词文本，无法收录。"],
])("people read of a failure with %s", (_case, error, text) => {
  expect(readableMessage(error, "")).toBe(text);
});
