/*
 * Follows a user's wish for practice material through the chat: the wish is planned, confirmed,
 * written as dialogues or as a passage, and opened for practice. The simulated backend loses
 * replies, delays them or reports too few points on the way, and the tests check that the chat
 * offers the step again without doing finished work twice. The counts of backend calls are the
 * proof of that, since a repeated step could look the same on the page. In backend.fail, applied:
 * true stands for work that was done although its reply was lost.
 */
import type { Page } from "@playwright/test";
import { expect, hurryChats, test } from "./support";

const answer = (page: Page, name: string | RegExp) => page.getByRole("button", { name });
const chat = (page: Page) => page.getByRole("log");

/**
 * Fills the box and sends with Enter, as a user would. It does not wait for a reply, so the caller
 * has to check for what should follow.
 */
async function wish(page: Page, text: string) {
  await page.getByRole("textbox").fill(text);
  await page.getByRole("textbox").press("Enter");
}

test("a wish is talked over until it is understood", async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/custom-content");
  await expect(chat(page)).toContainText("Tell me what you would like to practice");
  const box = page.getByRole("textbox");
  await box.fill("退手机");
  // The candidate of an input method is taken with Enter, too.
  await box.dispatchEvent("keydown", { key: "Enter", isComposing: true });
  // Some browsers mark such a key press only by the key code 229 and not by isComposing, so both
  // forms must leave the text unsent.
  await box.dispatchEvent("keydown", { key: "Enter", keyCode: 229 });
  await expect(box).toHaveValue("退手机");
  // Two seconds leave room to go to another page and be back before the plan has arrived.
  await backend.fail({ name: "customContentProjectService.plan_requirement", delayMs: 2000 });
  await box.press("Enter");
  // Someone who looks elsewhere meanwhile need not say it again.
  await expect(page).toHaveURL(/project=/);
  await page.getByRole("link", { name: "Voice", exact: true }).click();
  await expect(page).toHaveURL(/\/voice$/);
  await page.goBack();
  // The plan is still on its way after the return, so no second wish can be sent meanwhile.
  await expect(box).toBeDisabled();
  await expect(chat(page)).toContainText("Topic：退手机");
  await expect(chat(page)).toContainText("It would help to know");

  await answer(page, "Change something").click();
  // Nothing is written by what was understood before.
  await backend.fail({ name: "customContentProjectService.get_project", status: 502, times: 2 });
  // The correction runs into the failing project reads, and "Try again" has to go on with the new
  // wish, not with the topic understood before.
  await wish(page, "A dialogue about returning a phone");
  await answer(page, "Try again").click();
  await expect(chat(page)).toContainText("Topic：A dialogue about returning a phone");
  await answer(page, "Yes, write it").dblclick();
  await expect(page.getByRole("checkbox")).toHaveCount(3);
  // One project in spite of two wishes and a double click: the correction belongs to the project
  // already begun.
  expect(await backend.calls("customContentProjectService.create_project")).toHaveLength(1);
  expect(await backend.calls("customContentProjectService.generate_subscenes")).toHaveLength(1);
});

test("chosen scenes become dialogues, past an empty wallet and a reload", async ({
  page,
  backend,
}) => {
  await hurryChats(page);
  await backend.signIn("paid");
  await page.goto("/custom-content");
  await wish(page, "A dialogue about returning a phone");
  await answer(page, "Yes, write it").click();
  await expect(page.getByRole("checkbox")).toHaveCount(3);
  // The scenes come ticked, so one click on each clears them all. With none chosen there is
  // nothing to go ahead with.
  for (const scene of await page.getByRole("checkbox").all()) await scene.click();
  await expect(answer(page, "Go ahead")).toBeDisabled();
  await page.getByRole("checkbox", { name: "要求退款" }).click();

  // The wallet is emptied only now, so planning and scenes have gone through and the dialogue job
  // is the step that is refused.
  await backend.records("VoiceWallet", {}, { points: 0 });
  await answer(page, "Go ahead").click();
  await expect(answer(page, "Get more points")).toBeVisible();
  await backend.records("VoiceWallet", {}, { points: 9 });
  await answer(page, "Try again").click();
  // Someone who looks elsewhere meanwhile finds the work going on, and does not begin it again.
  await page.getByRole("link", { name: "Voice", exact: true }).click();
  await expect(page).toHaveURL(/\/voice$/);
  await page.goBack();
  await expect(chat(page)).toContainText("Writing your dialogues");
  await expect(answer(page, "Practice")).toHaveCount(1);
  const jobs = await backend.calls("customContentProjectService.run_dialogue_job");
  // One job refused for want of points and one that ran. A third entry would mean that leaving the
  // page and coming back had started the work again.
  expect(jobs.map(({ status }) => status)).toEqual([402, 200]);

  await page.reload();
  await expect(page.getByText("要求退款")).toBeVisible();
  await answer(page, "Practice").click();
  await answer(page, "Read it line by line").click();
  await expect(page).toHaveURL(/\/dialogue-practice\?project=\w+&draft=\w+&style=follow_along$/);
});

