import type { Page } from "@playwright/test";
import { BOTH_MOODS, type Backend, expect, test } from "./support";

const SUBMIT = "reviewScheduleService.submitReviewResult";

/** Not the one that is on its way out. */
const shownWord = (page: Page) =>
  page
    .locator("[data-word-face]:not([inert])")
    .getByRole("heading", { level: 2 })
    .getByRole("link");

/** The refs of the words due, in the order of their reviews. */
const dueWords = async (backend: Backend) =>
  (
    await backend.ask<{ active_due_word_refs: string[] }>("reviewScheduleService", {
      action: "getActiveDueQueue",
    })
  ).active_due_word_refs;

/** Leaves only the first words due. */
async function keepDue(backend: Backend, count: number): Promise<string[]> {
  const refs = await dueWords(backend);
  const others = { word_ref: { $in: refs.slice(count) } };
  await backend.records("UserWordProgress", others, { due_date: null });
  return refs.slice(0, count);
}

const submissions = async (backend: Backend) =>
  (await backend.calls(SUBMIT)).map(({ payload, status }) => ({
    word: payload.word_ref,
    rating: payload.rating,
    status,
  }));

test(
  "every rating is saved once and in order, however fast they come",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    const due = await dueWords(backend);
    expect(due).toHaveLength(25);
    await page.goto("/review");
    const header = page.getByRole("banner").or(page.locator("header")).last();
    const today = page.getByRole("list", { name: "7-Day Review Forecast" }).getByRole("listitem");
    await expect(header).toContainText("25 words due today");
    await expect(today.first()).toContainText("25 words");

    await page.getByRole("button", { name: "Easy" }).focus();
    for (const _ of ["pressed", "held down"]) await page.keyboard.down("Enter");
    await page.keyboard.up("Enter");
    await expect(header).toContainText("1 / 25");
    await expect(shownWord(page)).toHaveText(due[1]?.replace("w:", "") ?? "");
    await expect(today.first()).toContainText("24 words");

    await backend.fail({ name: SUBMIT, times: -1, delayMs: 150 });
    await backend.fail({ name: "reviewScheduleService.getActiveDueQueue", delayMs: 400 });
    const done = page.getByRole("heading", { name: "Review Round Complete" });
    while (!(await done.isVisible())) await page.keyboard.press("Enter");

    await expect(page.getByText(/Saving \d+ review records/)).toBeVisible();
    await expect(page.getByText(/Saving/)).toBeHidden();
    expect(await submissions(backend)).toEqual(
      due.map((word) => ({ word, rating: 4, status: 200 })),
    );
    await expect(page.getByText("Words Reviewed").locator("..").locator("..")).toContainText("25");

    // Study time is reported for words that were looked at, not for each that flew by.
    const activity = (await backend.calls("learningActivityService")).map(({ payload }) => payload);
    const studied = activity.filter(({ action }) => action === "start");
    expect(studied.length).toBeLessThan(due.length / 2);
    expect(studied.map((start) => start.source_ref)).not.toContain(null);
  },
);

test("failed saves stay at hand until they are saved with the newest rating", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  const [first, second, third] = await keepDue(backend, 3);
  await backend.fail({ name: SUBMIT, times: 2 });
  await page.goto("/review");
  const easy = page.getByRole("button", { name: "Easy" });
  // Slowly: the second press of a double press rates nothing.
  for (let word = 0; word < 3; word += 1) await easy.click({ delay: 400 });

  const failures = page.getByRole("alert");
  await expect(page.getByRole("heading", { name: "Review Round Complete" })).toBeFocused();
  await expect(failures).toContainText("2 review records failed to save");

  await page.getByRole("link", { name: "Back to Home" }).click();
  await expect(failures).toBeHidden();
  await expect(page.getByRole("main").getByRole("heading").first()).toBeVisible();
  await page.getByRole("link", { name: "Review", exact: true }).click();
  await expect(failures).toContainText("2 review records failed to save");

  // The words are still due. The first one is rated anew, which fails too.
  await backend.fail({ name: SUBMIT });
  await page.getByRole("button", { name: "Forgot" }).click();
  await page.getByRole("button", { name: "Next Word" }).click();
  await expect(failures).toContainText("2 review records failed to save");

  let asked = 0;
  page.on("dialog", (dialog) => {
    asked += 1;
    void dialog.dismiss();
  });
  await page.close({ runBeforeUnload: true });
  await expect.poll(() => asked).toBe(1);

  await page.getByRole("button", { name: "Retry All" }).click();
  const saved = async () => (await submissions(backend)).filter(({ status }) => status === 200);
  await expect.poll(saved).toEqual([
    { word: third, rating: 4, status: 200 },
    { word: second, rating: 4, status: 200 },
    { word: first, rating: 1, status: 200 },
  ]);
  await expect(failures).toBeHidden();
});

test("a page left open overnight shows the words of the new day", async ({ page, backend }) => {
  await backend.signIn("free");
  const due = { word_ref: { $in: await dueWords(backend) } };
  await keepDue(backend, 0);
  await page.clock.install();
  await page.goto("/review");
  await expect(page.getByText("No words due for review today")).toBeVisible();

  await backend.records("UserWordProgress", due, { due_date: "2020-01-01T00:00:00Z" });
  await page.clock.fastForward("10:00:00");
  await page.evaluate(() => window.dispatchEvent(new Event("visibilitychange")));
  await expect(shownWord(page)).toBeVisible();
});

