import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

/** The last batch of the plan that a fresh world has: five words. */
async function openBatch(page: Page) {
  await page.goto("/admin/batch-import");
  const plan = page.getByLabel("批次方案", { exact: true });
  await plan.selectOption({ label: "日常核心词｜日常核心词｜不限制｜source=不限制｜45词｜3批" });
  await page.getByLabel("批次号").selectOption({ label: "第 3 批：41 - 45，5 词" });
  await expect(page.getByText("已读取第 3 批固定 word_ids：5 词")).toBeVisible();
}

async function paste(page: Page, lines: readonly string[]) {
  await page.getByRole("button", { name: /生成 Prompt/ }).click();
  await expect(page.getByLabel("Prompt", { exact: true })).toHaveValue(/\n005\|\w+\|.*$/);
  await page.getByRole("button", { name: "去粘贴 AI 输出" }).click();
  await page.getByRole("textbox", { name: "粘贴 AI 输出结果" }).fill(lines.join("\n"));
  await page.getByRole("button", { name: "下一步：解析预览" }).click();
}

async function startImport(page: Page) {
  await page.getByRole("checkbox", { name: /我已确认以上信息/ }).click();
  await page.getByRole("button", { name: "确认导入到数据库" }).click();
  await page.getByRole("button", { name: "确认启动队列" }).dblclick();
}

const goodLine = (number: number) => `00${number}|noun.|新义项${number}|a new sense|1`;
const GOOD = [1, 2, 3, 4, 5].map(goodLine);

test(
  "an answer with mistakes is mended and written, through a limit and a lost reply",
  {
    tag: BOTH_MOODS,
  },
  async ({ page, backend }) => {
    await openBatch(page);
    await paste(page, [
      ...GOOD.slice(0, 4),
      goodLine(4),
      "005|vt|新义项5|a new sense|1",
      "9|n|无|x|1",
    ]);

    const rows = page.getByRole("region", { name: "解析预览" }).getByRole("row");
    await expect(rows.filter({ hasText: "重复数据" })).toHaveCount(2);
    await rows
      .filter({ hasText: "重复数据" })
      .first()
      .getByRole("button", { name: "忽略" })
      .click();
    await expect(rows.filter({ hasText: "重复数据" })).toHaveCount(0);
    await rows.filter({ hasText: "词性错误" }).getByRole("button", { name: "编辑" }).click();
    await page.getByRole("dialog").getByLabel("词性").selectOption("v");
    await page.getByRole("button", { name: "保存并重新校验" }).click();
    await expect(rows.filter({ hasText: "通过" })).toHaveCount(5);
    await page.getByRole("button", { name: "下一步：确认导入" }).click();

    await page.getByRole("radio", { name: /安全追加模式/ }).click();
    const limited = { status: 429, body: { ok: false, error: "Rate limit exceeded" } };
    await backend.fail({ name: "WordSense.create", ...limited });
    await startImport(page);
    const queue = page.getByRole("region", { name: "导入队列状态" });
    await expect(queue).toContainText("当前状态：cooling_down");
    // Nobody can walk away from a queue that is writing.
    await expect(page.getByRole("button", { name: /选择数据源/ })).toBeDisabled();
    await page.getByRole("button", { name: "暂停导入" }).click();
    await expect(queue).toContainText("当前状态：paused");
    // Playwright answers "no" to the question whether to leave what is half written.
    await page.getByRole("link", { name: "查看 WordSense 管理" }).click();

    await page
      .getByRole("button", { name: /解析预览/ })
      .first()
      .click();
    await page.getByRole("button", { name: "下一步：确认导入" }).click();
    await backend.fail({ name: "WordSense.create", applied: true });
    await page.getByRole("button", { name: "继续导入" }).click();
    await expect(page.getByText("create_failed: 1")).toBeVisible();
    await page.getByRole("button", { name: "仅重试失败行" }).click();
    await expect(page.getByText("already_exists_same_sense: 1")).toBeVisible();
    const written = await backend.records("WordSense", { source: "batch_import" });
    expect(written).toHaveLength(5);
  },
);

