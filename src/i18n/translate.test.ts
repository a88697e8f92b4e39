/*
 * Tests how the starting language is chosen, how messages are filled and counted, and what happens
 * when text modules fail to load. The static imports serve as the reference copy, while the last
 * two tests import a fresh copy of translate with some modules mocked and compare the two.
 */
import "./loadAllMessages";
import { afterEach, expect, test, vi } from "vitest";
import { detectLocale, setCurrentLocale } from "./locale";
import { interpolateMessage, translate, translateCount } from "./translate";

// The current locale outlives a single test, so it is put back each time.
afterEach(() => setCurrentLocale("zh-CN"));

// A stored choice counts only when spelled exactly: "zh-cn" is passed over and the browser's zh-TW
// decides. An English browser alone still starts in zh-CN.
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
  // The value for a itself looks like a placeholder, which shows that inserted text isn't scanned
  // again. Zero must print, and toString, being inherited, must not be filled.
  const text = "{{a}} {{ b }} {{c}} {{a-b}} {{toString}}";
  expect(interpolateMessage(text, { a: "{{b}}", b: 0 })).toBe("{{b}} 0 {{c}} {{a-b}} {{toString}}");
  expect(interpolateMessage(text)).toBe(text);
});

test("unknown keys show themselves and counts choose their form by the true count", () => {
  expect(translate("zh-TW", "no.such.key", { a: 1 })).toBe("no.such.key");
  expect(translateCount("en", "no.such", 1)).toBe("no.such.one");
  // The real count 0 picks the form, even though the values claim a count of 1.
  expect(translateCount("en", "no.such", 0, { count: 1 })).toBe("no.such.other");
});

test("another language stands in for first texts that got lost, also when an area's texts came", async () => {
  vi.resetModules();
  // doMock isn't hoisted, so it affects only imports made after it, such as the dynamic one below.
  vi.doMock("./messages/zh-CN", () => {
    throw new Error("lost");
  });
  // Rejecting with the same error keeps a lost module visible to the test instead of reloading a
  // page.
  vi.doMock("@/platform/loadPageAnew", () => ({
    loadPageAnew: (error: unknown) => Promise.reject(error),
    loadNextPageAnew: () => undefined,
  }));
  const texts = await import("./translate");
  // Area texts are loaded before the first texts, so the fallback is tested with a table already
  // partly filled.
  await texts.withTexts("site", Promise.resolve());
  await texts.loadFirstMessages("zh-CN");
  expect(texts.translate("zh-CN", "auth.login.title")).toBe(translate("zh-TW", "auth.login.title"));
  // Only the lost first texts are replaced; the site texts that did arrive stay in zh-CN.
  expect(texts.translate("zh-CN", "upgrade.checkoutCancelled")).toBe(
    translate("zh-CN", "upgrade.checkoutCancelled"),
  );
});

test("first texts that came are used, also when an area's texts got lost in every language", async () => {
  vi.resetModules();
  // Failing in all three languages leaves no other language to stand in for the site texts.
  for (const file of ["en.site", "zh-CN.site", "zh-TW.site"]) {
    vi.doMock(`./messages/${file}`, () => {
      throw new Error("lost");
    });
  }
  const texts = await import("./translate");
  // The loss may reject here; swallowing it lets the test go on to the first texts.
  await texts.withTexts("site", Promise.resolve()).catch(() => undefined);
  await texts.loadFirstMessages("en");
  expect(texts.translate("en", "auth.login.title")).toBe(translate("en", "auth.login.title"));
});
