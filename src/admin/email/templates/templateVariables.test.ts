import { expect, test } from "vitest";
import {
  buildSampleTemplateVariables,
  isNumericVariable,
  parseTemplateVariableSpecs,
  parseTemplateVariablesText,
  sampleTemplateVariableValue,
  templateVariablesToText,
  withTestVariable,
} from "./templateVariables";

test.each([
  ["", []],
  ["verifyUrl,, expiryHours\n code ", ["verifyUrl", "expiryHours", "code"]],
  ["42", ["42"]],
  [
    '[" a ", {"name":"b","required":true}, {"x":1}, 7]',
    ["a", { name: "b", key: "b", required: true }],
  ],
  ['{"code":true}', { code: true }],
])("the declaration %j", (text, declared) => {
  expect(parseTemplateVariablesText(text)).toEqual(declared);
});

test("declared variables survive the way into the form and back", () => {
  for (const stored of [["a", "b"], [{ key: "a", required: true }], { a: { required: true } }]) {
    expect(parseTemplateVariablesText(templateVariablesToText(stored))).toEqual(stored);
  }
  expect(parseTemplateVariableSpecs('{"a":true,"b":{"required":true},"c":{}}')).toEqual([
    { key: "a", required: true },
    { key: "b", required: true },
    { key: "c", required: false },
  ]);
});

test("samples follow a variable's name", () => {
  const samples = {
    order_email: "learner@example.com",
    expiry_date: "2026-08-24",
    reset_url: "https://example.com/verify",
    retry_count: 24,
    discount_code: "DEMO-CODE-123",
    nickname: "示例nickname",
  };
  for (const [name, value] of Object.entries(samples)) {
    expect(sampleTemplateVariableValue(name)).toBe(value);
  }
  expect(JSON.parse(buildSampleTemplateVariables("code, user_name"))).toMatchObject({
    user_name: "示例用户",
    code: "DEMO-CODE-123",
  });
  expect(["expiryHours", "DAYS", "day2"].every(isNumericVariable)).toBe(true);
  expect(["account_name", "birthday_text", "discountCode"].some(isNumericVariable)).toBe(false);
});

test("typing a variable keeps the others, and replaces what is no object", () => {
  const typed = (text: string, value: string) =>
    JSON.parse(withTestVariable(text, "expiryHours", value));
  expect(typed('{"a":1}', "12")).toEqual({ a: 1, expiryHours: 12 });
  expect(typed("{", "")).toEqual({ expiryHours: "" });
});
