import { BOTH_MOODS, expect, test } from "./support";

test("past talks are found, opened and rated", { tag: BOTH_MOODS }, async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/voice/history");
  const talks = page.getByRole("main").getByRole("listitem");
  await expect(talks).toHaveCount(20);
  // The second press must not open the talk that has come under it.
  await page.getByRole("button", { name: "Older" }).dblclick();
  await expect(talks).toHaveCount(5);

  await expect(talks.nth(1)).not.toContainText("Rated");
  await talks.nth(1).getByRole("link").click();
  await expect(page).toHaveURL(/\/voice\/history\/talk%2F22$/);
  await page.getByRole("slider", { name: "Good teacher" }).press("ArrowLeft");
  await page.getByRole("button", { name: "Send" }).click();
  await expect(page.getByText("Thank you!")).toBeVisible();
  await page.getByRole("link", { name: "All conversations" }).click();
  await expect(talks).toHaveCount(5);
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

test("what did not arrive is not called sent, and a lost page has a way back", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await backend.fail({ name: "voiceSessionHistoryService" });
  await backend.fail({ name: "voiceSessionHistoryService", status: 429 });
  await page.goto("/voice/history/talk%2F22");
  for (const _ of ["no answer", "too many requests"]) {
    await page.getByRole("button", { name: "Retry" }).click();
  }
  const fun = page.getByRole("slider", { name: "Fun" });
  await fun.press("ArrowRight");
  await backend.fail({ name: "local/tutor/session-feedback", delayMs: 800 });
  await page.getByRole("button", { name: "Send" }).click();
  await expect(page.getByRole("button", { name: "Sending…" })).toBeVisible();
  await fun.press("ArrowRight");
  const send = page.getByRole("button", { name: "Send", exact: true });
  await expect(send).toBeEnabled();
  await expect(page.getByText("Thank you!")).toHaveCount(0);
  await send.click();
  await expect(page.getByText("Thank you!")).toBeVisible();
  const sent = await backend.calls("local/tutor/session-feedback");
  expect(sent.map(({ payload }) => payload.ratings)).toEqual([{ fun: 1 }, { fun: 2 }]);

  // Opened again during a save, the report waits for what that stores.
  await fun.press("ArrowRight");
  await backend.fail({ name: "local/tutor/session-feedback", delayMs: 1500 });
  await send.click();
  await page.getByRole("link", { name: "All conversations" }).click();
  const talks = page.getByRole("main").getByRole("listitem");
  await expect(talks).toHaveCount(20);
  await page.goBack();
  await expect(fun).toHaveAttribute("aria-valuenow", "3");

  await page.getByRole("link", { name: "All conversations" }).click();
  await expect(talks).toHaveCount(20);
  await backend.fail({ name: "voiceSessionHistoryService", times: 2 });
  const older = page.getByRole("button", { name: "Older" });
  await older.press("Enter");
  await expect(page.getByText("Your conversations could not be loaded.")).toBeVisible();
  await expect(older).toBeFocused();
  await page.getByRole("button", { name: "Newer" }).click();
  await expect(talks).toHaveCount(20);
});
