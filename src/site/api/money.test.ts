import { expect, test } from "vitest";
import { formatCents, parseDollarsToCents } from "./money";

test.each([
  [1234, "usd", "US$12.34"],
  [0, "CNY", "¥0.00"],
  [1234, "points", "12.34 POINTS"],
  [null, "usd", "-"],
  [1234, "", "-"],
])("%s cents in %j read %s", (cents, currency, expected) => {
  expect(formatCents(cents, currency)).toBe(expected);
});

test.each([
  [" 12.34 ", 1234],
  ["1.005", 101],
  ["１２．５", 1250],
  ["0", 0],
  ["", null],
  ["-1", null],
  ["12,5", null],
])("%j typed as dollars is %s cents", (typed, expected) => {
  expect(parseDollarsToCents(typed)).toBe(expected);
});
