/*
 * Works through the admin pages for scene drafts, learner profiles, voice roles and the speech
 * lab, signed in as an admin. Much of it is about what happens between reading and saving: a
 * colleague saves first, a reply is slow or lost, or a list cannot be read. For that, the tests
 * call the backend beside the page or set faults, and then compare the form on the screen with the
 * last payload logged.
 */
import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

/**
 * The two speaker roles, guest and clerk, stand in different parts of the draft, and both have to
 * be found: the form for the new pack shows two role keys.
 */
const DRAFT = JSON.stringify({
  pack_key: "hotel.basic",
  situations: [{ situation_key: "sit01", title_zh: "办理入住" }],
  standalone_sentences: [{ speaker_role: "guest" }],
  dialogues: [{ turns: [{ speaker_role: "clerk", en: "Good evening." }] }],
});

test("a draft finds no pack, gets one, is imported and published", async ({ page, backend }) => {
  await page.goto("/admin/scene-drafts");
  const draft = page.getByRole("textbox", { name: "1. Draft v2 内容" });
  await draft.fill(DRAFT);
  const check = page.getByRole("button", { name: "预检（Dry Run）" });
  await check.click();
  const create = page.getByRole("button", { name: "创建并重新预检" });
  await expect(create).toBeDisabled();
  await page.getByLabel("中文标题（必填）").fill("在酒店");
  await expect(page.getByLabel("role_key", { exact: true })).toHaveCount(2);
  for (const [index, label] of ["客人", "前台"].entries()) {
    // The rows carry the same labels, so each field is found by its position.
    await page.getByLabel("中文标签").nth(index).fill(label);
    await page.getByLabel("音色").nth(index).selectOption({ index: 1 });
  }
  await create.click();
  const commit = page.getByRole("button", { name: "提交导入" });
  // Creating the pack repeats the dry run, so the import becomes possible without another click on
  // the check.
  await expect(commit).toBeEnabled();
  await expect(create).toBeHidden();
  await expect(page.getByText("将被新增")).toBeVisible();

  // Someone else is faster: the next dry run says so.
  await backend.ask("commitSceneDraft", {
    draft: { situations: [{ situation_key: "other" }] },
    pack_key: "hotel.basic",
    expected_draft_rev: 0,
    import_scope: "whole_pack",
  });
  // The page still sends the draft_rev of its own dry run, which the other import has made stale,
  // so nothing may be written.
  await commit.click();
  await expect(page.getByText("提交未生效：draft_rev 已变化，请重新预检")).toBeVisible();
  // The colleague's situation "other" is missing from this draft, so importing the whole pack
  // would delete it. The new dry run has to say so before the second click.
  await expect(page.getByText("危险：以下微场景及其全部内容将被删除")).toBeVisible();
  await commit.click();
  // After the import the draft and the pack agree, which leaves nothing to submit.
  await expect(page.getByRole("button", { name: "无需提交" })).toBeDisabled();

  const pack = page.getByRole("main").getByRole("listitem").filter({ hasText: "hotel.basic" });
  await pack.getByRole("button", { name: "发布" }).click();
  await pack.getByRole("button", { name: "确认发布" }).click();
  await expect(pack).toContainText("published");
});

