import type { Page } from "@playwright/test";
import { useFakeMicrophone } from "./fakeMicrophone";
import { BOTH_MOODS, expect, test } from "./support";

const SERVICE = "local/voice/practice";
const NOTHING = { microphones: 0, audioContexts: 0 };

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name });

/** The chat takes its time to type, and the waiter to speak after a microphone was opened. */
const hurry = (page: Page) =>
  page.addInitScript(() => {
    const wait = window.setTimeout;
    const isLong = (ms = 0) => ms >= 1400 && ms <= 3000;
    window.setTimeout = ((run: () => void, ms?: number) =>
      wait(run, isLong(ms) ? 100 : ms)) as typeof setTimeout;
  });

/** To the scene for three, as the guest: the waiter, you, the waiter, the friend, you. */
async function openScene(page: Page) {
  const microphone = await useFakeMicrophone(page);
  await hurry(page);
  await page.goto("/voice/practice");
  for (const choice of [/scene/i, "At a restaurant", "Order for two", "Just talk", "Guest"]) {
    await button(page, choice).last().click();
  }
  // Two presses in one place count as one, when they are that fast.
  await page.waitForTimeout(500);
  await button(page, "Let's begin").click();
  await expect(button(page, "Start")).toBeEnabled();
  const sayLine = async (line: string) => {
    await expect(page.getByText("Your turn")).toBeVisible({ timeout: 15_000 });
    await expect(page.getByText(line)).toBeVisible();
    await expect(page.getByText("Microphone on")).toBeVisible();
    await microphone.speak();
  };
  return {
    microphone,
    sayFirst: () => sayLine("What would you recommend?"),
    saySecond: () => sayLine("we'll both have the fish"),
    expectReport: async () => {
      await expect(page.getByText("Scored 2 of 2 lines")).toBeVisible({ timeout: 15_000 });
      expect((await microphone.inUse()).microphones).toBe(0);
    },
  };
}

test.beforeEach(async ({ backend }) => {
  test.setTimeout(75_000);
  await backend.signIn("paid");
});

test(
  "a scene for three is played to its report without a touch",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    const { microphone, sayFirst, saySecond, expectReport } = await openScene(page);
    await button(page, "Start").click();
    await sayFirst();
    await expect(page.getByText("服务员 is speaking")).toBeVisible();
    // Over the waiter's words; the friend has his say all the same.
    await page.waitForTimeout(400);
    await microphone.speak(700);
    await expect(page.getByText("朋友 is speaking")).toBeVisible();
    await saySecond();
    await expectReport();
    expect(await backend.calls(`${SERVICE}/assess`)).toHaveLength(2);
    expect(await backend.calls(`${SERVICE}/conversation/session`)).toHaveLength(1);

    // The way out lies in the same place on the next screen.
    await button(page, "Play it again").dblclick();
    await expect(button(page, "Start")).toBeEnabled();
    await page.waitForTimeout(500);
    await button(page, "Leave").last().click();
    await expect(button(page, "Just talk")).toBeVisible();
    await expect.poll(microphone.inUse).toEqual(NOTHING);
  },
);

test("a pause and a lost headset cost nothing that was recorded", async ({ page, backend }) => {
  const { microphone, sayFirst, saySecond, expectReport } = await openScene(page);
  await backend.fail({ name: `${SERVICE}/scene/dialogue-script`, delayMs: 2000 });
  await button(page, "Start").click();
  await expect(page.getByText("Handing out the lines")).toBeVisible();
  await button(page, "Pause").click();
  // "Pause" comes under the finger again.
  await button(page, "Resume").dblclick({ position: { x: 40, y: 20 } });
  await sayFirst();
  await expect(page.getByText("3 / 5")).toBeVisible();

  await microphone.unplug();
  await expect(page.getByText("The microphone was lost.")).toBeVisible();
  await button(page, "Resume").click();
  await expect(page.getByText("No microphone was found.")).toBeVisible();
  await microphone.plugIn();
  await page.waitForTimeout(500);
  await button(page, "Resume").click();
  await saySecond();
  await button(page, "Pause").click();
  await button(page, "Resume").click();
  await backend.fail({ name: `${SERVICE}/assess`, delayMs: 4000 });
  await saySecond();
  await expect(page.getByText("Adding up your scores")).toBeVisible({ timeout: 15_000 });
  await button(page, "Leave").last().click();
  await expect(page.getByRole("alertdialog")).toBeVisible();
  await expectReport();
  await expect(page.getByRole("alertdialog")).toBeHidden();
  expect(await backend.calls(`${SERVICE}/assess`)).toHaveLength(2);
  const runs = await backend.calls(`${SERVICE}/scene/run`);
  expect(new Set(runs.map(({ payload }) => payload.request_id)).size).toBe(1);

  // On a phone the chat's own way back comes to the same place.
  await button(page, "Leave").last().dblclick();
  await expect(button(page, "Just talk")).toBeVisible();
});

