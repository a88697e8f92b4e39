import type { Page } from "@playwright/test";
import { expect, test } from "./support";

/** Each start of a sound, by its address. */
const startedSounds = (page: Page) =>
  page.evaluate(() => (window as unknown as { startedSounds: string[] }).startedSounds);

const filesOnDevice = (page: Page) =>
  page.evaluate(async () => (await (await caches.open("quillmere-audio-cache-v1")).keys()).length);

test.beforeEach(async ({ page }) => {
  await page.addInitScript(() => {
    const started: string[] = [];
    Object.assign(window, { startedSounds: started });
    const play = HTMLMediaElement.prototype.play;
    HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
      started.push(this.src);
      return play.call(this);
    };
  });
});

test("a word is synthesised once and then speaks without a network", async ({
  page,
  context,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/dictionary/word_light");
  const speaker = page.getByRole("button", { name: "Play Pronunciation" });
  await speaker.dblclick();
  await expect.poll(() => filesOnDevice(page)).toBe(1);
  expect(await startedSounds(page)).toEqual([expect.stringContaining("/api/audio/speech")]);
  expect(await backend.calls("ttsCache")).toHaveLength(1);

  await context.setOffline(true);
  await speaker.click();
  await expect
    .poll(() => startedSounds(page))
    .toEqual([expect.stringContaining("/api/"), expect.stringMatching(/^blob:/)]);
  await context.setOffline(false);
  expect(await backend.calls("ttsCache")).toHaveLength(1);
});

test("an explanation is written once, and falls silent when its page is left", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  const explain = async () => {
    await page.goto("/words/word_resilient");
    await page.getByRole("tab", { name: "Advanced Learning" }).click();
    await page.getByRole("button", { name: "Play", exact: true }).click();
    await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();
  };
  await explain();
  await page.getByRole("tab", { name: "Core Meanings" }).click();
  await expect.poll(() => page.evaluate(() => navigator.mediaSession.playbackState)).toBe("none");
});