test("a learner's profile is corrected, and another's never shows in its place", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/learner-profiles");
  const email = page.getByLabel("Learner email");
  const lookUp = page.getByRole("button", { name: "Look up profile" });
  await email.fill("paid@example.com");
  await lookUp.click();
  await expect(page.getByText("AI-inferred", { exact: true })).toBeVisible();
  await page.getByLabel("Edit value").first().selectOption("B2");
  await page.getByRole("button", { name: "Save" }).first().click();
  await expect(page.getByText("Saved as user-stated.")).toBeVisible();
  await expect(page.getByText("User-stated", { exact: true })).toBeVisible();

  // What was typed into another card is still there, and what has been deleted is not.
  const goal = page.getByRole("textbox", { name: "Edit value" }).first();
  // This stays unsaved while the other card is deleted below.
  await goal.fill("Move abroad");
  // Chosen but not saved: the deletion has to clear this choice along with the stored value.
  await page.getByLabel("Edit value").first().selectOption("C1");
  await page.getByRole("button", { name: "Delete" }).first().click();
  await expect(page.getByText("User-stated", { exact: true })).toBeHidden();
  await expect(page.getByLabel("Edit value").first()).toHaveValue("");
  await expect(goal).toHaveValue("Move abroad");

  // What is typed while a save is on its way stays.
  await backend.fail({ name: "adminLearnerProfileService.save_attribute", delayMs: 400 });
  const interests = page.getByRole("textbox", { name: "Edit value" }).last();
  await interests.fill("films");
  await page.getByRole("button", { name: "Save" }).last().click();
  await interests.fill("films, music");
  // The shorter text is the value just saved, which shows that the reply is in; the field must
  // still hold the longer one.
  await expect(page.getByText("films", { exact: true })).toBeVisible();
  await expect(interests).toHaveValue("films, music");

  // The right address does not wait for the mistyped one.
  await backend.fail({ name: "adminLearnerProfileService.get_learner", delayMs: 3000 });
  await email.fill("fere@example.com");
  await lookUp.click();
  await backend.fail({ name: "adminLearnerProfileService.get_learner", delayMs: 800 });
  await email.fill("free@example.com");
  // The limit of 1 second is well below the 3 seconds of the first lookup, so the button cannot
  // have waited for that reply.
  await expect(lookUp).toBeEnabled({ timeout: 1000 });
  await lookUp.click();
  // During the 800 ms of this lookup the former learner's profile must already be gone.
  await expect(page.getByText("Shared profile attributes")).toBeHidden();
  await expect(page.getByText("free@example.com")).toBeVisible();
  await expect(page.getByText("Not set", { exact: true })).toHaveCount(3);
});

test("a role is created, gets its stages, and can then be switched on", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/voice-roles");
  await page.getByRole("button", { name: "新建角色" }).click();
  // A role's row comes under the finger.
  await page.getByRole("button", { name: "取消" }).dblclick();
  // Can be clicked just when the double click above has not opened a role.
  await page.getByRole("button", { name: "新建角色" }).click();
  await page.getByRole("radio", { name: /^自由对话/ }).click();
  await page.getByRole("button", { name: "下一步" }).click();
  await page.getByLabel("角色名称（用户可见）").fill("Leo");
  const key = page.getByLabel("角色标识（永久，仅内部使用）");
  // The capital letters and the space break the rule for keys, so the first attempt has to be
  // refused with the form still open.
  await key.fill("Leo Live");
  await page.getByRole("button", { name: "创建", exact: true }).click();
  await expect(page.getByText("角色标识只能用小写字母、数字与下划线")).toBeVisible();
  await key.fill("leo_live");
  await page.getByRole("button", { name: "创建", exact: true }).click();

  await expect(page.getByRole("heading", { name: "Leo" })).toBeVisible();
  const enabled = page.getByRole("checkbox", { name: "已停用" });
  // Without its required stage the role cannot be switched on; saving the stage below removes this
  // bar.
  await expect(enabled).toBeDisabled();
  const stage = page.getByRole("form", { name: "实时对话 (A2A)" });
  await stage.getByLabel("供应商").selectOption("voice_openai_realtime");
  await stage.getByLabel("模型").selectOption("gpt-realtime-mini");
  await stage.getByLabel("声音 (Voice)").selectOption("ash");
  await stage.getByRole("button", { name: "保存此阶段" }).click();
  await expect(page.getByText("还缺必需阶段")).toBeHidden();
  await enabled.click();
  await page.getByRole("button", { name: "保存", exact: true }).click();
  await expect(page.getByText("角色信息已保存")).toBeVisible();
  // The log names a call by its service and its action.
  const [saved] = await backend.calls("voiceRoleProfileService.save_stage");
  expect(saved?.payload).toMatchObject({
    stageKey: "realtime_audio",
    execution: "provider",
    modelId: "gpt-realtime-mini",
    config: { voice: "ash" },
  });

  await page.getByLabel("Prompt", { exact: true }).fill("Be kind.  ");
  // The variable is added after the text, and the preview puts the admin's address in its place.
  // The two spaces typed before it match one in the check, since getByText treats runs of spaces
  // as one.
  await page.getByRole("button", { name: "{{user_name}}" }).click();
  await page.getByRole("button", { name: "预览变量" }).click();
  await expect(page.getByText("Be kind. admin@example.com")).toBeVisible();
  // Refused, the question leaves the prompt where it is.
  await page.getByRole("link", { name: "Learn" }).click();
  await expect(page.getByText("Be kind. admin@example.com")).toBeVisible();
  await page.getByRole("button", { name: "返回列表" }).click();
  await expect(page.getByText("Be kind. admin@example.com")).toBeVisible();
  // Playwright dismisses a dialog that has no listener, which is how the two attempts above were
  // refused. This listener has to be set before the click and serves one dialog.
  page.once("dialog", (question) => question.accept());
  await page.getByRole("button", { name: "返回列表" }).click();
  await expect(page.getByRole("button", { name: /Leo.*已启用/ })).toBeVisible();
});

