import { expect, test } from "vitest";
import { isAffordable, pointsText } from "./points";

test.each([
  ["exactly enough", "1000", 1000, true],
  ["one too few beyond 2^53", "9007199254740993", "9007199254740992", false],
  ["decimal text of a whole number", "20.00", "20", true],
  ["nothing to pay", "0", undefined, true],
  ["no such points", "1", undefined, false],
  ["a price that is no whole number", "12.5", "1000", false],
  ["a balance that is no whole number", "10", "n/a", false],
])("%s", (_case, amount, available, expected) => {
  const price = { id: "price", point_type_code: "study", amount };
  const balances = [{ point_type_code: "event", type_name: "", available: "5000" }];
  if (available !== undefined) {
    balances.push({ point_type_code: "study", type_name: "", available: String(available) });
  }
  expect(isAffordable(price, balances)).toBe(expected);
});

test("what cannot be read as points is shown as it came", () => {
  expect(["1234567", "12.5", "1e+21", null].map(pointsText)).toEqual([
    "1,234,567",
    "12.5",
    "1e+21",
    "—",
  ]);
});
