import type { Page } from "@playwright/test";
import { expect, test } from "./support";

interface Listener {
  /** The addresses of the sounds that were started. */
  started: string[];
  sounding: () => number;
}

const listener = <T>(page: Page, read: (listener: Listener) => T) =>
  page.evaluate(`(${read.toString()})(window.listener)`) as Promise<T>;

test.beforeEach(async ({ page }) => {
  await page.addInitScript(() => {
    const elements = new Set<HTMLMediaElement>();
    const started: string[] = [];
    const sounding = () => [...elements].filter((element) => !element.paused).length;
    Object.assign(window, { listener: { started, sounding } });
    const play = HTMLMediaElement.prototype.play;
    HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
      elements.add(this);
      started.push(this.src.replace(window.location.origin, ""));
      return play.call(this);
    };
  });
});

const filesOnDevice = (page: Page) =>
  page.evaluate(async () => (await (await caches.open("quillmere-audio-cache-v1")).keys()).length);

test("a word is synthesised once, and then speaks without a network", async ({
  page,
  context,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/words/word_light");
  const speaker = page.getByRole("button", { name: "Play Pronunciation" });
  await speaker.dblclick();
  await expect.poll(() => filesOnDevice(page)).toBe(1);
  expect(await listener(page, ({ started }) => started)).toEqual([
    expect.stringMatching(/^\/api\/audio\//),
  ]);

  await context.setOffline(true);
  await speaker.click();
  await expect
    .poll(() => listener(page, ({ started }) => started[1]))
    .toMatch(/^blob:/);
  await expect.poll(() => listener(page, ({ sounding }) => sounding())).toBe(0);
  expect(await listener(page, ({ started }) => started.length)).toBe(2);
  expect(await backend.calls("ttsCache")).toHaveLength(1);
});

test("an explanation is written once, and falls silent with its player", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/words/word_resilient");
  for (const _visit of [1, 2]) {
    await page.getByRole("tab", { name: "Advanced Learning" }).click();
    await page.getByRole("button", { name: "Play", exact: true }).click();
    await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();
    await page.getByRole("tab", { name: "Core Meanings" }).click();
    await expect.poll(() => listener(page, ({ sounding }) => sounding())).toBe(0);
  }
  const [word] = await backend.records<{ audio_script: string }>("WordV2", { word: "resilient" });
  const [spoken, ...others] = await backend.calls("ttsCache");
  expect(spoken?.payload.text).toBe(word?.audio_script);
  expect(others).toEqual([]);
  expect(await backend.calls("generateText")).toHaveLength(1);
});
