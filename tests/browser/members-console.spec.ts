/*
 * Works through the admin pages for users, membership capabilities and tracking settings as an
 * administrator, with a simulated backend that is told to refuse chosen calls. The tests act on
 * the page and then compare the visible result, and in places the payloads that the backend
 * received. A registered failure answers one call unless times says otherwise, so the next attempt
 * reaches the backend's ordinary behaviour. Several tests build on the state left by their own
 * earlier steps, such as the user created at the start, and their steps cannot be reordered
 * freely.
 */
import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a member is created, promoted, and cancelled with the reason that the backend demands", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/users");
  await page.getByRole("button", { name: "新建用户" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("邮箱").fill("new@example.com");
  await dialog.getByLabel("初始密码").fill("short");
  await dialog.getByRole("button", { name: "创建" }).click();
  expect(await backend.calls("auth/admin/users")).toHaveLength(1);
  await dialog.getByLabel("初始密码").fill("long enough");
  await dialog.getByRole("button", { name: "创建" }).dblclick();
  await expect(page.getByText("用户已创建")).toBeVisible();

  const row = page.getByRole("row", { name: /new@example.com/ });
  await row.getByRole("button", { name: "注册会员" }).click();
  // A registered member has no membership to take away, so the button is not offered.
  await expect(dialog.getByRole("button", { name: "取消会员" })).toBeHidden();
  await dialog.getByLabel("会员等级").selectOption("paid_member");
  await dialog.getByRole("button", { name: "开通 / 更新" }).click();
  await expect(row).toContainText("付费会员");

  // What was paid for by a card is not taken away without a word.
  const email = "new@example.com";
  // Changes the stored user directly, so that the membership now counts as bought with a card and
  // the backend will ask for a reason.
  await backend.records("User", { email }, { membership_source: "membership_card" });
  await row.getByRole("button", { name: /付费会员/ }).click();
  // The level is not preselected when the dialog opens, so a level has to be chosen before one can
  // be granted.
  await expect(dialog.getByLabel("会员等级")).toHaveValue("");
  // This first attempt goes out without a reason. The backend's refusal is what brings up the
  // field for it.
  await dialog.getByRole("button", { name: "取消会员" }).click();
  await expect(dialog).toContainText("取消前请填写理由");
  await expect(dialog.getByLabel("撤销理由")).toBeFocused();
  const confirm = dialog.getByRole("button", { name: "确认撤销" });
  // Spaces alone are no reason, so the button stays disabled.
  await dialog.getByLabel("撤销理由").fill("   ");
  await expect(confirm).toBeDisabled();
  await dialog.getByLabel("撤销理由").fill(" 用户申请退款 ");
  await confirm.click();
  await expect(row).toContainText("注册会员");
  const calls = await backend.calls(
    `auth/admin/users/${encodeURIComponent(email)}/membership/cancel`,
  );
  // The first payload is the attempt without a reason, the second the confirmed one. The spaces
  // typed around the reason are gone.
  expect(calls.map(({ payload }) => payload)).toEqual([{}, { reason: "用户申请退款" }]);

  const userCall = `auth/admin/users/${encodeURIComponent(email)}`;
  // A refusal can be an HTTP error or a reply with status 200 whose body says ok: false. The first
  // has no body here, so the text expected for it is the simulated backend's own "Simulated
  // failure".
  const refusals = [{ status: 500 }, { status: 200, body: { ok: false, error: "最后一位管理员" } }];
  for (const refusal of refusals) {
    await backend.fail({ name: userCall, ...refusal });
    await row.getByLabel(/角色/).selectOption("admin");
    await expect(page.getByText(refusal.body?.error ?? "Simulated failure")).toBeVisible();
    // The select goes back to the role that is still stored, not the one just picked.
    await expect(row.getByLabel(/角色/)).toHaveValue("user");
  }
});

test("a refusal that comes after its dialog was closed is told, and the next one begins anew", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/users");
  const row = page.getByRole("row", { name: /paid@example.com/ });
  const dialog = page.getByRole("dialog");
  const user = `auth/admin/users/${encodeURIComponent("paid@example.com")}`;
  const refuse = (path: string, error: string) =>
    backend.fail({ name: `${user}/${path}`, status: 400, body: { ok: false, error } });

  await refuse("reset-password", "密码太常见");
  // Holds the request until the dialog is gone, so the refusal is certain to come too late for it.
  // Then fallback() passes the request on to a handler registered earlier instead of sending it
  // straight to the network.
  await page.route("**/reset-password", async (route) => {
    await dialog.waitFor({ state: "hidden" });
    await route.fallback();
  });
  await row.getByRole("button", { name: "重置密码" }).click();
  await dialog.getByLabel("新密码").fill("password");
  await dialog.getByRole("button", { name: "重置密码" }).click();
  await dialog.getByRole("button", { name: "Close" }).click();
  // With no dialog left to show it, the refusal appears among the notifications.
  await expect(page.getByLabel("Notifications").getByText("密码太常见")).toBeVisible();
  await row.getByRole("button", { name: "重置密码" }).click();
  // Neither the password typed before nor the old refusal may turn up when the dialog is opened
  // again.
  await expect(dialog.getByLabel("新密码")).toHaveValue("");
  await expect(dialog.getByRole("alert")).toBeHidden();
  await dialog.getByRole("button", { name: "Close" }).click();

  await refuse("membership", "等级已停用");
  await refuse("membership/cancel", "订阅仍在续费");
  await row.getByRole("button", { name: /付费会员/ }).click();
  await dialog.getByLabel("会员等级").selectOption("premium_member");
  await dialog.getByRole("button", { name: "开通 / 更新" }).click();
  await expect(dialog.getByRole("alert")).toHaveText("等级已停用");
  await dialog.getByRole("button", { name: "取消会员" }).click();
  // The alert holds this text alone, so the second refusal has replaced the first.
  await expect(dialog.getByRole("alert")).toHaveText("订阅仍在续费");
});

