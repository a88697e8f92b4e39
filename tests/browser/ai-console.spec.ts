import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a provider's key is sent once, and its address changes only with a question", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/ai-providers");
  const key = page.getByLabel("API Key：deepseek");
  await key.fill("sk-very-secret-9876");
  await page.getByRole("button", { name: "保存 Key" }).click();
  await expect(page.getByText("已配置 ••••9876")).toBeVisible();
  await expect(key).toHaveValue("");

  const questions: string[] = [];
  const answers = [false, true, false];
  page.on("dialog", (dialog) => {
    questions.push(dialog.message());
    return answers.shift() ? dialog.accept() : dialog.dismiss();
  });
  const url = page.getByLabel(/^Base URL（留空使用默认：https:\/\/api.deepseek/);
  await url.fill("https://proxy.example/v1");
  const saveUrl = page.getByRole("button", { name: "保存 URL", disabled: false });
  await saveUrl.click();
  expect(await backend.calls("manageAIProviders.save_provider")).toHaveLength(0);
  await saveUrl.click();
  await expect(page.getByText("已保存 Provider 设置")).toBeVisible();
  const [save] = await backend.calls("manageAIProviders.save_provider");
  expect(save?.payload).toMatchObject({ confirm_base_url_change: true });
  expect(questions[0]).toContain("https://proxy.example/v1");

  await page.getByLabel("标识（小写 slug）").last().fill("half_typed");
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect(page).toHaveURL(/ai-providers$/);
  expect(questions).toHaveLength(3);
  const stored = await page.evaluate(() =>
    JSON.stringify([Object.entries(localStorage), Object.entries(sessionStorage)]),
  );
  expect(stored).not.toContain("very-secret");
});

test("a task gets a model once, and a prompt through its gate", async ({ page, backend }) => {
  await page.goto("/admin/ai-settings");
  const name = page.getByLabel("Model", { exact: true });
  const save = page.getByRole("button", { name: "保存模型配置" });
  // The second one is stored, but its reply gets lost.
  for (const model of ["gpt-new", "gpt-lost"]) {
    if (model === "gpt-lost") {
      await backend.fail({ name: "manageAITaskConfig.save_model", status: 502, applied: true });
    }
    await page.getByRole("button", { name: "添加模型" }).click();
    await name.fill(model);
    await save.click();
    await expect(page.getByRole("button", { name: new RegExp(model) })).toBeVisible();
    await expect(name).toBeEnabled();
    await save.click();
    await expect(name).toBeEnabled();
  }
  const models = (await backend.calls("manageAITaskConfig.save_model")).map(
    ({ payload }) => payload.model as { model_id: string },
  );
  expect(models.map(({ model_id }) => Boolean(model_id))).toEqual([false, true, false, true]);

  const template = page.getByLabel("用户 Prompt 模板");
  const note = page.getByLabel("变更说明（必填）");
  await template.fill("No variable here.");
  await note.fill("试一试");
  await page.getByRole("button", { name: "保存为草稿" }).click();
  await expect(page.getByText("草稿：v2")).toBeVisible();
  await note.fill("发布");
  await page.getByRole("button", { name: "发布所选草稿" }).click();
  await expect(page.getByText("发布门禁未通过：缺少变量 word")).toBeVisible();
  await expect(template).toHaveValue("No variable here.");

  // A colleague's draft does not take the place of what is being written.
  await template.fill("Half a thought about {{word}}");
  const prompt = { system_prompt: "", user_prompt_template: "Theirs", change_note: "-" };
  const task_key = "wordsense_generation";
  await backend.ask("manageAITaskConfig", { action: "save_prompt", task_key, prompt });
  await save.click();
  await expect(page.getByText("草稿：v3")).toBeVisible();
  await expect(template).toHaveValue("Half a thought about {{word}}");
  // Nor does the form of a model keep what a colleague has changed there.
  const model = { ...models.at(-1), max_tokens: 999 };
  await backend.ask("manageAITaskConfig", { action: "save_model", task_key, model });
  await name.fill("gpt-renamed");
  await note.fill("写完了");
  await page.getByRole("button", { name: "保存为草稿" }).click();
  await expect(page.getByLabel("Prompt 版本")).toHaveValue("v4");
  await expect(page.getByLabel("Max Tokens")).toHaveValue("999");
  await expect(name).toHaveValue("gpt-renamed");

  await page.getByLabel("Prompt 版本").selectOption("v1");
  await note.fill("回到 v1");
  await backend.ask("manageAITaskConfig", { action: "save_prompt", task_key, prompt });
  await save.click();
  await expect(page.getByText("草稿：v5")).toBeVisible();
  await expect(page.getByLabel("Prompt 版本")).toHaveValue("v1");
  await expect(note).toHaveValue("回到 v1");
});

test("half a number is not sent as no limit", async ({ page, backend }) => {
  await page.goto("/admin/ai-settings");
  await page.getByRole("tab", { name: "讨论区 AI 回复" }).click();
  await page.getByLabel("余额上限").pressSequentially("5e");
  await page.getByRole("button", { name: "保存额度设置" }).click();
  await expect(page.getByText("请输入数字")).toBeVisible();
  expect(await backend.calls("manageDiscussionAiQuota.set")).toHaveLength(0);
});