test("what a colleague has changed in a role is not put back by a save of something else", async ({
  page,
  backend,
}) => {
  const service = "voiceRoleProfileService";
  const profileId = "role_mia_tutor";
  await page.goto("/admin/voice-roles");
  await page.getByRole("button", { name: /mia_tutor/ }).click();
  // This and the speed below stay unsaved while the colleague's changes are made.
  await page.getByLabel("简介").fill("New words");
  const speech = page.getByRole("form", { name: "语音合成 (TTS)" });
  await speech.getByLabel("语速").fill("1.1");

  const role = { displayName: "Mia B.", description: "", enabled: true, personaKey: "mia" };
  // These calls go straight to the backend, so the open page does not know of them until it reads
  // the role again.
  await backend.ask(service, { action: "save_profile", profileId, ...role });
  const stage = { stageKey: "tts", providerId: "voice_openai", modelId: "gpt-4o-mini-tts" };
  const config = { voice: "ash" };
  await backend.ask(service, { action: "save_stage", profileId, ...stage, config });
  const promptText = "You are Mia B.";
  const prompt = { action: "save_prompt", profileId, promptType: "system", promptText };
  await backend.ask(service, prompt);

  // Saving something else brings the colleague's name and prompt into the fields that were not
  // touched here.
  await page.getByRole("button", { name: "保存记忆设置" }).click();
  await expect(page.getByLabel("名称（用户可见）")).toHaveValue("Mia B.");
  await expect(page.getByLabel("Prompt", { exact: true })).toHaveValue(promptText);
  await speech.getByRole("button", { name: "保存此阶段" }).click();
  await page.getByRole("button", { name: "保存", exact: true }).click();
  await expect(page.getByText("角色信息已保存")).toBeVisible();
  // The colleague's own saves are in the same log, so the last call is the one made by the page.
  const saved = async (action: string) =>
    (await backend.calls(`${service}.${action}`)).at(-1)?.payload;
  // The voice comes from the colleague and the speed from this page: the two changes are merged in
  // one stage.
  expect(await saved("save_stage")).toMatchObject({ config: { voice: "ash", speed: 1.1 } });
  // The role as the colleague left it, with the description alone replaced by what was typed here.
  expect(await saved("save_profile")).toMatchObject({ ...role, description: "New words" });
});

test("a role is never saved from what could not be read", async ({ page, backend }) => {
  const service = "voiceRoleProfileService";
  const created = {
    modeKey: "realtime_translation",
    profileKey: "interpreter",
    displayName: "Ivy",
  };
  const { profile_id: profileId } = await backend.ask(service, {
    action: "save_profile",
    ...created,
  });
  const stage = {
    stageKey: "realtime_translation",
    providerId: "voice_openai_realtime",
    modelId: "stored",
  };
  await backend.ask(service, { action: "save_stage", profileId, ...stage, config: {} });
  await page.goto("/admin/voice-roles");
  const role = page.getByRole("button", { name: /^Ivy/ });
  // Without the list of providers the form has no options from the backend, and must still show
  // and keep the stored provider and model.
  await backend.fail({ name: `${service}.list_providers_for_stage`, status: 400 });
  await role.click();
  await expect(page.getByText("供应商列表加载失败")).toBeVisible();
  await expect(page.getByLabel("供应商")).toHaveValue(stage.providerId);
  await expect(page.getByLabel("翻译模型").locator("option:checked")).toHaveText("stored");
  await page.getByLabel("目标语言").fill("ja");
  await page.getByRole("button", { name: "保存此阶段" }).click();
  await expect(page.getByText("实时翻译 已保存")).toBeVisible();
  const saved = (await backend.calls(`${service}.save_stage`)).at(-1);
  // The language is the one change made; an empty provider or model here would mean that the
  // failed list had overwritten the stage.
  expect(saved?.payload).toMatchObject({ ...stage, config: { target_language: "ja" } });

  await page.getByRole("button", { name: "返回列表" }).click();
  await backend.fail({ name: `${service}.get_profile`, status: 400 });
  await role.click();
  // A role that could not be read shows the error and a way to retry.
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page.getByRole("heading", { name: "Ivy" })).toBeVisible();
});

