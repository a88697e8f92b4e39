/*
 * Follows question batches through the admin page, from choosing a plan to putting the pasted
 * answers into the import queue. The prompt shown by the page supplies the batch line and item
 * codes from which the tests build their answers, and the stored records and counted calls show
 * what was really written. Failures are queued before the press that is to meet them, and a
 * colleague's changes are written straight to the backend while the page stays open.
 */
import { BOTH_MOODS, expect, test } from "./support";

const PAGE = "/admin/question-batch-import";
/**
 * Wrong options are parted by ";;". Three of them pass the parser, while the two in the first test
 * are refused as too few.
 */
const POOL = "甲;;乙;;丙";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test(
  "a batch is created, prompted and answered, and takes each answer once",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto(PAGE);
    await page
      .getByLabel("批次方案", { exact: true })
      .selectOption({ label: "日常核心词｜20词/批｜3批" });
    await page.getByRole("checkbox", { name: /^第 3 批/ }).press("Space");
    await page.getByRole("checkbox", { name: /^第 1 批/ }).press("Space");
    await page.getByRole("checkbox", { name: "v", exact: true }).press("Space");
    // Both pieces are traps for careless substitution: {{batch_id}} looks like a variable of the
    // template, and $& stands for the matched text in a replacement string of String.replace. The
    // prompt must carry them unchanged.
    await page.getByLabel("批次补充要求 batch_added_prompt").fill("只用 {{batch_id}} 与 $&");
    // A colleague improves the prompt meanwhile.
    const prompts = { question_type_id: "questiontype_cn_to_en_choice" };
    // The page has already been loaded, so a prompt that begins with 新版 proves that the newer
    // template was used and not one read at the start.
    await backend.records("QuestionPromptVersion", prompts, {
      prompt_template: "新版\n{{batch_items}}\n{{batch_added_prompt}}\nBATCH|{{batch_id}}",
    });
    await page.getByRole("button", { name: "创建生成任务" }).dblclick();
    await expect(page.getByText("已创建 2 个生成任务")).toBeVisible();

    // The reply to the items' creation is lost: the next prompt finds them, and counts them.
    const creation = "questionBatchService.bulkCreateQuestionBatchItems";
    await backend.fail({ name: creation, status: 502, applied: true });
    const row = page.getByRole("row", { name: /第 1 \/ 3 批/ });
    await row.getByRole("button", { name: /^生成/ }).press("Enter");
    await expect(row).toContainText("生成失败");
    await row.getByRole("button", { name: /^复制/ }).press("Enter");
    await expect(row).toContainText("生成完成");
    // The second press must not create the items again: the lost reply hid a creation that had
    // taken effect.
    expect(await backend.calls(creation)).toHaveLength(1);

    await row.getByRole("button", { name: /^查看/ }).press("Enter");
    const sheet = page.getByRole("dialog", { name: "查看" });
    const prompt = await sheet.getByLabel("Prompt", { exact: true }).inputValue();
    expect(prompt).toMatch(/^新版\n/);
    expect(prompt).toContain("只用 {{batch_id}} 与 $&");
    const items = (await sheet.getByLabel("batch_items 预览").inputValue()).split("\n");
    // The code of an item is what stands before the first "|" of its line.
    const [first, second, third] = items.map((item) => item.split("|")[0] ?? "");
    await sheet.getByRole("button", { name: "关闭" }).press("Enter");
    await expect(row.getByRole("cell", { name: String(items.length), exact: true })).toHaveCount(2);

    const answer = page.getByRole("textbox", { name: "AI 生成结果" });
    const enqueue = page.getByRole("button", { name: "解析并加入队列" });
    const summary = page.getByRole("region", { name: "解析结果" });
    // Six lines count, since the batch line and the empty one do not. In order: too few wrong
    // options; accepted; a second answer for the same code; the right answer 甲 among the wrong
    // ones; an unknown code; accepted. That makes 2 queued, 3 invalid and 1 duplicate. The \r\n
    // endings must not stick to the last option.
    await answer.fill(
      [
        /^BATCH\|.+$/m.exec(prompt)?.[0],
        `${first}|对|甲;;乙`,
        "",
        `${first}|对|${POOL}`,
        `${first}|也对|${POOL}`,
        `${second}|甲|${POOL}`,
        `99S9|对|${POOL}`,
        `${third}|对|${POOL}`,
      ].join("\r\n"),
    );
    await enqueue.dblclick();
    await expect(page.getByText("已加入导入队列：2 条，无效 3 条，重复 1 条。")).toBeVisible();
    await expect(summary).toContainText(/总行数：6.*格式错误：1.*code 不存在：1.*干扰项不足：1/);
    // The line answered with 甲 is the fifth when the batch line is counted and the empty one is
    // not.
    await expect(summary.getByRole("row", { name: /^5 / })).toContainText("干扰项包含正确答案");

    // Both lines were queued before, so sending them again must add nothing, and the queue still
    // holds two.
    await answer.fill(
      `${/^BATCH\|.+$/m.exec(prompt)?.[0]}\n${first}|对|${POOL}\n${third}|对|${POOL}`,
    );
    await enqueue.press("Enter");
    await expect(page.getByText("没有新增有效行，无效 0 条，重复 2 条。")).toBeVisible();
    expect(await backend.records("QuestionImportQueue", { correct_option: "对" })).toHaveLength(2);
  },
);

