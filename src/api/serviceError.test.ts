import { expect, test } from "vitest";
import { RequestError } from "./request";
import { isWithheld } from "./serviceError";

test.each([
  [404, true],
  [403, true],
  [401, false],
  [429, false],
  [502, false],
])("after a reply with %i, a record counts as missing: %s", (status, isMissing) => {
  expect(isWithheld(new RequestError("failed", status, null))).toBe(isMissing);
});
