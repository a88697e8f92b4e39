import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a template is written, looked at without running its scripts, and mailed by a plan", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/email");
  await page.getByRole("tab", { name: /^Templates/ }).click();
  await page.getByLabel("Internal Key").fill("spring");
  await page.getByLabel("Display Name").fill("春季问候");
  await page.getByLabel("Subject").fill("{{user_name}}，春天好");
  await page
    .getByLabel("HTML Body（源码）")
    .fill("<h1>春天好，{{user_name}}</h1><script>document.body.textContent = 'ran'</script>");
  await page.getByLabel(/^Template Variables/).fill('[{"key":"user_name","required":true}]');
  await page.getByLabel(/用户名称/).fill("<小林>");
  await page.getByRole("button", { name: "生成可视化预览" }).click();
  const frame = page.frameLocator('[title="Template HTML visual preview"]');
  await expect(frame.getByRole("heading", { name: "春天好，<小林>" })).toBeVisible();
  await page.getByRole("button", { name: "创建 Template" }).dblclick();
  await expect(page.getByRole("heading", { name: "编辑 spring" })).toBeVisible();
  await expect(page.getByLabel(/用户名称/)).toHaveValue("<小林>");
  expect(await backend.calls("adminEmailService.createTemplate")).toHaveLength(1);

  await page.getByRole("tab", { name: /^Plans/ }).click();
  await page.getByRole("button", { name: "创建 Plan" }).click();
  await page.getByLabel("Plan Name").fill("Spring letter");
  await expect(page.getByLabel(/^Plan Key/)).toHaveValue("spring_letter");
  await page.getByLabel(/^Template Key/).fill("spring");
  await page
    .getByLabel(/^Manual recipients/)
    .fill("Free@example.com; quiet@example.com\nlost@unreachable.example");
  // The hour was typed into the year. Sent without a time, the mail might leave at once.
  await page.getByLabel("Scheduled At").fill("202710-03-04T03:00");
  await page.getByRole("button", { name: "创建 Plan" }).click();
  await expect(page.getByText("请输入完整的日期和时间")).toBeVisible();
  await page.getByLabel("Scheduled At").fill("");
  await page.getByRole("button", { name: "创建 Plan" }).click();
  const plan = page.getByRole("row", { name: /Spring letter/ });
  await backend.fail({ name: "adminEmailService.executePlan", status: 500, applied: true });
  await plan.getByRole("button", { name: "执行" }).click();
  await expect(page.getByText(/Plan 可能已经开始执行/)).toBeVisible();
  await expect(page.getByText(/sent 0 · failed 0/)).toBeVisible();
  await expect(plan).toContainText("0/3 sent");

  await page.getByRole("tab", { name: /^Outbox/ }).click();
  await page.getByPlaceholder("邮箱地址").fill(" quiet@example.com ");
  await page.getByRole("button", { name: "手动抑制" }).click();
  await expect(page.getByRole("button", { name: "解除" })).toBeVisible();
  const sending = page.getByRole("button", { name: /^发送总开关/ });
  await sending.click();
  await expect(sending).toHaveText("发送总开关：已停用");
  const sweep = page.getByRole("button", { name: "立即扫描发送" });
  await sweep.click();
  await expect(page.getByText("未执行：email_sending_disabled")).toBeVisible();
  await sending.click();
  await sweep.click();
  await expect(page.getByText("扫描完成：认领 3，成功 1，重试 1，永久失败 0")).toBeVisible();
  await sweep.click();
  const mail = (address: string) =>
    page.getByRole("row", { name: new RegExp(`Spring.*${address}|${address}.*Spring`) });
  await expect(mail("quiet@")).toContainText("cancelled");
  await expect(mail("lost@")).toContainText("permanently_failed");
  await mail("lost@").getByRole("button", { name: "重试" }).click();
  await expect(mail("lost@")).toContainText("queued");

  await mail("free@").getByRole("button", { name: "查看邮件" }).click();
  const letter = page.getByRole("dialog", { name: "Rendered Email 详情" });
  await expect(letter.getByText("林晓，春天好")).toBeVisible();
  await letter.getByRole("button", { name: "关闭详情" }).click();
  await expect(letter).toBeHidden();
});

test("a template is stored once, with what a colleague has changed in it since it was listed", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/email");
  await page.getByRole("tab", { name: /^Templates/ }).click();
  const entry = page.getByRole("button", { name: /^邮箱验证/ });
  await entry.waitFor();
  const change = { template_key: "email_verification", html_body: "<p>{{link}}</p>" };
  await backend.ask("adminEmailService", { action: "updateTemplate", ...change });
  await entry.click();
  await page.getByLabel("Subject").fill("欢迎");
  // Playwright answers "no" to the question whether to leave it unsaved.
  await page.getByRole("link", { name: "Learn" }).click();
  await expect(page.getByLabel("HTML Body（源码）")).toHaveValue("<p>{{link}}</p>");
  await page.getByRole("button", { name: "保存修改" }).click();
  await page.waitForTimeout(200);
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await expect(page.getByText("Template 已更新")).toBeVisible();
  await page.waitForTimeout(300);
  const [, ...saves] = await backend.calls("adminEmailService.updateTemplate");
  expect(saves).toMatchObject([{ payload: { ...change, subject: "欢迎" } }]);
});