test("an official price is applied as a new version", async ({ page, backend }) => {
  await page.goto("/admin/ai-settings");
  await page.getByRole("tab", { name: "模型能力与价格" }).click();
  const check = page.getByRole("button", { name: "检查价格更新" });
  const body = { ok: true, data: { diff: { rows: null } } };
  await backend.fail({ name: "manageAIModelCapabilities.check_price_updates", status: 200, body });
  await check.click();
  await expect(page.getByText("已注册价格与官方源全部一致（0 行核对通过）。")).toBeVisible();
  await check.click();
  await page.getByRole("button", { name: "应用官方价" }).click();
  const output = page.getByLabel("输出 $/M", { exact: true });
  await expect(output).toHaveValue("2");
  // After a refusal the administrator goes on where he was.
  await backend.fail({ name: "manageAIModelCapabilities.save_price", status: 400, delayMs: 200 });
  await output.press("Enter");
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await expect(output).toBeFocused();
  await backend.fail({ name: "manageAIModelCapabilities.list", delayMs: 800 });
  await page.getByRole("button", { name: "保存为新版本" }).click();
  await expect(page.getByText("新价格版本已保存，原版本已自动失效")).toBeVisible();
  // The next version begins with this one, and not with what the table showed before.
  await page
    .getByRole("row", { name: /gpt-4.1-mini.*共/ })
    .getByRole("button", { name: "编辑" })
    .click();
  await expect(page.getByLabel("输出 $/M", { exact: true })).toHaveValue("2");
  await page.getByRole("button", { name: "取消编辑" }).click();
  await expect(page.getByText("v2 / 共2")).toBeVisible();
  const [saved] = await backend.calls("manageAIModelCapabilities.save_price");
  expect(saved?.payload.price).toMatchObject({
    input_price_microusd_per_million: 400_000,
    output_price_microusd_per_million: 2_000_000,
  });
});

test("billing is switched with the exact phrase, and refused with reasons", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/ai-settings");
  await page.getByRole("tab", { name: "语音 AI API 设置" }).click();
  await page.getByRole("button", { name: "影子计费模式" }).click();
  await expect(page.getByText("范围：全部用户（global）")).toBeHidden();
  await page.getByLabel(/^Canary 账户邮箱/).fill("nobody@example.com");
  await page.getByRole("button", { name: "开启 Canary 强制计费" }).click();
  await expect(page.getByRole("alert")).toHaveText("canary 账户不存在；规则未就绪：monthly");
  const phrase = page.getByPlaceholder("ENFORCE GLOBAL BILLING");
  const enforce = page.getByRole("button", { name: "开启全局强制计费" });
  await phrase.fill("ENFORCE GLOBAL BILLING ");
  await expect(enforce).toBeDisabled();
  await phrase.fill("ENFORCE GLOBAL BILLING");
  await enforce.click();
  await expect(page.getByText("范围：全部用户（global）")).toBeVisible();

  await page.getByLabel("停顿（毫秒）").fill("1500");
  await page.getByLabel("停顿（毫秒）").press("Enter");
  await expect(page.getByText(/当前生效：1500ms/)).toBeVisible();
  await page.getByRole("button", { name: "恢复默认" }).click();
  await expect(page.getByText("当前生效：1200ms（默认值）")).toBeVisible();

  // A reply without the settings does not empty the list, which would be saved next.
  const name = "manageVoicePracticeSettings.set_consumption_tiers";
  await backend.fail({ name, status: 200, applied: true, body: { ok: true, data: {} } });
  await page.getByLabel("等级名称").first().fill("很低");
  await page.getByLabel("等级名称").first().press("Enter");
  await expect(page.getByText("消耗等级已保存")).toBeVisible();
  await expect(page.getByLabel("等级名称")).toHaveCount(3);

  // What a colleague stores meanwhile is in the editors when their tab is opened again.
  await page.getByRole("tab", { name: "调用日志与诊断" }).click();
  const probe = { action: "set_audio_impression_probe", probe_text: "How did they sound?" };
  await backend.ask("manageVoicePracticeSettings", probe);
  await page.getByRole("tab", { name: "语音 AI API 设置" }).click();
  const editor = page.getByRole("textbox", { name: "RTV closing question: pronunciation" });
  await expect(editor).toHaveValue(probe.probe_text);
});

test("a voice profile that sounds different gets a new version", async ({ page, backend }) => {
  await page.goto("/admin/ai-settings");
  await page.getByRole("tab", { name: "TTS / 音频资产" }).click();
  const save = page.getByRole("button", { name: "保存", disabled: false });
  await page.getByLabel("语速").first().fill("1.2");
  await save.click();
  await expect(page.getByText(/版本已自动升至/)).toBeVisible();
  // Saved again after a lost answer, it keeps the version that has its new sound.
  await backend.fail({ name: "manageTtsRouting.save_voice_profile", status: 502, applied: true });
  await page.getByLabel("语速").first().fill("1.4");
  const version = page.getByLabel("Generation Version").first();
  await save.click();
  await expect(version).toHaveValue("v1+1+1");
  await save.click();
  await expect(page.getByText("声音配置已保存", { exact: true })).toBeVisible();
  await expect(version).toHaveValue("v1+1+1");
  await page.getByRole("tab", { name: "调用日志与诊断" }).click();
  await expect(page.getByLabel("Prompt Text")).toHaveValue("Write the senses of bridge.");
});
