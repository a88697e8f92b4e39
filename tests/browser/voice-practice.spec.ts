/*
 * Drives the voice practice page in a browser: sentences and words spoken take by take, a scene
 * picked by answering questions, and content written for the learner. Each test begins with the
 * shared opening step, which signs in a paid account and then loads the page. The chat log shows
 * what the page has done, while the backend fixture sets up scores and faults beforehand and
 * afterwards tells which calls arrived. A fault has to be in place before the press that is to
 * meet it.
 */
import type { Page } from "@playwright/test";
import { type Backend, BOTH_MOODS, expect, hurryChats, test } from "./support";

/**
 * A string must match the whole name, so Listen does not also find Just listen, while a pattern
 * may match part of a name.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: typeof name === "string" });
const chat = (page: Page) => page.getByRole("log");
const VOICE = "local/voice/practice";

async function open(page: Page, backend: Backend) {
  await hurryChats(page);
  await backend.signIn("paid");
  await page.goto("/voice/practice");
}

/** Holds the button while the false microphone beeps. */
async function speak(page: Page, ms = 1300) {
  // A locator click would press and release in one go, so the raw mouse is used. It does not
  // scroll, so the button must already be in view.
  const { x, y, width } = (await button(page, "Hold to speak").boundingBox())!;
  await page.mouse.move(x + width / 2, y + 40);
  await page.mouse.down();
  // The hold is timed from here, so a slow start of the recording does not shorten the take.
  await expect(chat(page)).toContainText("Recording");
  await page.waitForTimeout(ms);
  await page.mouse.up();
}

test(
  "sentences are heard, read aloud and scored until the batch is done",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await open(page, backend);
    const targets = await page.request
      .get("/api/local/voice/practice/queue?type=sentence&limit=2")
      .then(async (reply) => ((await reply.json()) as { targets: unknown[] }).targets);
    // Pins the queue to the two targets just fetched, which is what makes 2 / 2 the last step
    // further down.
    await backend.fail({ name: `${VOICE}/queue`, status: 200, body: { ok: true, targets } });
    await button(page, "Recent sentences").click();

    const lapsed = { ok: true, audio_url: "/api/audio/lapsed.wav" };
    // Two replies carry an address that does not play. The loop below presses Listen until a third
    // request has been made, and a fourth would keep it from ever passing.
    await backend.fail({ name: `${VOICE}/reference-audio`, status: 200, body: lapsed, times: 2 });
    await button(page, "Hear the model voice").click();
    await expect(chat(page)).toContainText("The model voice didn't play.");
    const asked = async () => (await backend.calls(`${VOICE}/reference-audio`)).length;
    await expect(async () => {
      await button(page, "Listen").click();
      expect(await asked()).toBe(3);
    }).toPass();
    await expect(button(page, "Pause")).toBeVisible();
    // One voice at a time, and what is heard is asked for once.
    await button(page, "Hear the model voice").dblclick();
    // The locator is strict and fails on two matches, so this also proves that no second button is
    // pressed.
    await expect(page.getByRole("button", { pressed: true })).toBeVisible();
    await expect(button(page, "Pause")).toHaveCount(0);
    expect(await asked()).toBe(3);

    // The score has to be set before the take, since it is the next take that receives it.
    await backend.records("VoiceSettings", {}, { next_score: 96 });
    await speak(page);
    await expect(chat(page).getByText("96", { exact: true })).toBeInViewport();
    await expect(page.locator("canvas")).toBeVisible();
    await button(page, /show its sounds/)
      .first()
      .click();
    // Between the slashes the pattern wants plain letters, digits or underscores: /t/ would do, an
    // IPA sign such as ə would not.
    await expect(chat(page)).toContainText(/\/\w+\//);

    await backend.records("VoiceSettings", {}, { next_score: 71 });
    await button(page, "Try again").dblclick();
    await speak(page);
    await expect(chat(page).getByText("71", { exact: true })).toBeInViewport();
    // A double press may move on by one sentence at most; moving by two would end the batch of two
    // before 2 / 2 is seen.
    await button(page, "Next sentence").dblclick();
    await expect(page.getByText("2 / 2")).toBeVisible();
    await button(page, "Skip").click();
    await expect(chat(page)).toContainText("That was the last one.");
    await expect(button(page, "Recent words")).toBeVisible();
    // The first sentence, its repeat and the second sentence make 1 + 1 + 1 = 3 rounds, so the
    // double presses opened none of their own.
    expect(await backend.calls(`${VOICE}/round`)).toHaveLength(3);
  },
);

