/*
 * Drives live voice calls and live interpreting in a real page, and checks what the user sees,
 * what the simulated backend was asked and which media devices stay on. Before each test the
 * page's getUserMedia is wrapped so that the tracks it hands out are collected, and a paid account
 * is signed in. The helper devices() reads that collection later to tell whether a call has let go
 * of microphone and camera. Failures and delays are registered on the backend before the click
 * that is to meet them, so the order of those lines is part of each scenario.
 */
import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";
import { setHidden } from "./voiceDevices";

/**
 * The whole name must match, so "Call" does not find a longer label that contains it. Playwright
 * refuses to click when several elements match, hence first().
 */
const button = (page: Page, name: string) =>
  page.getByRole("button", { name, exact: true }).first();

/** The kinds of devices that are on. */
const devices = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { tracks: MediaStreamTrack[] }).tracks
      .filter(({ readyState }) => readyState === "live")
      .map(({ kind }) => kind),
  );

test.beforeEach(async ({ page, backend }) => {
  // An init script runs before the page's own scripts on each full load, so the wrapper is in
  // place before a device can be asked for, and the list starts empty again after page.goto.
  await page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = [];
    const { mediaDevices } = navigator;
    // Without bind the browser's method would lose its object and throw when called through the
    // variable.
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      // These are the very track objects that the page uses, so a later stop() shows here as a
      // readyState that is no longer "live".
      tracks.push(...stream.getTracks());
      return stream;
    };
    Object.assign(window, { tracks });
  });
  await backend.signIn("paid");
});

test(
  "a call with words and pictures, its report, and the next call at once",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    test.slow();
    await page.goto("/voice");
    await page.getByRole("button", { name: /Mia/ }).click();
    await page.getByRole("button", { name: /自由对话/ }).click();
    await button(page, "Search the web").click();
    // The second click of the pair must neither open another call nor end this one. The count of
    // runs at the end of the test depends on it.
    await button(page, "Call").dblclick();
    await expect(page.getByText("Connected")).toBeVisible();
    await expect(page.getByText("Speaking", { exact: true })).toBeVisible();
    await expect(page.getByRole("log")).toContainText("That sounds like a good day! What did");

    await button(page, "Start camera").click();
    // A busy browser takes its time to pack a picture.
    const pictures = () => backend.calls("relay/picture");
    await expect.poll(pictures, { timeout: 20_000 }).not.toHaveLength(0);
    // The order counts: the microphone came with the call, the camera was added to it afterwards.
    expect(await devices(page)).toEqual(["audio", "video"]);
    await button(page, "Hang up").dblclick();
    // Read once, without polling, so the tracks have to be stopped by the time the hang-up clicks
    // are done.
    expect(await devices(page)).toEqual([]);

    await expect(page.getByText("Preparing your report…")).toBeVisible();
    await expect(page.getByText("Your talk in numbers")).toBeVisible();
    await expect(page.getByRole("log")).toContainText("That sounds like a good day!");
    expect(await backend.calls("local/voice/practice/realtime/session-report")).toHaveLength(3);

    await button(page, "Talk again").click();
    await button(page, "Call").click();
    await expect(page.getByText("Connected")).toBeVisible();
    // The ended tracks of the first call are still in the list, but the filter drops them. The
    // camera does not come back by itself.
    expect(await devices(page)).toEqual(["audio"]);
    const runs = await backend.calls("local/voice/practice/realtime/run");
    // Two entries stand for two calls, in spite of the double click. Web search was switched on
    // only before the first, so the second true shows that the choice is kept.
    expect(runs.map(({ payload }) => payload.web_search)).toEqual([true, true]);

    await button(page, "Leave").click();
    await expect(button(page, "Hang up")).toHaveCount(0);
    expect(await devices(page)).toEqual([]);
  },
);

test("an interpreter turns round in the middle of the talk, or stays as he is", async ({
  page,
  backend,
}) => {
  await page.goto("/realtime-translation");
  await expect(page.getByLabel("You speak")).toHaveValue("zh-Hans");
  await page.getByLabel("They hear").selectOption("Japanese");
  await button(page, "Start interpreting").click();
  await expect(page.getByText("Chinese (Simplified) → Japanese")).toBeVisible();

  // With a delay and no status the call still succeeds, only later, which leaves time to see the
  // notice of the change.
  await backend.fail({ name: "relay/direction", delayMs: 1500 });
  await button(page, "Swap").click();
  await expect(page.getByText("Changing direction…")).toBeVisible();
  await expect(button(page, "Swap")).toBeEnabled();
  await expect(page.getByText("Japanese → Chinese (Simplified)")).toBeVisible();
  await expect(page.getByRole("log")).toContainText("请问");

  // Without a delay the same call is refused, and the direction shown must remain the last one
  // that was confirmed.
  await backend.fail({ name: "relay/direction" });
  await button(page, "Swap").click();
  await expect(page.getByText("The direction could not be changed.")).toBeVisible();
  await expect(page.getByText("Japanese → Chinese (Simplified)")).toBeVisible();
});

test("a call that fails leaves no device on, and a way to the next one", async ({
  page,
  backend,
}) => {
  await page.goto("/free-conversation");
  const VOICE = "local/voice";
  const points = { ok: false, code: "INSUFFICIENT_VOICE_POINTS" };
  // Each failure hits a later step of starting a call and is used up by one attempt: the first
  // stops at the run, the second gets as far as the ticket, the third as far as the relay. The
  // reasons below stand in that order.
  await backend.fail({ name: `${VOICE}/practice/realtime/run`, status: 402, body: points });
  await backend.fail({ name: `${VOICE}/realtime-ticket`, status: 502, body: {} });
  await backend.fail({ name: "relay/connect" });
  for (const reason of [
    "Not enough voice points to start a conversation.",
    "Something went wrong. Please try again.",
    "The connection dropped. Please try again.",
  ]) {
    await button(page, "Call").click();
    await expect(page.getByText(reason)).toBeVisible();
    expect(await devices(page)).toEqual([]);
    // Retry only leads back to the Call button, which the next round clicks. A second click must
    // not disturb that.
    await button(page, "Retry").dblclick();
  }
  const entitlement = { ok: false, code: "REALTIME_NOT_ENTITLED" };
  await backend.fail({ name: `${VOICE}/practice/realtime/run`, status: 403, body: entitlement });
  await button(page, "Call").click();
  await expect(page.getByRole("link", { name: "Upgrade" })).toHaveAttribute("href", "/upgrade");
  await button(page, "Retry").click();
  await button(page, "Call").click();
  await expect(page.getByText("Connected")).toBeVisible();
  // Nobody is listened to behind his back.
  await page.evaluate(() => window.dispatchEvent(new Event("pagehide")));
  await expect(page.getByText("Conversation ended")).toBeVisible();
  expect(await devices(page)).toEqual([]);

  await button(page, "Talk again").click();
  await button(page, "Call").click();
  // The page is hidden without waiting for "Connected", so a call that is still being set up has
  // to end as well.
  await setHidden(page, true);
  await expect(page.getByText("Conversation ended")).toBeVisible();
  expect(await devices(page)).toEqual([]);
});
