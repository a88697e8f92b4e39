import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";

const link = (page: Page, name: string) => page.getByRole("link", { name, exact: true });
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

test(
  "a review counts at home, though its save is still on its way",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    await page.goto("/");
    await expect(page.getByText("25 due for review")).toBeVisible();
    await link(page, "Review 25 words").click();
    await backend.fail({ name: "reviewScheduleService.submitReviewResult", delayMs: 700 });
    await page.getByRole("button", { name: "Easy" }).click();
    await link(page, "Dashboard").click();
    await expect(link(page, "Review 24 words")).toBeVisible();
    await expect(page.getByText("1 / 20")).toBeVisible();

    // The page stays open overnight, and the next day has other numbers.
    await backend.records("UserWordProgress", { word_ref: "w:light" }, { due_date: "2026-01-05" });
    await page.evaluate(() => window.dispatchEvent(new Event("visibilitychange")));
    await expect(page.getByText("25 due for review")).toBeVisible();
  },
);

test("the demonstration account shows samples, others their own points", async ({
  page,
  backend,
}) => {
  await backend.signIn("demo");
  await page.goto("/");
  await expect(page.getByText("1,280 pts")).toBeVisible();
  await expect(page.getByText("Sample data")).toHaveCount(2);
  await expect(page.getByRole("progressbar", { name: "Learn new words" })).toBeVisible();
  for (const call of [
    "pointsService.getMyBalances",
    "growthService.getMyDailyTasks",
    "growthService.getMyReferralOverview",
  ]) {
    expect(await backend.calls(call), call).toHaveLength(0);
  }

  await backend.signIn("paid");
  await page.reload();
  await expect(page.getByText("Study points 1,200 · Event points 30")).toBeVisible();
  await expect(page.getByText("Sample data")).toHaveCount(0);
});

test("a failing backend never says that there are no words", async ({ page, backend }) => {
  await backend.signIn("free");
  const retry = button(page, "Retry");
  const failTwice = async () => {
    // Each query tries twice.
    await backend.fail({ name: "reviewScheduleService.getDashboardStats", times: 2 });
    await backend.fail({ name: "wordbookService.listWritableWordbooks", times: 2 });
  };

  await failTwice();
  await page.goto("/");
  await expect(retry).toBeVisible();
  await expect(page.getByText(/\b0 words|Start your vocabulary journey/)).toHaveCount(0);
  await retry.click();
  await expect(link(page, "Review 25 words")).toBeVisible();
  await expect(page.getByText("4 words", { exact: true })).toBeVisible();

  await failTwice();
  await page.goto("/wordbook");
  await expect(retry).toBeVisible();
  await expect(page.getByText(/\b0 words|Your wordbook is empty/)).toHaveCount(0);
  await retry.click();
  const words = page.getByRole("main").getByRole("listitem");
  await expect(words).toHaveCount(4);

  // While a word more is on its way, the others stay.
  await backend.fail({ name: "WordV2.filter", delayMs: 3000 });
  const wordsAsked = page.waitForRequest(/WordV2\/filter/);
  await button(page, "Add Word").click();
  await page.getByRole("dialog").getByRole("searchbox").fill("bridge");
  await button(page, "Add").click();
  await wordsAsked;
  await page.keyboard.press("Escape");
  await expect(words).toHaveCount(4);
  await expect(words).toHaveCount(5);
});

test("a newcomer fills the wordbook up to the daily limit and is offered the upgrade", async ({
  page,
  backend,
}) => {
  await backend.signIn("empty");
  await page.goto("/");
  await expect(page.getByText("Start your vocabulary journey")).toBeVisible();
  await button(page, "Add Words").click();

  const dialog = page.getByRole("dialog", { name: "Add a word to My Wordbook" });
  const row = (word: string) => dialog.getByRole("listitem").filter({ hasText: word });
  const add = async (word: string) => {
    await dialog.getByRole("searchbox").fill(` ${word} `);
    await row(word).getByRole("button", { name: "Add" }).click();
  };
  await expect(dialog.getByRole("searchbox")).toBeFocused();
  // The second one is in the extended dictionary only.
  for (const word of ["light", "serendipity", "bridge"]) {
    await add(word);
    await expect(row(word).getByRole("button", { name: "Added" })).toBeDisabled();
  }
  await expect(dialog.getByText("Today's quota of 3 new words is used up")).toBeVisible();

  await add("harvest");
  const offer = page.getByRole("dialog").filter({ hasText: "you can add 3 new words per day" });
  await expect(offer).toBeVisible();
  await offer.press("Escape");
  await expect(offer).toBeHidden();

  // A word that is there already needs no quota.
  await page.keyboard.press("Escape");
  await expect(dialog).toBeHidden();
  await expect(page.getByText("You have 3 words in your library")).toBeVisible();
  await button(page, "Add Word").click();
  await add("light");
  await expect(page.getByText("This word is already in your wordbook")).toBeVisible();
  await expect(row("light").getByRole("button", { name: "Added" })).toBeDisabled();
  await page.keyboard.press("Escape");

  await link(page, "View").click();
  await expect(page.getByRole("main").getByRole("listitem")).toHaveText([
    /light/,
    /serendipity/,
    /bridge/,
  ]);
});