test("without points the recordings wait for new ones", async ({ page, backend }) => {
  const wallet = (points: number) =>
    backend.records("VoiceWallet", { user_email: "paid@example.com" }, { points });
  const { sayFirst, saySecond, expectReport } = await openScene(page);
  // For the waiter's first line.
  await wallet(1);
  await button(page, "Start").click();
  await sayFirst();
  await expect(page.getByText("Out of voice points")).toBeVisible({ timeout: 10_000 });
  await button(page, "Leave").last().click();
  await expect(page.getByRole("alertdialog")).toContainText("cannot be recovered");
  await button(page, "Stay").click();
  await button(page, "Check again").click();
  await expect(button(page, "Check again")).toBeEnabled();

  await wallet(100);
  // To buy points takes longer than a round lasts.
  const over = { ok: false, code: "ROUND_EXPIRED" };
  await backend.fail({ name: `${SERVICE}/assess`, status: 410, body: over });
  await button(page, "Check again").click();
  await saySecond();
  await expectReport();
  // Three lines heard at 1 point each, less the one before, and two scored at 2 points.
  expect(await backend.records("VoiceWallet", { user_email: "paid@example.com" })).toMatchObject([
    { points: 94 },
  ]);
});

test("a backend that fails once at each step is asked again", async ({ page, backend }) => {
  const { sayFirst, saySecond, expectReport } = await openScene(page);
  const steps = ["scene/run", "scene/dialogue-script", "scene/reference-audio", "round"];
  for (const step of steps) await backend.fail({ name: `${SERVICE}/${step}`, status: 503 });
  // A phone that leaves its Wi-Fi gets no answer at all.
  await page.route(`**/${SERVICE}/assess`, (route) => route.abort(), { times: 1 });
  const failure = page.getByText("Something went wrong on the way");
  await button(page, "Start").click();
  await expect(failure).toBeVisible();
  await button(page, "Start").click();
  await expect
    .poll(() => backend.calls(`${SERVICE}/scene/dialogue-script`).then(({ length }) => length))
    .toBe(1);
  await expect(failure).toBeVisible();
  await button(page, "Start").click();
  await button(page, "Play the line").click();
  await sayFirst();
  await saySecond();
  await expectReport();
  const runs = await backend.calls(`${SERVICE}/scene/run`);
  expect(new Set(runs.map(({ payload }) => payload.request_id)).size).toBe(1);
});

test("a run that is over, as after a long pause, is started anew", async ({ page, backend }) => {
  await openScene(page);
  const over = { status: 410, body: { code: "PRACTICE_RUN_EXPIRED" } };
  await backend.fail({ name: `${SERVICE}/scene/dialogue-script`, ...over });
  await backend.fail({ name: `${SERVICE}/scene/reference-audio`, ...over });
  const notice = page.getByText("has ended. Please start it again.");
  await button(page, "Start").click();
  await expect(notice).toBeVisible();
  await button(page, "Start").click();
  await button(page, "Play it again").click();
  await expect(notice).toBeHidden();
  await button(page, "Start").click();
  await expect(page.getByText("服务员 is speaking")).toBeVisible();
  const runs = await backend.calls(`${SERVICE}/scene/run`);
  expect(new Set(runs.map(({ payload }) => payload.request_id)).size).toBe(3);
});