test("an administrator sees what he has changed of his own account", async ({ page }) => {
  await page.goto("/admin/users");
  // The ^ ties the match to the start of the row's name, so a row that merely mentions this
  // address further on is not taken.
  const own = page.getByRole("row", { name: /^admin@example.com/ });
  await own.getByRole("button", { name: /的姓名/ }).click();
  await page.getByLabel("姓名", { exact: true }).fill("管理者");
  await page.getByRole("button", { name: "保存" }).click();
  // The banner is outside the table and has to follow the change without a reload.
  await expect(page.getByRole("banner")).toContainText("管理者");
  await own.getByRole("button", { name: /会员/ }).click();
  await page.getByLabel("会员等级").selectOption("premium_member");
  await page.getByLabel("时长").selectOption("lifetime");
  await page.getByRole("button", { name: "开通 / 更新" }).click();
  await page
    .getByRole("banner")
    .getByRole("button", { name: /管理者/ })
    .click();
  await page.getByRole("menuitem", { name: "Account" }).click();
  await expect(page.getByText("Source: Added by support").first()).toBeVisible();
  // A lifetime membership has no end, so no date may be shown.
  await expect(page.getByText(/^Valid until/)).toBeHidden();
  await page.goBack();
  await own.getByLabel(/角色/).selectOption("user");
  // Giving up his own admin role closes the page to him at once.
  await expect(page.getByText("This page is for administrators only")).toBeVisible();
});

test("capabilities are edited cell by cell; what could not be saved stays to be tried again", async ({
  page,
  backend,
}) => {
  // Set for two calls, so that one repeated request does not hide the failure.
  await backend.fail({ name: "adminPointsService.listRewardRules", times: 2 });
  await page.goto("/admin/membership-capabilities");
  await expect(page.getByText("奖励规则加载失败")).toBeVisible();
  // While the rules could not be loaded, no code may be reported as missing from them.
  await expect(page.getByText(/规则未找到/)).toBeHidden();
  const limit = page.getByLabel("每日新增单词：registered_member");
  await expect(limit).toHaveValue("3");
  await limit.fill("five");
  await limit.blur();
  await expect(page.getByText("请输入数字，或留空表示不限")).toBeVisible();
  // Text that is not a number is refused on the page and the stored value returns, unlike a failed
  // save below, which keeps what was typed.
  await expect(limit).toHaveValue("3");

  await backend.fail({ name: "membershipCapabilityService.updateTierCapability" });
  await limit.fill("5");
  await limit.blur();
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await expect(limit).toHaveValue("5");
  // Nothing is typed here. Leaving the cell again is enough to send the value that was not saved.
  await limit.focus();
  await limit.blur();
  await expect
    .poll(
      async () => (await backend.calls("membershipCapabilityService.updateTierCapability")).length,
    )
    .toBe(2);

  // Chosen by its label; the value behind it is "yes", which is what the select reports after the
  // reload.
  await page.getByLabel("单词讨论区：registered_member").selectOption("是");
  await page.reload();
  await expect(limit).toHaveValue("5");
  await expect(page.getByLabel("单词讨论区：registered_member")).toHaveValue("yes");
  await page.getByLabel("分类").selectOption("语音");
  const rule = page.getByLabel("语音点数规则：paid_member");
  await rule.fill("voice_yearly");
  await rule.blur();
  await expect(page.getByText("规则未找到：voice_yearly")).toBeVisible();
  await page.getByLabel("状态", { exact: true }).selectOption("deprecated");
  await expect(page.getByText("没有匹配的权限项")).toBeVisible();
});

test("the settings of the tag open with a partial record and take a correction in the middle", async ({
  page,
  backend,
}) => {
  const name = "marketing-tracking/admin/settings";
  const settings = { google_ads_tag_id: "AW-123456", ga4_measurement_id: null, region: "eu" };
  // Here fail() does not simulate a failure: with status 200 it supplies a prepared answer, a
  // record with only three settings.
  await backend.fail({ name, status: 200, body: { ok: true, settings } });
  await page.goto("/admin/marketing-tracking");
  const measurement = page.getByLabel("GA4 Measurement ID");
  await measurement.fill(" G-1234 ");
  // From the end of " G-1234 " three steps left pass the space, the 4 and the 3, so the letters go
  // in after the 2. They are turned into capitals while typing, and the cursor must stay put: if
  // it jumped to the end after the first letter, the result would be " G-12A34 B".
  for (let step = 0; step < 3; step++) await measurement.press("ArrowLeft");
  await measurement.pressSequentially("ab");
  await expect(measurement).toHaveValue(" G-12AB34 ");
  // By a colleague, meanwhile.
  const changed = { ...settings, google_ads_tag_id: "AW-654321" };
  await backend.fail({ name, status: 200, body: { ok: true, settings: changed } });
  await page.getByRole("button", { name: "保存配置" }).click();
  await expect(page.getByText("广告与分析配置已保存")).toBeVisible();
  // The last call is the save. It carries the colleague's new tag id together with the trimmed
  // measurement id, so an edit of one field does not write back an outdated value of another.
  const sent = (await backend.calls(name)).at(-1)?.payload.settings;
  expect(sent).toMatchObject({ ...changed, ga4_measurement_id: "G-12AB34" });
});
