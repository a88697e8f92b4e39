import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a learner's report leads to the editor of what it is about, and leaves the list when it is done", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/feedback");
  const report = page.getByRole("listitem").filter({ hasText: "例句好像放错了" });
  await report.getByRole("link", { name: "去编辑" }).click();
  await expect(page.getByRole("dialog")).toBeVisible();
  await page.goBack();

  const passage = page.getByRole("listitem").filter({ hasText: "在咖啡馆点单" });
  await expect(passage).toContainText("自定义练习篇章");
  await expect(passage.getByRole("link")).toHaveCount(0);
  await report.getByRole("button", { name: "标记已解决" }).dblclick();
  await expect(report).toBeHidden();
  expect(await backend.calls("WordFeedback.update")).toHaveLength(1);
  await page.getByRole("radio", { name: "已解决" }).click();
  await expect(report).toBeVisible();
  await expect(report.getByRole("button", { name: "标记已解决" })).toBeHidden();
});

test("whoever comes back to a long list finds his place in it", async ({ page }) => {
  const reports = Array.from({ length: 60 }, (_, index) => ({
    id: `report${index}`,
    status: "pending",
    word_id: "word_light",
    word_text: `word${index}`,
  }));
  await page.route("**/entities/WordFeedback/filter", (route) =>
    route.fulfill({ json: { ok: true, result: reports } }),
  );
  await page.goto("/admin/feedback");
  const far = page.getByRole("listitem").filter({ hasText: "word59" });
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(far).toBeInViewport({ timeout: 200 });
  }).toPass();
  await far.getByRole("link", { name: "查看单词" }).click();
  await expect(page.getByRole("heading", { name: "light" })).toBeVisible();
  await page.goBack();
  await expect(far).toBeInViewport();
});

test("a request for questions keeps its place until it is dealt with", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/question-supply-requests");
  await expect(page.getByText("共 2 条")).toBeVisible();
  const request = page.getByRole("row", { name: /light/ });
  await backend.fail({ name: "QuestionSupplyRequest.update", status: 400, body: { ok: false } });
  await request.getByRole("button", { name: "标记已补充" }).click();
  await expect(request).toContainText("待补充");
  await request.getByRole("button", { name: "标记已补充" }).click();
  await expect(request).toBeHidden();
  await page.getByLabel("状态").selectOption("all");
  await expect(request).toContainText("已补充");
  await request.getByRole("button", { name: "重新打开" }).click();
  await expect(request).toContainText("待补充");

  await page.goto("/admin/database-readiness");
  await expect(page.getByText("103,976")).toBeVisible();
  await backend.fail({
    name: "databaseReadinessService",
    status: 503,
    body: { ok: false, error: "down" },
  });
  await page.getByRole("button", { name: "Refresh" }).click();
  await expect(page.getByRole("alert")).toHaveText("down");
  await expect(page.getByText("103,976")).toBeHidden();
});

test("the stored cache is shown, emptied after a question, and filled anew", async ({ page }) => {
  await page.goto("/words/word_light");
  await expect(page.getByRole("heading", { name: "light" })).toBeVisible();
  // Snapshots are written when nobody has pressed anything for a while.
  await page.waitForTimeout(5000);
  await page.goto("/admin/cache");
  const metric = (label: string) => page.getByText(label, { exact: true }).locator("..");
  await expect(metric("Persisted cache exists")).toContainText("yes");
  await expect(metric("word cache count")).toContainText("1");
  page.once("dialog", (dialog) => void dialog.dismiss());
  await page.getByRole("button", { name: "清空本地缓存" }).click();
  await expect(metric("Persisted cache exists")).toContainText("yes");
  page.once("dialog", (dialog) => void dialog.accept());
  await page.getByRole("button", { name: "清空本地缓存" }).click();
  await expect(metric("word cache count")).toContainText("0");
  await page.getByRole("button", { name: "清空请求统计" }).click();
  await expect(metric("当前会话请求总数")).toContainText("0");
});