test("a batch of more than a thousand items loses none of them", async ({ page, backend }) => {
  const batch_id = "qb_large";
  const create = (action: string, rows: object[]) =>
    backend.ask("questionBatchService", { action, rows });
  // How many items it has was never noted.
  await create("bulkCreateQuestionBatches", [
    { batch_id, status: "generated", prompt_template_snapshot: "{{batch_items}}" },
  ]);
  // Padding fills up to three digits and cuts nothing: "001" to "999", then "1000" to "1300".
  const codes = Array.from({ length: 1300 }, (_, index) => `${String(index + 1).padStart(3, "0")}`);
  await create(
    "bulkCreateQuestionBatchItems",
    codes.map((code) => ({ batch_id, code, word: `word${code}` })),
  );

  await page.goto(PAGE);
  await page.getByRole("button", { name: /^查看 qb_large/ }).press("Enter");
  const sheet = page.getByRole("dialog", { name: "查看" });
  // The last item is looked for because a list cut off at a thousand would end before it.
  await expect(sheet.getByLabel("Prompt", { exact: true })).toHaveValue(/1300\|word1300\|/);
  await sheet.getByRole("button", { name: "关闭" }).press("Enter");

  // Only the batch's own record fails to update. The row for 1300 is queued all the same, and the
  // summary must say both; 1301 is one past the last code.
  await backend.fail({ name: "questionBatchService.updateQuestionBatch", status: 503 });
  await page
    .getByRole("textbox", { name: "AI 生成结果" })
    .fill(`BATCH|${batch_id}\n1300|对|${POOL}\n1301|对|${POOL}`);
  await page.getByRole("button", { name: "解析并加入队列" }).press("Enter");
  const summary = page.getByRole("region", { name: "解析结果" });
  await expect(summary).toContainText(
    /已入队：1.*code 不存在：1.*已加入队列 1 条，但批次统计未更新/,
  );
  await expect(page.getByRole("row", { name: /qb_large/ })).toContainText("导入正式题库");

  // Archived behind the page's back: the list is not loaded again, yet the answer must be met with
  // the note about the archive.
  await backend.records("QuestionBatch", { batch_id }, { is_archived: true });
  await page
    .getByRole("textbox", { name: "AI 生成结果" })
    .fill(`BATCH|${batch_id}\n1299|对|${POOL}`);
  await page.getByRole("button", { name: "解析并加入队列" }).press("Enter");
  await expect(summary).toContainText("取消归档后才会导入");
});