test("a passage whose reply was lost is not written twice, and is found in the library", async ({
  page,
  backend,
}) => {
  await hurryChats(page);
  await backend.signIn("paid");
  await page.goto("/custom-content");
  await wish(page, "A long passage about moving house");
  // The passage is written, but neither the reply nor the project's news arrive.
  const noReply = { status: 502, body: {} };
  // The passage is stored, but the page gets a 502 with an empty body in place of the reply.
  await backend.fail({
    name: "customContentProjectService.generate_passage",
    ...noReply,
    applied: true,
  });
  await answer(page, "Yes, write it").click();
  await expect(chat(page)).toContainText("No answer has come");
  // The passage is shown all the same, so it has been fetched from the project and not from the
  // lost reply.
  await expect(page.getByRole("heading", { name: "搬家那天" })).toBeVisible();
  await answer(page, /Show the rest/).click();
  await expect(page.getByText(/really lived there\./)).toBeVisible();

  // Without applied the recording was not made, so here, unlike with the passage, the step really
  // has to be run again.
  await backend.fail({ name: "customContentProjectService.generate_passage_audio", ...noReply });
  await answer(page, "Go ahead").click();
  // The notice must stand there twice, once for the passage and once for the recording. The s flag
  // lets the dot run across line breaks between them.
  await expect(chat(page)).toContainText(/(No answer has come.+){2}/s);
  await answer(page, "Go ahead").click();
  await answer(page, "Just listen").click();
  // An audio element that is not paused has been started, so "Just listen" plays without a further
  // click.
  await expect(page.locator("audio")).toHaveJSProperty("paused", false);
  expect(await backend.calls("customContentProjectService.generate_passage")).toHaveLength(1);

  await page.goto("/my-practice-content");
  await answer(page, "搬家那天").click();
  await expect(chat(page)).toContainText("The recording is ready");
  await answer(page, "Read it line by line").click();
  await expect(page).toHaveURL(/\/passage-practice\?project=\w+&draft=\w+$/);
});

test("a step that fails before there is a result is offered again, and a lost project is not a new one", async ({
  page,
  backend,
}) => {
  await hurryChats(page);
  await backend.signIn("paid");
  await page.goto("/custom-content");
  const lost = { name: "customContentProjectService.plan_requirement", status: 502 };
  // The wish itself did not get through, so its text has to be back in the box.
  await backend.fail(lost);
  await wish(page, "A dialogue about returning a phone");
  // What has not got through need not be typed again, unless only the answer was lost.
  await expect(page.getByRole("textbox")).toHaveValue("A dialogue about returning a phone");
  // This time the plan was made and only the answer lost. The chat goes on from it and the box is
  // empty, as line after line shows.
  await backend.fail({ ...lost, applied: true });
  await page.getByRole("textbox").press("Enter");
  await answer(page, "Change something").click();
  await expect(page.getByRole("textbox")).toHaveValue("");
  await answer(page, "Keep it as it was").click();
  // The outer reply is a success and the refusal sits inside its result. Looking at the status or
  // the outer ok alone would miss it.
  await backend.fail({
    name: "customContentProjectService.generate_subscenes",
    status: 200,
    body: { ok: true, result: { ok: false, error_code: "INSUFFICIENT_VOICE_POINTS" } },
  });
  await answer(page, "Yes, write it").click();
  await expect(answer(page, "Get more points")).toBeVisible();
  await answer(page, "Try again").click();
  await expect(page.getByRole("checkbox")).toHaveCount(3);
  // "Try again" takes up at the step that failed: the requirement, confirmed before the scenes
  // were refused, is not confirmed a second time.
  expect(await backend.calls("customContentProjectService.confirm_requirement")).toHaveLength(1);

  await backend.fail({ name: "customContentProjectService.get_project", status: 502, times: 2 });
  await page.reload();
  await expect(answer(page, "Try again")).toBeVisible();
  // No text box while the project cannot be read, since a wish typed there would look like the
  // start of a new one.
  await expect(page.getByRole("textbox")).toHaveCount(0);
  await answer(page, "Try again").click();
  await expect(page.getByRole("checkbox")).toHaveCount(3);
});

test("the newest post stays in sight until the reader scrolls up", async ({ page, backend }) => {
  await hurryChats(page);
  await backend.signIn("paid");
  // Small enough that the passage does not fit, so the chat has something to scroll.
  await page.setViewportSize({ width: 600, height: 560 });
  await page.goto("/custom-content");
  await wish(page, "A long passage about moving house");
  await answer(page, "Yes, write it").click();
  await expect(answer(page, "Go ahead")).toBeInViewport({ ratio: 1 });

  // boundingBox() gives null for an element that is not visible; the chat has just been seen to
  // hold the passage.
  const { x, y, width, height } = (await chat(page).boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  // Drags the content down by 150 pixels, which brings older posts into view. The steps produce
  // moves in between, as a real drag does.
  await page.mouse.move(x + width / 2, y + height / 2 + 150, { steps: 5 });
  await page.mouse.up();
  await expect(answer(page, "Go ahead")).not.toBeInViewport();
  await answer(page, "Jump to latest").click();
  await expect(answer(page, "Go ahead")).toBeInViewport({ ratio: 1 });
  await expect(answer(page, "Jump to latest")).toHaveCount(0);
});