test("takes survive a bad network, a spent round and an empty wallet", async ({
  page,
  backend,
}) => {
  await open(page, backend);
  // The first request for a round fails, yet the button to speak must appear without another
  // press. The failed request still counts in the total of two below.
  await backend.fail({ name: `${VOICE}/round`, status: 502, body: {} });
  await button(page, "Recent words").click();
  await expect(button(page, "Hold to speak")).toBeVisible();

  // One point is less than a take costs, so this take ends in the alert.
  await backend.records("VoiceWallet", {}, { points: 1 });
  await speak(page);
  await expect(page.getByRole("alert", { name: "Out of voice points" })).toBeFocused();
  await expect(page.getByRole("alert")).toContainText("Voice points left: 1.");
  await backend.records("VoiceWallet", {}, { points: 50 });
  await button(page, "Not now").click();
  // The reply to the next take is lost on the way; the take is not.
  await backend.fail({ name: `${VOICE}/assess`, status: 502, body: {}, applied: true });
  await speak(page);
  await expect(button(page, "Next word")).toBeVisible();
  // From 50 points one charge of 2 leaves 48. A take charged again after its lost reply would
  // leave 46.
  expect(await backend.records("VoiceWallet", { user_email: "paid@example.com" })).toMatchObject([
    { points: 48 },
  ]);
  // One of them did not arrive.
  expect(await backend.calls(`${VOICE}/round`)).toHaveLength(2);

  await button(page, "Next word").click();
  await expect(page.getByText("2 / 10")).toBeVisible();
  // With this reply the round is over on the server. The page has to ask for the same word again,
  // and the repeated take must go through.
  const body = { ok: false, error: "over", code: "ROUND_EXPIRED" };
  await backend.fail({ name: `${VOICE}/assess`, status: 410, body });
  await speak(page);
  await expect(chat(page)).toContainText("Once more, then.");
  await speak(page);
  await expect(button(page, "Next word")).toBeVisible();

  // What is skipped while it gets its new round does not come back.
  await button(page, "Next word").click();
  await expect(page.getByText("3 / 10")).toBeVisible();
  await backend.fail({ name: `${VOICE}/assess`, status: 410, body });
  // Slow rounds leave time to press Skip while the replacement for the expired one is still on its
  // way.
  for (const delayMs of [500, 1500]) await backend.fail({ name: `${VOICE}/round`, delayMs });
  await speak(page);
  await button(page, "Skip").click();
  await expect(button(page, "Hold to speak")).toBeVisible();
  // The log keeps the line from the earlier expired round, so a count of one means that the
  // skipped word added no second request to repeat it.
  await expect(chat(page).getByText("Once more, then.")).toHaveCount(1);
  // The single Skip led from 3 to 4 and this double press leads to 5; if both presses counted, it
  // would show 6.
  await button(page, "Skip").dblclick();
  await expect(button(page, "Hold to speak")).toBeVisible();
  await expect(page.getByText("5 / 10")).toBeVisible();

  await button(page, "Something else").click();
  await expect(chat(page)).toContainText("What would you like to practice now?");
  await expect(button(page, "Recent sentences")).toBeVisible();
});

test("a scene is chosen question by question and read line by line", async ({ page, backend }) => {
  await open(page, backend);
  // Both failures have to be used up before the scenes appear, with a single press of Try again.
  await backend.fail({ name: `${VOICE}/scene/packs`, status: 502, times: 2 });
  await button(page, "Everyday scenes").click();
  await button(page, "Try again").click();
  await expect(button(page, "At the office")).toBeDisabled();
  await button(page, "At a restaurant").click();
  await button(page, /^More/).click();
  await button(page, "Book by phone").click();
  await button(page, "Read it line by line").click();
  await expect(page.getByText("I'd like to book a table for Friday evening.")).toBeVisible();
  await button(page, "Back").click();
  await expect(button(page, "Read it line by line")).toBeVisible();
  // Each press goes back one question. The log keeps what was said before, so a question asked
  // again is there twice.
  for (const question of ["Good choice.", "Where shall we go?"]) {
    await button(page, "Something else").click();
    await expect(chat(page).getByText(question)).toHaveCount(2);
  }
  await button(page, "Something else").click();
  await expect(button(page, "Recent words")).toBeVisible();
});

test("content of one's own is found again, and a new wish begins anew", async ({
  page,
  backend,
}) => {
  await open(page, backend);
  const service = (action: string, fields: object) =>
    backend.ask<{ project: { id: string } }>("customContentProjectService", { action, ...fields });
  const { project } = await service("create_project", { title: "" });
  // The three steps build on one project and run in this order: plan, confirm, generate. They
  // bypass the page, which is why it is reloaded afterwards.
  const of = { project_id: project.id };
  await service("plan_requirement", { ...of, message: "A passage about moving" });
  await service("confirm_requirement", of);
  await service("generate_passage", of);
  await page.reload();

  await button(page, "My content").click();
  await button(page, "搬家那天").click();
  await expect(page.getByRole("heading", { name: "搬家那天" })).toBeVisible();
  await button(page, "Go ahead").click();
  await expect(button(page, "Just listen")).toBeVisible();
  await button(page, "Something else").click();
  await expect(button(page, "搬家那天")).toBeVisible();
  await button(page, "Something else").click();
  await button(page, "Write something for me").click();
  await expect(page.getByRole("textbox")).toBeVisible();
  // The new wish must not still show the content that was opened before it.
  await expect(page.getByRole("heading", { name: "搬家那天" })).toHaveCount(0);
});