test("a replacement that breaks off leaves every word its old senses", async ({
  page,
  backend,
}) => {
  const countOf = async () => (await backend.records("WordSense", {})).length;
  const before = await countOf();
  await openBatch(page);
  await paste(page, GOOD.slice(1));
  await page.getByRole("button", { name: "下一步：确认导入" }).click();
  await page.getByRole("radio", { name: /替换模式/ }).click();
  await startImport(page);
  await expect(page.getByText(/还有 1 个单词没有任何新 WordSense/).first()).toBeVisible();
  expect(await backend.calls("WordSense.deleteMany")).toHaveLength(0);

  await page
    .getByRole("button", { name: /粘贴 AI 输出/ })
    .first()
    .click();
  await page.getByRole("textbox", { name: "粘贴 AI 输出结果" }).fill(GOOD.join("\n"));
  await page.getByRole("button", { name: "下一步：解析预览" }).click();
  await page.getByRole("button", { name: "下一步：确认导入" }).click();
  await backend.fail({ name: "WordSense.deleteMany", applied: true });
  await startImport(page);
  await expect(page.getByText("Simulated failure").first()).toBeVisible();
  expect(await countOf()).toBe(before);

  await startImport(page);
  await expect(page.getByText("导入队列已完成，WordSense 已写入数据库。")).toBeVisible();
  await page.getByRole("button", { name: "返回选择批次" }).click();
  const history = page.getByRole("table").getByRole("row");
  await expect(history.nth(1)).toContainText("completed");
  await expect(history.nth(2)).toContainText("failed");

  // The next batch neither passes for written, nor loses its senses to a choice made for this one.
  const batch = page.getByLabel("批次号");
  await batch.selectOption({ label: "选择批次" });
  await backend.fail({ name: "WordV2.filter" });
  await batch.selectOption({ label: "第 3 批：41 - 45，5 词" });
  await expect(page.getByRole("main").getByText("Simulated failure")).toBeVisible();
  await page.getByRole("button", { name: "刷新方案" }).click();
  await expect(page.getByText("当前批次预览")).toBeVisible();
  await paste(page, GOOD);
  await page.getByRole("button", { name: "下一步：确认导入" }).click();
  await expect(page.getByRole("radio", { name: /只填缺失/ })).toBeChecked();
  await expect(page.getByText("当前状态：idle")).toBeVisible();
});

test("a reload in the middle of a replacement costs no word its senses", async ({
  page,
  backend,
}) => {
  const coveredWords = async () => {
    const senses = await backend.records<{ word_id: string }>("WordSense", {});
    return new Set(senses.map(({ word_id }) => word_id)).size;
  };
  const before = await coveredWords();
  await openBatch(page);
  await paste(page, GOOD);
  await page.getByRole("button", { name: "下一步：确认导入" }).click();
  await page.getByRole("radio", { name: /替换模式/ }).click();
  await backend.fail({ name: "WordSense.create", times: 5, delayMs: 1500 });
  await startImport(page);
  await expect(page.getByText("成功：1")).toBeVisible();
  expect(await coveredWords()).toBeLessThan(before);
  await page.reload();
  await expect(page.getByText(/已恢复 \d 个单词原有的 WordSense/)).toBeVisible();
  expect(await coveredWords()).toBe(before);
});

test("after a long step the next batch can be chosen before the plans are listed again", async ({
  page,
  backend,
}) => {
  await page.clock.install();
  await openBatch(page);
  await page.getByRole("button", { name: /生成 Prompt/ }).click();
  await page.clock.fastForward("06:00");
  await backend.fail({ name: "batchPlanService.list", status: 400 });
  await page.getByRole("button", { name: /选择数据源/ }).click();
  await page.getByLabel("批次号").selectOption({ label: "第 2 批：21 - 40，20 词" });
  await expect(page.getByText("已读取第 2 批固定 word_ids：20 词")).toBeVisible();
});

test("a plan is previewed, made once, and looked into", async ({ page, backend }) => {
  await page.goto("/admin/batch-plans?status=deleted");
  await page.getByRole("checkbox", { name: "入门三词" }).click();
  await page.getByLabel("批次大小").fill("2");
  await page.getByRole("button", { name: "预览命中数量" }).click();
  await expect(page.getByText("预览完成。")).toBeVisible();
  const generate = page.getByRole("button", { name: "生成批次方案" });
  await generate.click();
  await expect(page.getByText("请输入方案名称。")).toBeVisible();
  await page.getByPlaceholder("请输入方案名称").fill("三词方案");
  await generate.dblclick();
  const plan = page.getByRole("row", { name: /三词方案/ });
  await expect(plan).toHaveCount(1);
  expect(await backend.calls("batchPlanService.generate")).toHaveLength(2);

  await plan.getByRole("button", { name: "详情" }).click();
  const sheet = page.getByRole("dialog", { name: "批次方案详情" });
  await sheet.getByRole("row", { name: /3 - 3/ }).click();
  await expect(sheet.getByRole("listitem")).toHaveCount(1);
});