test("takes are generated after an estimate, rated blind, and only then named", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/speech-lab");
  await page.getByRole("button", { name: /^导入内置测试集/ }).click();
  await page.getByRole("button", { name: "Good evening." }).click();
  await page.getByLabel("Voice", { exact: true }).selectOption({ index: 1 });
  const pitch = page.getByLabel("pitch（半音）");
  await pitch.fill("");
  // Typed key by key, the field passes through "-" and "-1.", which are not finished numbers. They
  // must not be thrown away, or -1.5 could not be entered.
  await pitch.pressSequentially("-1.5");
  await page.getByRole("button", { name: "预览实际请求" }).click();
  await expect(page.getByText("预计成本: unknown（unverified）")).toBeVisible();
  const [compiled] = await backend.calls("speechLabService.preview_compile");
  expect(compiled?.payload).toMatchObject({
    item: { delivery_profile: { pitch_semitones: -1.5 } },
  });
  await page.getByLabel("Take 数量（1-5）").fill("2");
  const add = page.getByRole("button", { name: "加入生成计划" });
  await add.click();
  const estimate = page.getByRole("button", { name: "预估请求数与成本" });
  await estimate.click();
  await expect(page.getByRole("button", { name: "确认生成 2 段" })).toBeVisible();

  // Another list needs another estimate.
  await add.click();
  await expect(page.getByRole("button", { name: /^确认生成/ })).toBeHidden();
  await estimate.click();
  // Two entries of 2 takes each make 4, so the estimate for 2 no longer fits.
  const confirm = page.getByRole("button", { name: "确认生成 4 段" });
  // The takes are made, but the page is told that it failed.
  await backend.fail({ name: "speechLabService.generate_batch", status: 502, applied: true });
  await confirm.click();
  await expect(confirm).toBeEnabled();
  await confirm.click();
  // The repeat finds the 4 takes already there and skips them, so nothing is generated twice; the
  // list below has 4 and not 8.
  await expect(page.getByText("生成完成：成功 0，失败 0，幂等跳过 4")).toBeVisible();

  await expect(page.getByText("待盲评", { exact: true })).toHaveCount(4);
  await page.getByRole("button", { name: /^盲评模式/ }).click();
  const reveal = page.getByRole("button", { name: "揭晓" }).first();
  // The source of a take stays covered until a rating has been handed in, so that it cannot sway
  // the rating.
  await expect(reveal).toBeDisabled();
  await page.getByLabel("自然度 0-30").first().fill("25");
  await page.getByRole("button", { name: "提交评分" }).first().click();
  await reveal.click();
  await expect(page.getByText(/google_tts · .* · Controlled · Take 2/)).toBeVisible();
  // With a single rating of 25 the average is 25.0.
  await expect(page.getByRole("row", { name: /google_tts（chirp3_hd）/ })).toContainText("25.0");
  await page.getByRole("button", { name: "退出盲评" }).click();
  // One of the 4 takes is rated now, which leaves 3.
  await expect(page.getByText("待盲评", { exact: true })).toHaveCount(3);

  // Opened again at once, a rating is as it has just been corrected.
  const correct = page.getByRole("button", { name: "改评分" });
  await correct.click();
  await page.getByLabel("清晰度 0-15").fill("12");
  // Holds the new list back for 800 ms, so that the form is opened again while the list still has
  // the old rating.
  await backend.fail({ name: "speechLabService.list_generations", delayMs: 800 });
  await page.getByRole("button", { name: "提交评分" }).click();
  await expect(page.getByRole("button", { name: "提交评分" })).toBeHidden();
  await correct.click();
  await expect(page.getByLabel("清晰度 0-15")).toHaveValue("12");
});
