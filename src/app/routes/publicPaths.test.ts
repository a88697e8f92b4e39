import { expect, test } from "vitest";
import { isShortCodePath, parseShortCodePath } from "@/study/api/shortCode";
import { isPublicPath } from "./publicPaths";

test.each([
  ["/", true],
  ["/Login", false],
  ["/claim-gift", false],
  ["/c/token", true],
  ["/C/token/PLAY//", true],
  ["/c/token/result", false],
  ["/c/", false],
  ["/sABCDEFGH", true],
  ["/s0123456z/", true],
  ["/sabcdefgi", false],
  ["/settings", false],
])("%s is public: %s", (path, expected) => {
  expect(isPublicPath(path, isShortCodePath)).toBe(expected);
});

test("a share code is read in lower case", () => {
  expect(parseShortCodePath("SABCDEFGH/")).toBe("abcdefgh");
  expect(parseShortCodePath("library")).toBeNull();
});