test("the list of plans is paged through without looking", async ({ page, backend }) => {
  const filters = { vocabulary_ids: ["vocabulary_first-three"], batch_size: 3 };
  for (let number = 1; number <= 40; number += 1) {
    await backend.ask("batchPlanService", {
      action: "generate",
      filters: { ...filters, name: `方案${number}` },
    });
  }
  await page.goto("/admin/batch-plans");
  await expect(page.getByRole("row", { name: /方案40/ })).toBeVisible();
  await backend.fail({ name: "batchPlanService.list", delayMs: 600, times: 3 });
  await page.getByRole("button", { name: "下一页" }).hover();
  for (let press = 1; press <= 3; press += 1) {
    await page.mouse.down();
    await page.mouse.up();
    await page.waitForTimeout(150);
  }
  await expect(page.getByRole("row", { name: /方案10/ })).toBeInViewport();

  await backend.fail({ name: "batchPlanService.list", status: 400 });
  await page.getByRole("button", { name: "下一页" }).click();
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await expect(page.getByText("共 0 条")).toBeHidden();
  await page.getByRole("button", { name: "上一页" }).click();
  await expect(page.getByRole("row", { name: /方案10/ })).toBeVisible();
});

test("a vocabulary takes words from a file and by hand, and keeps those that are not listed", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/vocabularies");
  const vocabulary = page.getByRole("region", { name: "入门三词" });
  await vocabulary.getByRole("button", { name: "Import" }).click();
  const chooser = page.getByLabel("Import", { exact: true });
  const choose = (text: string) =>
    chooser.setInputFiles({ name: "WORDS.CSV", mimeType: "text/csv", buffer: Buffer.from(text) });
  await choose("meaning\r\n苹果");
  await expect(page.getByText("Import failed: 文件中没有 word 列。")).toBeVisible();
  await backend.fail({ name: "VocabularyList.list", delayMs: 1000 });
  await backend.fail({ name: "importVocabularyWords", delayMs: 1000 });
  await choose("word,meaning\r\nzymurgy,酿造学\r\nzyzzyva\r\n");
  // Looked into again before the words are in, it does not take the file a second time.
  await page.keyboard.press("Escape");
  await vocabulary.getByRole("button", { name: "Import" }).click();
  await expect(chooser).toBeDisabled();
  await expect(page.getByText("Successfully imported 2 words")).toBeVisible();
  // The words just imported are not in the list yet, and must not be saved away.
  await vocabulary.getByRole("button", { name: "Edit" }).click();
  await expect(page.getByRole("button", { name: "Save (5)" })).toBeEnabled();
  await page.getByRole("button", { name: "Cancel" }).click();
  await expect(vocabulary).toContainText("5");

  const listed = ["light", "adapt", "ancient"].map((word) => ({ id: `word_${word}`, word }));
  await page.route("**/entities/WordV2/list", (route) =>
    route.fulfill({ json: { ok: true, result: listed } }),
  );
  await page.reload();
  await vocabulary.getByRole("button", { name: "Edit" }).click();
  await page.getByRole("checkbox", { name: "light" }).click();
  // What a colleague has imported meanwhile stays as well.
  const named = { name: "入门三词" };
  const [before] = await backend.records<{ word_ids: string[] }>("VocabularyList", named);
  const word_ids = [...(before?.word_ids ?? []), "word_bridge"];
  await backend.records("VocabularyList", named, { word_ids });
  await backend.fail({ name: "VocabularyList.update" });
  await page.getByRole("button", { name: "Save (6)" }).click();
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await page.getByRole("button", { name: "Save (7)" }).dblclick();
  await expect(page.getByRole("dialog")).toBeHidden();
  await expect(vocabulary).toContainText("7");
  expect(await backend.calls("VocabularyList.update")).toHaveLength(2);

  // Closed while it saves, and used again: the next save does not undo the first one.
  const add = async (word: string) => {
    await vocabulary.getByRole("button", { name: "Edit" }).click();
    await page.getByRole("checkbox", { name: word }).click();
    await page.getByRole("button", { name: /^Save/ }).click();
  };
  await backend.fail({ name: "VocabularyList.update", delayMs: 1500 });
  await add("adapt");
  await page.getByRole("button", { name: "Cancel" }).click();
  await add("ancient");
  await expect(vocabulary).toContainText("9");

  await backend.fail({ name: "importVocabularyWords", delayMs: 3000 });
  await vocabulary.getByRole("button", { name: "Import" }).click();
  await choose("word\nlight");
  await page.keyboard.press("Escape");
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect(page.getByText("Welcome to QuillMere!")).toBeVisible();
  await page.goBack();
  await vocabulary.getByRole("button", { name: "Import" }).click();
  await expect(chooser).toBeDisabled();
  // The next file does not wait for the lists that are read again.
  await page.route("**/entities/VocabularyList/list", () => undefined);
  await expect(chooser).toBeEnabled();
});

