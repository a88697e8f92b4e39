// @vitest-environment jsdom
import { expect, test } from "vitest";
import { NoAnswerError } from "@/api/deadline";
import { RequestError } from "@/api/request";
import { errorFirst, unlessUnanswered } from "./errorText";

const NO_REPLY = "没有收到服务器的回复，请检查网络连接。";

test.each([
  ["Chrome", new TypeError("Failed to fetch"), NO_REPLY],
  ["Firefox", new TypeError("NetworkError when attempting to fetch resource."), NO_REPLY],
  ["Safari", new TypeError("Load failed"), NO_REPLY],
  ["a connection that breaks off in a reply", new TypeError("network error"), NO_REPLY],
  ["nobody waits any longer", new NoAnswerError(), NO_REPLY],
  [
    "the backend's words",
    new RequestError("Network policy is missing", 400, {}),
    "Network policy is missing",
  ],
  ["an ended session", new RequestError("Authentication required", 401, null), "保存失败"],
  ["a client's stopgap", new Error("adminEmailService failed"), "保存失败"],
])("a failure reads like something for people: %s", (_case, error, text) => {
  expect(errorFirst("保存失败")(error)).toBe(text);
});

test("what must not be booked twice may have been done where no word has come back", () => {
  const word = unlessUnanswered(errorFirst("操作失败"));
  const gateway = new RequestError("The API returned text/html", 504, {});
  for (const lost of [new TypeError("Failed to fetch"), gateway]) {
    expect(word(lost)).not.toBe(errorFirst("操作失败")(lost));
  }
  expect(word(new RequestError("", 500, { error: "余额不足" }))).toBe("余额不足");
  expect(word(new RequestError("Refused", 400, {}))).toBe("Refused");
  expect(word(new Error("请选择题型"))).toBe("请选择题型");
});
