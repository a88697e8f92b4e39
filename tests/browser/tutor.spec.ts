/*
 * Holds whole talks with the tutor, from the first greeting to the report and its rating, and
 * tries the ways into a talk without points. Voice devices are set up before the tutor's page is
 * opened, and wallets are changed directly in the backend. Hiding the page ends a talk, which the
 * tests of the report use to reach it quickly. What was really recorded is read from the sound in
 * the logged turns.
 */
import type { Page } from "@playwright/test";
import { type Backend, BOTH_MOODS, expect, test } from "./support";
import { setHidden, useVoiceDevices } from "./voiceDevices";

const TURN = "local/tutor/turn";

/** For how long a voice is heard in each of the takes that were sent. */
async function spokenMs(backend: Backend): Promise<number[]> {
  const turns = await backend.calls(TURN);
  return turns.map(({ payload }) => {
    const wav = Buffer.from(String(payload.audio_base64), "base64").subarray(44);
    // At 16 kHz, 160 samples of two bytes make a block of 10 ms. A shorter rest at the end is left
    // out.
    const blockBytes = 320;
    let blocks = 0;
    for (let start = 0; start + blockBytes <= wav.length; start += blockBytes) {
      let loudest = 0;
      for (let at = start; at < start + blockBytes; at += 2) {
        loudest = Math.max(loudest, Math.abs(wav.readInt16LE(at)));
      }
      // A block counts as voice when one of its samples goes beyond 600 in either direction;
      // quieter noise does not count. 135 such blocks give 1,350 ms.
      if (loudest > 600) blocks += 1;
    }
    return blocks * 10;
  });
}