test("the word table is filled from a file, freed of copies, and cleared only when confirmed", async ({
  page,
  backend,
}) => {
  const line = (word: string) => JSON.stringify({ word, collins: "", frq: "12", tag: "gk" });
  const lines = ["light", ...Array.from({ length: 149 }, (_, index) => `new${index}`)].map(line);
  await page.goto("/admin/import");
  await page.getByLabel("选择 NDJSON 文件").setInputFiles({
    name: "ecdict.ndjson",
    mimeType: "application/json",
    buffer: Buffer.from([...lines, "{broken", '{"word":""}', ""].join("\n")),
  });
  await backend.fail({ name: "WordV2.bulkCreate" });
  await page.getByRole("button", { name: "开始导入" }).click();
  const log = page.getByRole("log");
  await expect(log).toContainText("✓ 解析完成，共 150 条，1 行解析失败");
  await expect(log).toContainText("✗ 第 1~100 批失败: Simulated failure");
  await expect(page.getByText("导入 50 词，跳过 0 词，失败 100 词")).toBeVisible();
  const [stored] = await backend.records("WordV2", { word: "new148" });
  expect(stored).toMatchObject({ collins: null, frq: 12, tag: "gk" });

  const answers = [true, false, true, false];
  page.on("dialog", (dialog) => void (answers.shift() ? dialog.accept() : dialog.dismiss()));
  await page.getByRole("button", { name: "开始导入" }).click();
  await expect(log).toContainText("✅ 完成！导入 150，失败 0");
  await page.getByRole("button", { name: "删除重复单词" }).click();
  await expect(log).toContainText("去重完成：删除 51 条");
  const clear = page.getByRole("button", { name: "清空 Word 表" });
  await clear.click();
  expect(await backend.calls("WordV2.delete")).toHaveLength(0);
  await backend.fail({ name: "WordV2.delete", delayMs: 1500 });
  await clear.click();
  // It would end in the middle.
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect(page.getByText("当前 Word 表记录数：0")).toBeVisible({ timeout: 20_000 });
});

test("content is generated from where the last run has ended, or from the word just typed", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/ai-generation");
  await page.getByLabel("词库", { exact: true }).selectOption({ index: 2 });
  await backend.fail({ name: "AdminGenerationRecord.update", status: 400 });
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect(page.getByText(/已生成到第 1 个单词，状态：failed/)).toBeVisible();
  await page.getByLabel("词库", { exact: true }).selectOption({ index: 1 });
  await page.getByLabel("本次数量").fill("2");
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect(page.getByText(/^系统记录：已生成到第 2 个单词，状态：done/)).toBeVisible();
  await page.reload();
  await backend.fail({ name: "AdminGenerationRecord.filter", status: 400 });
  await page.getByLabel("词库", { exact: true }).selectOption({ index: 1 });
  await expect(page.getByText("系统生成记录读取失败")).toBeVisible();
  await expect(page.getByRole("button", { name: "开始生成" })).toBeDisabled();
  await page.getByRole("button", { name: "Retry" }).click();
  await page.getByLabel("本次数量").fill("2");
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect(page.getByText(/已生成到第 4 个单词，状态：done/)).toBeVisible();

  // The press that leaves the field counts as well.
  const first = page.getByLabel("下次开始的单词");
  await first.fill("9");
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect(page.getByText(/已生成到第 10 个单词，状态：done/)).toBeVisible();
  await first.fill("20");
  await page.getByRole("button", { name: "从头开始" }).click();
  await expect(page.getByText(/已生成到第 0 个单词/)).toBeVisible();
  const broken = { ok: true, result: { ok: true, data: { error: "queue broken" } } };
  await backend.fail({ name: "getVocabularyGenerationQueue", status: 200, body: broken });
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect(page.getByText("生成失败：queue broken").first()).toBeVisible();
  const queues = await backend.calls("getVocabularyGenerationQueue");
  expect(queues.map(({ payload }) => payload.cursor)).toEqual([0, 0, 2, 8, 0]);

  // The word that a run was left with is not made, and paid for, a second time.
  const step = "adminGenerateContentStep";
  const made = (await backend.calls(step)).length;
  await backend.fail({ name: step, delayMs: 2000 });
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect.poll(async () => (await backend.calls(step)).length).toBe(made + 1);
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect(page.getByText("Welcome to QuillMere!")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("button", { name: "生成中" })).toBeVisible();
  await page.getByLabel("词库", { exact: true }).selectOption({ index: 1 });
  await page.getByRole("button", { name: "开始生成" }).click();
  await expect.poll(async () => (await backend.calls(step)).length).toBeGreaterThan(made + 1);
  const words = (await backend.calls(step)).slice(made).map(({ payload }) => payload.word_id);
  expect(new Set(words).size).toBe(words.length);
});
