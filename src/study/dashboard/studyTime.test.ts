import "@/i18n/loadAllMessages";
import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import { formatStudyTime } from "./studyTime";

test.each([
  [undefined, "0m"],
  [-5, "0m"],
  [0.4, "0m"],
  [59.4, "Less than 1 minute"],
  [59.5, "1m"],
  [7199, "119m"],
])("%s seconds of study read %s", (seconds, text) => {
  expect(formatStudyTime(seconds, (key, params) => translate("en", key, params))).toBe(text);
});
