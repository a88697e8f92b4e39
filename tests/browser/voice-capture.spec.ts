/*
 * Checks when the practice page holds the microphone, by wrapping getUserMedia before the page
 * loads. The wrapper keeps every track it hands out and waits for a promise that stands for the
 * browser's question, so that a test can let go of the button or leave the page before the answer.
 * Counts of tracks handed out and tracks still live then show whether a take was closed.
 */
import type { Page } from "@playwright/test";
import { expect, test } from "./support";

interface Microphone {
  tracks: MediaStreamTrack[];
  /** The browser's question for permission waits for this. */
  answer: Promise<void>;
  /**
   * Resolves the current answer. Until askAnew has run there is nothing to resolve, as the first
   * answer is already given.
   */
  allow: () => void;
}

/**
 * A handle points to the live object in the page; a copy sent to the test would lose its tracks
 * and functions.
 */
const microphone = (page: Page) =>
  page.evaluateHandle(() => (window as unknown as { microphone: Microphone }).microphone);

/** How many takes have had the microphone, and how many have it now. */
const takes = async (page: Page) =>
  (await microphone(page)).evaluate(({ tracks }) => ({
    so_far: tracks.length,
    on: tracks.filter(({ readyState }) => readyState === "live").length,
  }));

const askAnew = async (page: Page) =>
  (await microphone(page)).evaluate((device) => {
    // The wrapper reads the answer when it is called, so this must run before the button is
    // pressed.
    device.answer = new Promise((resolve) => {
      device.allow = resolve;
    });
  });

const allow = async (page: Page) => (await microphone(page)).evaluate((device) => device.allow());

test.beforeEach(async ({ page, backend }) => {
  await page.addInitScript(() => {
    const device: Microphone = { tracks: [], answer: Promise.resolve(), allow: () => undefined };
    const { mediaDevices } = navigator;
    // Unbound, getUserMedia would throw for want of its object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      await device.answer;
      const stream = await open(wanted);
      // Ended tracks stay in the list, so its length counts the takes so far.
      device.tracks.push(...stream.getTracks());
      return stream;
    };
    Object.assign(window, { microphone: device });
  });
  await backend.signIn("paid");
  await page.goto("/voice/practice");
  await page.getByRole("button", { name: "Recent sentences" }).click();
  await expect(page.getByRole("button", { name: "Hold to speak" })).toBeVisible();
});

/** Puts the mouse on the button, which may have moved. */
async function aim(page: Page) {
  const { x, y, width } = (await page
    .getByRole("button", { name: "Hold to speak" })
    .boundingBox())!;
  // Aims 40 pixels below the top edge, so the button has to be taller than that.
  await page.mouse.move(x + width / 2, y + 40);
}

test("the microphone is on while the button is held, and at no other time", async ({
  page,
  backend,
}) => {
  const tooShort = page.getByText("That was too short.").last();
  // On a small phone, too, one has to see why there is no score.
  await page.setViewportSize({ width: 375, height: 667 });

  await askAnew(page);
  await aim(page);
  await page.mouse.down();
  // To answer the browser one has to let go.
  await page.mouse.up();
  await allow(page);
  await expect(tooShort).toBeInViewport({ ratio: 1 });
  // Permission came after the button was let go: the device was opened once and has to be closed
  // again.
  expect(await takes(page)).toEqual({ so_far: 1, on: 0 });

  await page.getByRole("button", { name: "Hold to speak" }).focus();
  await page.keyboard.down("Space");
  await expect.poll(() => takes(page)).toEqual({ so_far: 2, on: 1 });
  // Focus leaves the button while Space is still down, so the take has to end without the key
  // being released there.
  await page.keyboard.press("Tab");
  await expect.poll(() => takes(page)).toEqual({ so_far: 2, on: 0 });
  await page.keyboard.up("Space");

  await aim(page);
  await page.mouse.down();
  await expect.poll(() => takes(page)).toEqual({ so_far: 3, on: 1 });
  // Stands for a microphone that is lost. The event alone leaves the track live, so the 0 below
  // shows that the page has stopped it.
  await (
    await microphone(page)
  ).evaluate(({ tracks }) => tracks.at(-1)?.dispatchEvent(new Event("ended")));
  await expect(page.getByText("QuillMere cannot use your microphone.").last()).toBeVisible();
  await page.mouse.up();
  expect(await takes(page)).toEqual({ so_far: 3, on: 0 });
  // None of the three broken takes may be sent for a score.
  expect(await backend.calls("local/voice/practice/assess")).toEqual([]);

  await page.getByRole("button", { name: "Listen", exact: true }).click();
  await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();

  await aim(page);
  await page.mouse.down();
  await expect.poll(() => takes(page)).toEqual({ so_far: 4, on: 1 });
  // Starting a take stops the playback.
  await expect(page.getByRole("button", { name: "Pause" })).toHaveCount(0);
  await page.waitForTimeout(1300);
  await page.mouse.up();
  await expect(page.getByRole("button", { name: /show its sounds/ }).first()).toBeVisible();
  expect(await takes(page)).toEqual({ so_far: 4, on: 0 });
  expect(await backend.calls("local/voice/practice/assess")).toHaveLength(1);
});

test("a page that is left before the answer opens no microphone", async ({ page }) => {
  await askAnew(page);
  await aim(page);
  await page.mouse.down();
  // Such as by a gesture; the mouse is busy.
  await page.getByRole("link", { name: "Dictionary" }).first().dispatchEvent("click");
  // The practice page must be gone before the answer is given, or this would test a page still in
  // place.
  await expect(page.getByRole("button", { name: "Hold to speak" })).toHaveCount(0);
  await allow(page);
  // The wrapper still opens the device after the answer. Waiting for a count of 1 keeps the check
  // from passing before that, and the 0 shows that the page has closed it.
  await expect.poll(() => takes(page)).toEqual({ so_far: 1, on: 0 });
});
