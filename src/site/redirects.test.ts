// @vitest-environment jsdom
import { expect, test } from "vitest";
import { sanitizeLoginRedirect, sanitizeRegisterRedirect } from "./redirects";

test.each([
  ["/words?q=a%20b#top", "/words?q=a%20b#top"],
  ["/loginless", "/"],
  ["/login?redirect=%2Fwords", "/"],
  [null, "/"],
  ["", "/"],
  ["words", "/"],
  ["https://evil.example/", "/"],
  ["//evil.example", "/"],
  ["/\\evil.example", "/"],
  ["/\t/evil.example", "/"],
  ["/\n\\evil.example", "/"],
])("%j leads to %j", (target, expected) => {
  expect(sanitizeLoginRedirect(target)).toBe(expected);
  expect(sanitizeRegisterRedirect(target)).toBe(expected);
});

test("only the registration page refuses to lead back to itself", () => {
  expect(sanitizeLoginRedirect("/register?ref=a")).toBe("/register?ref=a");
  expect(sanitizeRegisterRedirect("/register?ref=a")).toBe("/");
});