test("a talk with the tutor, to its report", { tag: BOTH_MOODS }, async ({ page, backend }) => {
  test.setTimeout(60_000);
  const devices = await useVoiceDevices(page);
  await backend.signIn("paid");
  await page.goto("/voice");
  await page.goto("/tutor/role_mia_tutor");
  await page.getByRole("button", { name: "Start talking" }).click();

  const speaking = page.getByText("Speaking", { exact: true });
  const listening = page.getByText("Your turn", { exact: true });
  await expect(speaking).toBeVisible();
  await expect(listening).toBeVisible();
  await expect(page.getByText("Hello, I'm Mia. How was your day?")).toBeVisible();

  await devices.takeSound();
  await devices.speak(1500);
  await expect(page.getByText("I went to the market this morning.")).toBeVisible();
  await expect(speaking).toBeVisible();
  // Lets the tutor talk for a while, so that the next words cut into the answer.
  await page.waitForTimeout(700);
  await devices.speak(1500);
  await expect(page.getByText("I bought some peaches and a fish.")).toBeVisible();
  // This check passes as soon as the text is absent, so it has to come after the second transcript
  // is in sight.
  await expect(page.getByText("what did you pay for it?")).toHaveCount(0);
  const [, interruption] = await spokenMs(backend);
  // Of the 1,500 ms spoken into the tutor's answer, less than 150 ms may be lost at the start of
  // the take.
  expect(interruption).toBeGreaterThan(1350);

  await setHidden(page, true);
  await expect(page.getByText("Conversation ended")).toBeVisible();
  // Read once, without polling: the microphone has to be off by the time the end is announced.
  expect((await devices.open()).microphones).toBe(0);
  await setHidden(page, false);
  await page.getByRole("button", { name: "Continue talking" }).click();
  await expect(listening).toBeVisible();
  // Continuing takes up the same run; a second call here would mean that a new one was begun.
  expect(await backend.calls("local/tutor/run")).toHaveLength(1);

  await page.getByRole("button", { name: "End", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Your talk in numbers" })).toBeInViewport();
  // Audio contexts close asynchronously, so this has to be polled.
  await expect.poll(devices.open).toEqual({ microphones: 0, contexts: 0 });
  await page.getByRole("slider", { name: "Fun" }).press("ArrowRight");
  await page.getByPlaceholder("Anything else").fill(" Nice talk ");
  await page.getByRole("button", { name: "Send" }).click();
  await expect(page.getByText("Thank you!")).toBeVisible();
  const [feedback] = await backend.calls("local/tutor/session-feedback");
  // One press of the arrow gives a rating of 1, and the spaces around the comment are gone. Other
  // fields of the payload are not compared.
  expect(feedback?.payload).toMatchObject({ ratings: { fun: 1 }, comment: "Nice talk" });

  await page.goto("/voice/history");
  const newest = page.getByRole("main").getByRole("listitem").first();
  await expect(newest).toContainText("Mia");
  await expect(newest).toContainText("Rated");
  await page.getByRole("button", { name: "Older" }).click();
  // That one can go back to newer talks shows that the older page has really been opened.
  await expect(page.getByRole("button", { name: "Newer" })).toBeEnabled();
});

test("without points there is no talk, but a way to get some", async ({ page, backend }) => {
  await useVoiceDevices(page);
  await backend.records("VoiceWallet", { user_email: "free@example.com" }, { points: 0 });
  await backend.signIn("free");
  await page.goto("/tutor/role_oliver");
  await page.getByRole("button", { name: "Start talking" }).click();
  const offer = page.getByRole("dialog");
  await expect(offer).toContainText("Not enough voice points.");
  // The dialog has to be closed before Retry behind it can be clicked.
  await page.keyboard.press("Escape");
  await backend.records("VoiceWallet", { user_email: "free@example.com" }, { points: 50 });
  await page.getByRole("button", { name: "Retry" }).click();
  await page.getByRole("button", { name: "Start talking" }).click();
  await expect(page.getByText("Hi, I'm Oliver.")).toBeVisible();
});

test("a member without points is offered points, and not the membership that he has", async ({
  page,
  backend,
}) => {
  await useVoiceDevices(page);
  await backend.records("VoiceWallet", { user_email: "paid@example.com" }, { points: 0 });
  await backend.signIn("paid");
  await page.goto("/tutor/role_oliver");
  await page.getByRole("button", { name: "Start talking" }).click();
  await expect(page.getByRole("alert")).toContainText("Not enough voice points.");
  // A member gets the message in the page with a link, where the free account gets a dialog.
  await expect(page.getByRole("dialog")).toBeHidden();
  await page.getByRole("link", { name: "Get more points" }).click();
  await expect(page).toHaveURL("/upgrade");
});

/** One answer, and then the page is left for a moment: that ends the talk. */
async function talkAndLook(page: Page, backend: Backend, beforeEnd: () => Promise<unknown>) {
  const devices = await useVoiceDevices(page);
  await backend.signIn("paid");
  await page.goto("/tutor/role_oliver");
  await page.getByRole("button", { name: "Start talking" }).click();
  await expect(page.getByText("Your turn", { exact: true })).toBeVisible();
  await page.waitForTimeout(300);
  await devices.speak(1500);
  await expect(page.getByText("I went to the market this morning.")).toBeVisible();
  // Runs while the talk is still on, so that a fault or an observer is in place before the report
  // is asked for.
  await beforeEnd();
  await setHidden(page, true);
  await setHidden(page, false);
}

test("a rating in the making stays as it is and in sight", async ({ page, backend }) => {
  await talkAndLook(page, backend, () =>
    // At the first moment in which one can, while the report is still on its way into sight.
    page.evaluate(() => {
      // The evaluation returns once the observer is set. The observer itself lives on in the page
      // and focuses the slider at the first change that finds it, then stops, so that it does not
      // take the focus again.
      const changes = new MutationObserver(() => {
        const slider = document.querySelector<HTMLElement>("[role=slider][aria-label=Fun]");
        if (slider) changes.disconnect();
        slider?.focus();
      });
      changes.observe(document.body, { childList: true, subtree: true });
    }),
  );
  const fun = page.getByRole("slider", { name: "Fun" });
  await fun.press("ArrowRight");
  await page.getByRole("button", { name: "End", exact: true }).click();
  await expect(page.getByRole("button", { name: "Talk again" })).toBeVisible();
  // Gives a late scroll or a fresh drawing of the report time to happen; checked at once, the
  // rating would still be untouched.
  await page.waitForTimeout(600);
  await expect(fun).toHaveAttribute("aria-valuenow", "1");
  await expect(fun).toBeInViewport();
});

test("a late report does not take its reader away from the talk", async ({ page, backend }) => {
  // So low a window cannot show the report and the start of the talk together, so being in view
  // tells where the page has scrolled.
  await page.setViewportSize({ width: 390, height: 400 });
  await talkAndLook(page, backend, () =>
    backend.fail({ name: "local/tutor/session-report", delayMs: 3000 }),
  );
  await expect(page.getByText("Preparing your report…")).toBeInViewport({ ratio: 1 });
  // The wheel acts on what is under the mouse, so the mouse goes to the log first. The 3 seconds
  // of delay leave time for this before the report comes.
  await page.getByRole("log").hover();
  await page.mouse.wheel(0, -500);
  const report = page.getByRole("heading", { name: "Your talk in numbers" });
  // Attached, not visible: the report has arrived but should lie outside the view.
  await expect(report).toBeAttached();
  await page.waitForTimeout(600);
  await expect(page.getByText("Hi, I'm Oliver.")).toBeInViewport();
  await page.getByRole("button", { name: /latest$/ }).click();
  await expect(report).toBeInViewport();
});
