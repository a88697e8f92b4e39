import { expect, test } from "./support";

test("moderating discussions: filters stand in the address, and a deletion is sent once", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await page.goto("/admin/discussions?type=root");
  const rows = page.getByRole("table").getByRole("row");
  await expect(rows.nth(1)).toContainText("主题");
  const before = await rows.count();

  await page.getByLabel("状态").selectOption("deleted");
  await expect(page).toHaveURL(/type=root&status=deleted$/);
  await page.reload();
  await expect(page.getByLabel("状态")).toHaveValue("deleted");
  await page.setViewportSize({ width: 1280, height: 400 });
  await page.evaluate(() => window.scrollTo(0, 20));
  await page.getByLabel("状态").selectOption("all");
  await expect(rows).toHaveCount(before);
  expect(await page.evaluate(() => window.scrollY)).toBe(20);

  await rows.nth(1).getByRole("button", { name: "删除" }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "删除" }).dblclick();
  await expect(page.getByRole("region").getByText("已删除")).toBeVisible();
  await expect(rows.nth(1).getByRole("button", { name: "恢复" })).toBeEnabled();
  expect(await backend.calls("wordDiscussionService.delete")).toHaveLength(1);

  await backend.fail({ name: "wordDiscussionService", times: 2 });
  await page.getByPlaceholder(/搜索/).fill("  bridge ");
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page).toHaveURL(/search=bridge$/);
  await expect(rows.nth(1)).toBeVisible();
});

test("settings are saved as a whole, and a failed save keeps what was typed", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await page.goto("/admin/marketing-tracking");
  const save = page.getByRole("button", { name: "保存配置" });
  await expect(save).toBeDisabled();
  await page.getByRole("switch", { name: "启用 Google Tag" }).click();
  await expect(page.getByRole("alert")).toHaveText(/至少填写一个/);
  await page.getByLabel("Google Ads Tag ID").fill("aw-12345678");
  await page.route("**/admin/settings", (route) => route.abort(), { times: 1 });
  await save.click();
  await expect(page.getByText(/没有收到服务器的回复/)).toBeVisible();
  await expect(page.getByLabel("Google Ads Tag ID")).toHaveValue("AW-12345678");
  await save.click();
  await expect(page.getByText("广告与分析配置已保存")).toBeVisible();
  await expect(save).toBeDisabled();
  await expect(page.getByText("admin@example.com")).toBeVisible();
});

test("what could not be read is neither missing nor off", async ({ page, backend }) => {
  await backend.signIn("admin");
  for (const [address, tab, call, falsehood] of [
    ["resellers", "", "adminResellerService.getEntitlementKeyStatus", /尚未配置密钥/],
    ["store", "", "adminEntitlementsService.listRegistrationGiftSettings", "已关闭"],
    ["email", "Templates", "adminEmailService.listTemplates", /^暂无 Template/],
    ["email", "Plans", "adminEmailService.listPlans", "暂无 Email Plan"],
  ] as const) {
    await backend.fail({ name: call, status: 400 });
    await page.goto(`/admin/${address}`);
    if (tab) await page.getByRole("tab", { name: tab }).click();
    await expect(page.getByRole("button", { name: /^(Retry|重试)$/ })).toBeVisible();
    await expect(page.getByText(falsehood)).toBeHidden();
  }
});
