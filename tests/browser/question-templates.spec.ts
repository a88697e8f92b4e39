/*
 * Edits, publishes and tries out the prompt template of a question type. The first test takes one
 * draft through copying, a refused publication, a failed one and a complete one, each step
 * building on the state left by the last; the second feeds stored items into an unsaved template
 * and answers the question parsed from the reply. The records of the versions and of the type are
 * compared with the page, because a publication writes to more than one of them.
 */
import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test, type Backend } from "./support";

const BATCH = "qb260314_k3f9";

async function makeBatch(backend: Backend) {
  const make = (action: string, rows: readonly object[]) =>
    backend.ask("questionBatchService", { action, rows });
  const updated_at = new Date().toISOString();
  // Carries the present time as updated_at.
  await make("bulkCreateQuestionBatches", [{ batch_id: BATCH, batch_name: "第 1 批", updated_at }]);
  await make(
    "bulkCreateQuestionBatchItems",
    ["stock", "light", "bank"].map((word, index) => ({
      batch_id: BATCH,
      code: `0${index + 1}S1`,
      word,
      pos: "n",
      meaning_cn: `释义${index + 1}`,
    })),
  );
}

/**
 * Takes the page once and gives back a function that finds buttons by their full name, so that
 * similar names on the page do not match together.
 */
const buttonsOf = (page: Page) => (name: string) => page.getByRole("button", { name, exact: true });

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test(
  "a copied prompt is mended and published in place of the old one",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto("/admin/question-templates");
    const button = buttonsOf(page);
    const prompt = page.getByLabel("Prompt 模板", { exact: true });
    const version = page.getByLabel("当前版本", { exact: true });
    await expect(page.getByRole("heading", { level: 1 })).toContainText("中文选英文");

    // The blanks inside the braces are intended: {{ batch_id }} is not accepted as a variable,
    // while {{batch_id}} is. The faulty text has to outlive the declined departure, the refresh
    // and the copying.
    await prompt.fill("Batch {{ batch_id }}\n{{batch_items}}");
    // Playwright answers "no" to the question whether to leave it unsaved.
    await page.getByRole("link", { name: "补题需求" }).click();
    await button("刷新").click();
    await expect(button("刷新")).toBeEnabled();
    await expect(prompt).toHaveValue(/\{\{ batch_id \}\}/);
    await button("复制并新建版本").dblclick();
    await expect(page.getByLabel("版本号")).toHaveValue("v1.1.0");
    await expect(prompt).toHaveValue(/\{\{ batch_id \}\}/);
    // Two clicks, one new version.
    expect(await backend.calls("QuestionPromptVersion.create")).toHaveLength(1);

    await button("发布为当前版本").click();
    await expect(
      page.getByText("Prompt 变量不支持：{{ batch_id }}", { exact: true }),
    ).toBeVisible();
    // The check of the variables comes before any writing, so a refused publication leaves the
    // stored version untouched.
    expect(await backend.calls("QuestionPromptVersion.update")).toHaveLength(0);

    // The wrong variable is selected, and the button's takes its place.
    await prompt.press("ControlOrMeta+Home");
    // A loop over a string runs once per character: six steps pass "Batch ", then fourteen with
    // Shift select the whole faulty variable.
    for (const _ of "Batch ") await prompt.press("ArrowRight");
    for (const _ of "{{ batch_id }}") await prompt.press("Shift+ArrowRight");
    await button("{{batch_id}}").press("Enter");
    // Typed without clicking into the field again. The "!" lands right behind the inserted
    // variable, which shows that focus and caret were put back there.
    await page.keyboard.type("!");
    await expect(prompt).toHaveValue("Batch {{batch_id}}!\n{{batch_items}}");

    // Breaks the publication at the record of the type. Pressing the same button again must finish
    // the work from whatever state the first attempt left.
    await backend.fail({ name: "QuestionType.update", status: 500, body: { error: "disk full" } });
    await button("发布为当前版本").click();
    await expect(page.getByText(/发布未完成.*disk full/)).toBeVisible();
    await button("发布为当前版本").click();
    await expect(page.getByText("已整体发布 Prompt、题干模板和选项展示形态")).toBeVisible();
    await expect(button("发布为当前版本")).toBeFocused();
    await expect(version.getByRole("option", { name: /v1.0.0/ })).toHaveText(/deprecated/);
    await expect(version.locator("option:checked")).toHaveText(/v1.1.0 \/ 当前版本/);
    const [type] = await backend.records<{
      id: string;
      current_prompt_version_id: string;
    }>("QuestionType", { stable_key: "cn_to_en_choice" });
    // The type must point to the very version that the list shows as chosen.
    expect(type?.current_prompt_version_id).toBe(await version.inputValue());
    await button("停用版本").click();
    await expect(page.getByText(/当前 active 版本不能直接停用/)).toBeVisible();

    // A colleague has gone back to the old version since this list was read.
    const versions = { question_type_id: type?.id };
    // Sets all versions of this type to active, the old one included. The next publication must
    // therefore look at the stored states, not at the list read earlier, to leave one active.
    await backend.records("QuestionPromptVersion", versions, { status: "active" });
    await button("发布为当前版本").click();
    await expect
      .poll(() => backend.records("QuestionPromptVersion", { ...versions, status: "active" }))
      .toHaveLength(1);

    // What is typed next belongs to the new draft, not to what learners are asked now.
    await button("复制并新建版本").click();
    // Counted on from v1.1.0, the version just published.
    await expect(page.getByLabel("版本号")).toHaveValue("v1.2.0");
  },
);

test(
  "a prompt is tried before it is saved, and its answer answered",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await makeBatch(backend);
    await page.goto("/admin/question-templates");
    const button = buttonsOf(page);
    await page
      .getByLabel("Prompt 模板", { exact: true })
      .fill("Batch {{batch_id}}!\n{{batch_items}}");
    // Two of the three items are used, so "bank" with 03S1 stays out of the trial prompt.
    await page.getByLabel("行数").fill("2");
    await button("生成测试 Prompt").click();
    await expect(page.getByLabel(/^B\. /)).toHaveValue(
      "Batch TEST_BATCH!\n01S1|stock|n|释义1||0,0,0\n02S1|light|n|释义2||0,0,0",
    );
    await button("生成测试 Prompt").click();
    // This time the prompt bears the stored batch's id in place of TEST_BATCH.
    await expect(page.getByLabel(/^B\. /)).toHaveValue(new RegExp(`^Batch ${BATCH}!`));

    // The BATCH line is not counted, which leaves three. 01S1 becomes a question, 03S1 is unknown
    // because the trial had two rows, and 02S1 has just two wrong options and appears in none of
    // the three counts checked below.
    await page
      .getByLabel(/^C\. /)
      .fill("BATCH|x\n01S1|stock|store;;store;;issue\n02S1|light|dark;;lamp\n03S1|bank|a;;b;;c");
    await button("解析结果").click();
    await expect(page.getByText("总行数 3，成功 1，格式错误 0，code 不存在 1")).toBeVisible();
    await button("D. store").click();
    await expect(page.getByText("共 1 题，正确 0，错误 1，通过率 0%")).toBeVisible();
    // A second choice replaces the first: there is still one question, and the rate goes from 0%
    // to 100%.
    await button("B. stock").click();
    await expect(page.getByText("共 1 题，正确 1，错误 0，通过率 100%")).toBeVisible();
  },
);
