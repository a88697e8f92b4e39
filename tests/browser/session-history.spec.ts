import { BOTH_MOODS, expect, test } from "./support";

test("past talks are found, opened and rated", { tag: BOTH_MOODS }, async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/voice/history");
  const talks = page.getByRole("main").getByRole("listitem");
  await expect(talks).toHaveCount(20);
  await page.getByRole("button", { name: "Older" }).click();
  await expect(talks).toHaveCount(5);

  await expect(talks.nth(1)).not.toContainText("Rated");
  await talks.nth(1).getByRole("link").click();
  await expect(page).toHaveURL(/\/voice\/history\/talk%2F22$/);
  await page.getByRole("slider", { name: "Good teacher" }).press("ArrowLeft");
  await page.getByRole("button", { name: "Send" }).click();
  await expect(page.getByText("Thank you!")).toBeVisible();
  await page.goBack();
  await expect(talks.nth(1)).toContainText("Rated");
});

test("nothing yet, and nothing there", async ({ page, backend }) => {
  await backend.signIn("empty");
  await page.goto("/voice/history");
  await expect(page.getByText("No conversations yet")).toBeVisible();
  await page.goto("/voice/history/lost");
  await expect(page.getByText("This conversation could not be found.")).toBeVisible();
  await page.getByRole("link", { name: "All conversations" }).click();
  await page.getByRole("link", { name: "Start a conversation" }).click();
  await expect(page).toHaveURL(/\/voice$/);
});