test("ratings given without a network are sent when it is back, on whatever page", async ({
  page,
  context,
  backend,
}) => {
  await backend.signIn("free");
  const [first, second] = await keepDue(backend, 3);
  await page.goto("/review");
  await expect(shownWord(page)).toHaveText("light");
  await context.setOffline(true);
  const easy = page.getByRole("button", { name: "Easy" });
  for (let word = 0; word < 2; word += 1) await easy.click({ delay: 400 });
  await expect(page.getByRole("alert")).toContainText("2 review records failed to save");
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();

  await context.setOffline(false);
  await expect
    .poll(() => submissions(backend))
    .toEqual([
      { word: first, rating: 4, status: 200 },
      { word: second, rating: 4, status: 200 },
    ]);
  await expect(page.getByRole("link", { name: "Review 1 word" })).toBeVisible();
});

test("ratings that a closed page had not saved are sent by the next one", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  const [first] = await keepDue(backend, 3);
  await backend.fail({ name: SUBMIT });
  await page.goto("/review");
  await page.getByRole("button", { name: "Easy" }).click();
  await expect(page.getByRole("alert")).toContainText("1 review record failed to save");

  page.on("dialog", (dialog) => void dialog.accept());
  await page.reload();
  await expect(shownWord(page)).toHaveText("ignore");
  await expect
    .poll(async () => (await submissions(backend)).at(-1))
    .toEqual({ word: first, rating: 4, status: 200 });

  await backend.fail({ name: SUBMIT });
  await page.getByRole("button", { name: "Easy" }).click();
  await expect(page.getByRole("alert")).toContainText("1 review record failed to save");
  await page.goto("/");
  await expect(page.getByRole("link", { name: "Review 1 word" })).toBeVisible();
});

test("a second page leaves the ratings of an open one to it", async ({
  page,
  context,
  backend,
}) => {
  await backend.signIn("free");
  await backend.fail({ name: SUBMIT, delayMs: 1500 });
  await page.goto("/review");
  await page.getByRole("button", { name: "Vague" }).click();
  const sheet = page.getByRole("dialog");
  await sheet.getByRole("button", { name: "点燃；照亮" }).click();
  await sheet.getByRole("button", { name: "Next Word" }).click();
  await expect(page.getByText("Saving 1 review record")).toBeVisible();

  const second = await context.newPage();
  await second.goto("/review");
  await expect(shownWord(second)).toHaveText("ignore");
  for (const open of [page, second]) await expect(open.getByText("Saving")).toBeHidden();
  expect(await backend.records("UserWordSenseProgress", { word_id: "word_light" })).toMatchObject([
    { missed_count: 1 },
  ]);
});

test("a doubtful word is shown once more, and the meanings marked there are saved", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/review");
  const sheet = page.getByRole("dialog");
  const next = sheet.getByRole("button", { name: "Next Word" });
  await page.getByRole("button", { name: "Vague" }).click();
  await sheet.getByRole("button", { name: "点燃；照亮" }).click();
  await sheet.getByRole("button", { name: "Close" }).click();
  await expect(sheet).toBeHidden();
  await expect(shownWord(page)).toHaveText("light");
  expect(await submissions(backend)).toEqual([]);

  await page.getByRole("button", { name: "Vague" }).click();
  await sheet.getByRole("button", { name: "点燃；照亮" }).click();
  await sheet.getByRole("button", { name: "光；灯" }).click();
  await next.click();
  await expect(shownWord(page)).toHaveText("ignore");

  await page.getByRole("button", { name: "Forgot" }).click();
  await expect(sheet.getByRole("button", { name: "忽视" })).toBeDisabled();
  await next.click();

  await page.getByRole("button", { name: "Almost" }).click();
  await expect(sheet.getByRole("tab", { name: "Advanced Learning", selected: true })).toBeVisible();
  // From the keyboard, the way backwards is the short one.
  for (const key of ["Shift+Tab", "Shift+Tab"]) await page.keyboard.press(key);
  await expect(next).toBeFocused();
  await page.keyboard.press("Enter");

  await expect.poll(() => submissions(backend)).toHaveLength(3);
  const [vague, forgot, almost] = (await backend.calls(SUBMIT)).map(({ payload }) => payload);
  expect(vague).toMatchObject({
    rating: 2,
    missed_sense_ids: ["sense_light_3", "sense_light_1"],
    missed_sense_slot_refs: "ac",
  });
  expect(forgot).toMatchObject({ rating: 1, missed_sense_ids: [], missed_sense_slot_refs: "" });
  expect(almost).toMatchObject({ rating: 3 });
  expect(await backend.records("UserWordSenseProgress", { word_id: "word_light" })).toHaveLength(2);
});

test("a queue that cannot be loaded is no empty queue", async ({ page, backend }) => {
  await backend.signIn("free");
  await backend.fail({ name: "reviewScheduleService.getActiveDueQueue", times: 2 });
  await page.goto("/review");
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(shownWord(page)).toHaveText("light");
});
