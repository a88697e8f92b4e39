import "@/i18n/loadAllMessages";
import { expect, test } from "vitest";
import { RequestError } from "@/api/request";
import { setCurrentLocale } from "@/i18n/locale";
import { DiscussionError } from "./discussions";

test.each([
  [{ error: "topic_deleted", message: "请先恢复所属主题。" }, "请先恢复所属主题。"],
  [
    { error: "refused", reason: "quota_exhausted", message: "quota_exhausted" },
    "今天的 AI 回复次数（含结转次数）已用完。",
  ],
  [{ error: "Internal Server Error" }, ""],
  [null, ""],
])("a failure with %j says %j", (body, message) => {
  setCurrentLocale("zh-CN");
  const failure = new RequestError("Local API POST /x failed with HTTP 500", 500, body);
  expect(new DiscussionError(failure).message).toBe(message);
});
