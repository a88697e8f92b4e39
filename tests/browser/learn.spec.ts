import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";

const action = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const word = (page: Page) => page.getByRole("heading", { level: 2 });

test.beforeEach(({ page }) => page.emulateMedia({ reducedMotion: "reduce" }));

test(
  "a vocabulary is joined and learnt to its end, however slow its words arrive",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    test.slow();
    await backend.signIn("free");
    await backend.fail({ name: "learnQueueService.refillQueue", delayMs: 2000, times: -1 });
    await page.goto("/vocabularies/everyday-45");
    await page.getByRole("button", { name: "Add to Learning Plan" }).click();
    await expect(page.getByText("Added 45 words to your learning plan")).toBeVisible();
    await expect(page).toHaveURL("/learn");

    const met: string[] = [];
    while (met.length < 45) {
      if (met.length > 0) await expect(word(page)).not.toHaveText(met.at(-1) ?? "");
      met.push(await word(page).innerText());
      await action(page, "Mark as Mastered").click();
    }
    await expect(page.getByText("All words in this vocabulary are mastered!")).toBeVisible();

    const [list] = await backend.records<{ word_ids: string[] }>("VocabularyList", {
      slug: "everyday-45",
    });
    expect(met.map((text) => `word_${text}`)).toEqual(list?.word_ids);
    await action(page, "Choose another vocabulary").click();
    await expect(page.getByRole("heading", { name: "My Vocabularies" })).toBeVisible();

    // The second press must not open the word that has come under the finger.
    await action(page, "Start Learning").first().dblclick({ delay: 100 });
    // Nor must it skip the word that nobody has seen yet.
    await action(page, "Skip").dblclick({ delay: 100 });
    await expect(word(page)).toHaveText("surround");
  },
);

test("late replies leave the learner where they are, and learnt words are due", async ({
  page,
  backend,
}) => {
  await backend.signIn("empty");
  await page.goto("/library");
  const join = (name: string) =>
    page.getByRole("listitem").filter({ hasText: name }).getByRole("button").click();

  await backend.fail({ name: "enrollVocabulary", delayMs: 4000 });
  const joined = page.waitForResponse(/enrollVocabulary/);
  await join("四级高频词");
  await page.getByRole("link", { name: "Dictionary" }).click();
  await joined;
  await page.getByRole("link", { name: "Learn" }).click();
  await join("日常核心词");
  await expect(page.getByText("Total words: 45")).toBeVisible();

  await backend.fail({ name: "learnQueueService.markWordLearning", delayMs: 1500 });
  const late = page.waitForResponse((reply) =>
    (reply.request().postData() ?? "").includes("markWordLearning"),
  );
  await action(page, "Start Learning").click();
  await action(page, "Back").click();
  await join("入门三词");
  await expect(page.getByText("Total words: 3")).toBeVisible();
  const first = await word(page).innerText();
  await late;
  await expect(page.getByText("Total words: 3")).toBeVisible();
  await expect(word(page)).toHaveText(first);

  for (const name of ["Start Learning", "Skip", "Start Learning"]) {
    const shown = await word(page).innerText();
    await action(page, name).click();
    await expect(word(page).filter({ hasText: shown })).toHaveCount(0);
  }
  await expect(page.getByText("All new words in this vocabulary have been")).toBeVisible();
  const due = await backend.records("UserWordProgress", {
    user_email: "empty@example.com",
    status: "learning",
  });
  expect(due).toHaveLength(3);
});

test("a premium list offers the upgrade, and a long one is read by pages", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/library");
  const premium = page.getByRole("listitem").filter({ hasText: "Premium vocabulary" });
  // The second press must not open the vocabulary, whose link lies below the button.
  await premium.getByRole("button", { name: "Start Learning" }).dblclick();
  await expect(page.getByRole("dialog")).toBeVisible();
  await page.keyboard.press("Escape");

  await page.getByRole("link", { name: "四级高频词" }).click();
  await expect(page.getByRole("listitem")).toHaveCount(50);
  await action(page, "Next").click();
  await expect(page.getByRole("listitem")).toHaveCount(12);
  await expect(action(page, "Next")).toBeDisabled();

  await page.getByRole("listitem").first().getByRole("link").click();
  await expect(page).toHaveURL(/\/words\/word_/);
  await page.goBack();
  await expect(page.getByText("Page 2")).toBeVisible();
  await page.goto("/vocabularies/college-essentials?page=3");
  await expect(page.getByText("No words in this vocabulary yet")).toBeVisible();
  await action(page, "Previous").click();
  await expect(page.getByRole("listitem")).toHaveCount(12);
  await page.getByRole("searchbox").fill("zzz");
  await expect(page.getByText("No matching words")).toBeVisible();
  expect(await backend.calls("WordV2.get")).toHaveLength(0);
});

test("a failing backend never looks like an empty library", async ({ page, backend }) => {
  await backend.signIn("free");
  const retry = page.getByRole("button", { name: "Retry" });

  // Each query tries twice.
  await backend.fail({ name: "VocabularyList", times: 2 });
  await page.goto("/library");
  await expect(page.getByRole("alert")).toBeVisible();
  await retry.click();
  await expect(page.getByText("日常核心词")).toBeVisible();

  await backend.fail({ name: "learnQueueService.loadQueue", status: 503 });
  await page.getByRole("button", { name: "Start Learning" }).first().click();
  await expect(page.getByText("Learning queue service error")).toBeVisible();
  await retry.click();
  await expect(word(page)).toBeVisible();
});