test("a long queue leaves what follows it in reach; what cannot be read is neither empty nor off", async ({
  page,
  backend,
}) => {
  const recipients = Array.from({ length: 90 }, (_, index) => `reader${index}@example.com`);
  const plan = { plan_key: "long", template_key: "email_verification", recipients };
  await backend.ask("adminEmailService", { action: "createPlan", ...plan });
  await backend.ask("adminEmailService", { action: "executePlan", plan_key: "long" });
  const body = { message: "Out of order" };
  await backend.fail({ name: "adminEmailService.listSuppressions", status: 400, body });
  await backend.fail({ name: "adminPointsService.listFeatureFlags", status: 400, body });
  await page.goto("/admin/email-outbox");
  await expect(page.getByText("Out of order")).toHaveCount(2);
  await expect(page.getByText("抑制名单为空")).toBeHidden();
  await expect(page.getByRole("button", { name: /^发送总开关/ })).toBeHidden();
  await page.getByRole("button", { name: "Retry" }).first().click();
  await expect(page.getByRole("button", { name: "发送总开关：已启用" })).toBeVisible();

  await page.getByPlaceholder("邮箱地址").focus();
  // Rows that come in above would push it away within that time.
  await page.waitForTimeout(500);
  await expect(page.getByPlaceholder("邮箱地址")).toBeInViewport();
});

test("a slow double press lifts one suppression, and not that of the row that moves up", async ({
  page,
  backend,
}) => {
  for (const recipient_email of ["one@example.com", "two@example.com"]) {
    await backend.ask("adminEmailService", { action: "addSuppression", recipient_email });
  }
  await page.goto("/admin/email-outbox");
  const release = page.getByRole("button", { name: "解除" });
  await expect(release).toHaveCount(2);
  await release.first().click();
  await page.waitForTimeout(200);
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await expect(release).toHaveCount(1);
  await page.waitForTimeout(300);
  expect(await backend.calls("adminEmailService.removeSuppression")).toHaveLength(1);
});

test("a backend without delivery logs shows the providers' events", async ({ page, backend }) => {
  await backend.fail({
    name: "adminEmailService.listDeliveryLogs",
    times: 9,
    status: 400,
    body: { error: "Unknown action: listDeliveryLogs" },
  });
  await page.goto("/admin/email");
  await page.getByRole("tab", { name: /^Delivery Logs/ }).click();
  await expect(page.getByText("兼容现有 listDeliveryEvents")).toBeVisible();
  await expect(page.getByText("没有匹配的投递日志")).toBeVisible();
});

test("a provider keeps its key, its place when the priority is emptied, and what a colleague has set", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/email-providers");
  await page.getByRole("button", { name: "编辑" }).waitFor();
  const change = { provider_key: "smtp2go_primary", enabled: false };
  await backend.ask("adminEmailService", { action: "setProviderEnabled", ...change });
  await page.getByRole("button", { name: "编辑" }).click();
  await expect(page.getByRole("checkbox", { name: /启用为全局发送/ })).not.toBeChecked();
  await page.getByLabel(/^Priority/).fill("");
  await page.getByLabel(/^API Key/).fill("  ");
  await page.getByRole("button", { name: "保存" }).click();
  await expect(page.getByText("Provider 已保存")).toBeVisible();
  const [save] = await backend.calls("adminEmailService.updateProvider");
  expect(save?.payload).toMatchObject({ priority: 100, enabled: false });
  expect(save?.payload).not.toHaveProperty("api_key");
});

test("a double press is one press, for the row that it was meant for", async ({
  page,
  backend,
}) => {
  const recipients = ["a@unreachable.example", "b@unreachable.example"];
  const plan = { plan_key: "once", name: "Once", template_key: "email_verification", recipients };
  await backend.ask("adminEmailService", { action: "createPlan", ...plan });
  for (const recipient_email of ["c@example.com", "d@example.com"]) {
    await backend.ask("adminEmailService", { action: "addSuppression", recipient_email });
  }
  await page.goto("/admin/email");
  await page.getByRole("tab", { name: /^Plans/ }).click();
  const row = page.getByRole("row", { name: /Once/ });
  await row.getByRole("button", { name: "执行" }).dblclick({ delay: 100 });
  await expect(page.getByText(/^Plan 已提交执行/)).toBeVisible();
  await expect(page.getByText("0/2 sent")).toBeVisible();

  await page.getByRole("tab", { name: /^Outbox/ }).click();
  const sweep = page.getByRole("button", { name: "立即扫描发送" });
  await sweep.click();
  await expect(page.getByText("重试 2，永久失败 0")).toBeVisible();
  await sweep.click();
  await expect(page.getByText("重试 0，永久失败 2")).toBeVisible();
  await page.getByRole("combobox", { name: "状态" }).click();
  await page.getByRole("option", { name: "永久失败" }).click();
  await expect(page.getByRole("button", { name: "重试" })).toHaveCount(2);
  await page.getByRole("button", { name: "重试" }).first().dblclick({ delay: 100 });
  await expect(page.getByRole("button", { name: "重试" })).toHaveCount(1);
  await page.getByRole("button", { name: "解除" }).first().dblclick({ delay: 100 });
  // With the two addresses that mail did not reach.
  await expect(page.getByRole("button", { name: "解除" })).toHaveCount(3);
  await page.getByRole("tab", { name: /^Plans/ }).click();
  await expect(row).toContainText("1 failed");

  const calls = async (action: string) =>
    (await backend.calls(`adminEmailService.${action}`)).length;
  expect([await calls("executePlan"), await calls("retryEmail")]).toEqual([1, 1]);
  expect(await calls("removeSuppression")).toBe(1);
});
