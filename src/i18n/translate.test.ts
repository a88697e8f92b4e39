import { afterEach, expect, test } from "vitest";
import { detectLocale, setCurrentLocale } from "./locale";
import { interpolateMessage, translate, translateCount } from "./translate";

afterEach(() => setCurrentLocale("zh-CN"));

test.each([
  [null, "en-US", "zh-CN"],
  [null, "", "zh-CN"],
  [null, "zh-Hant-HK", "zh-TW"],
  [null, "zh-TW", "zh-TW"],
  [null, "zh-HK", "zh-CN"],
  ["en", "zh-CN", "en"],
  ["zh-cn", "zh-TW", "zh-TW"],
  ["fr", "de", "zh-CN"],
])("stored %s and browser %s start in %s", (stored, browser, locale) => {
  expect(detectLocale(stored, browser)).toBe(locale);
});

test("placeholders are filled once, from own members only", () => {
  const text = "{{a}} {{ b }} {{c}} {{a-b}} {{toString}}";
  expect(interpolateMessage(text, { a: "{{b}}", b: 0 })).toBe("{{b}} 0 {{c}} {{a-b}} {{toString}}");
  expect(interpolateMessage(text)).toBe(text);
});

test("unknown keys show themselves and counts choose their form by the true count", () => {
  expect(translate("zh-TW", "no.such.key", { a: 1 })).toBe("no.such.key");
  expect(translateCount("en", "no.such", 1)).toBe("no.such.one");
  expect(translateCount("en", "no.such", 0, { count: 1 })).toBe("no.such.other");
});
