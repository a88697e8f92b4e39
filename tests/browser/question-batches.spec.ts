/*
 * Runs the import of queued rows into the question bank from the admin page, with its limits,
 * pauses, failures, countdown to the archive and the archive itself. Batches are written straight
 * to the backend by a helper, paused, so that an import begins when a test presses the button. The
 * outcome is read from the batch's row in the table, and once from the bank. The last two tests
 * turn to the page itself: one prompt at a time, and a divider that keeps its place.
 */
import { type Backend, BOTH_MOODS, expect, test } from "./support";

const PAGE = "/admin/question-batch-import";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

/** A paused batch with its rows in the queue. */
async function addBatch(backend: Backend, batch_id: string, count: number, fields = {}) {
  const create = (action: string, rows: object[]) =>
    backend.ask("questionBatchService", { action, rows });
  const now = new Date().toISOString();
  // Spread before the caller's fields, which can therefore override any of these values.
  const paused = { status: "import_interrupted", import_status: "paused", import_paused: true };
  await create("bulkCreateQuestionBatches", [
    { batch_id, plan_name: "测试方案", created_at: now, updated_at: now, ...paused, ...fields },
  ]);
  // The rows share one word, one template and the same wrong options. The numbered correct_option
  // sets them apart, so that none is taken for a copy of another.
  const rows = Array.from({ length: count }, (_, index) => ({
    batch_id,
    batch_item_code: `${index + 1}`,
    status: "pending",
    template_id: "en_to_cn_choice",
    word_id: "word_light",
    correct_option: `${batch_id} ${index}`,
    distractor_pool: ["甲", "乙", "丙"],
  }));
  await create("bulkCreateQuestionImportQueue", rows);
}

test(
  "an import waits for a limit, can be paused, and is kept from the archive",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await addBatch(backend, "qb_long", 30, { dev_limit_seconds: 5 });
    await page.goto(PAGE);
    const row = page.getByRole("row", { name: /qb_long/ });
    await row.getByRole("button", { name: "继续导入" }).dblclick();
    // The double click before this must start the import once; the bank's count of 30 further down
    // would show rows imported twice.
    await expect(page.getByText("已加入后台导入队列")).toBeVisible();
    await expect(row).toContainText("限流等待中");
    // The limit is set to 5 seconds, so seeing 1 to 3 shows that the number counts down.
    await expect(row).toContainText(/等待 [1-3] 秒后继续/);
    // The limit strikes with 20 of the 30 rows done: 20 / 30 is 66.7%, rounded to 67.
    await expect(row).toContainText("20 / 30，67%");

    await row.getByRole("button", { name: "暂停导入" }).press("Enter");
    await expect(row).toContainText("已暂停");
    // The pause button that had the focus is gone after the press. Keyboard users must land on a
    // neighbour in the same row and not at the top of the page.
    await expect(row.getByRole("button", { name: "查看" })).toBeFocused();
    await expect(page.getByText("已暂停导入，可稍后点击继续导入。")).toBeVisible();
    await row.getByRole("button", { name: "继续导入" }).press("Enter");
    await expect(row).toContainText(/已导入，2\d 秒后归档/);
    // Has to be pressed while the countdown runs; once it ends, the row would leave the table and
    // the manual steps below would have nothing to press.
    await row.getByRole("button", { name: "取消自动归档" }).press("Enter");
    await expect(row.getByText("已导入", { exact: true })).toBeVisible();
    const bank = await backend.records("ReinforcementQuestion", { batch_id: "qb_long" });
    expect(bank).toHaveLength(30);

    // The handler must be set before the press, as the page stands still until the question is
    // answered. Each one serves a single question: the first is declined and the row stays, the
    // second is accepted and it goes.
    page.once("dialog", (question) => question.dismiss());
    await row.getByRole("button", { name: "归档" }).press("Enter");
    await expect(row).toBeVisible();
    page.once("dialog", (question) => question.accept());
    await row.getByRole("button", { name: "归档" }).press("Enter");
    await expect(row).toBeHidden();
  },
);

test("rows that failed are tried again, and the finished batch is archived by hand", async ({
  page,
  backend,
}) => {
  await addBatch(backend, "qb_short", 3);
  const failing = { batch_id: "qb_short", batch_item_code: "2" };
  // One row of three is made to fail, which is what later turns the batch to 部分失败.
  await backend.records("QuestionImportQueue", failing, { dev_fails: true, retry_count: 1 });
  await page.goto(PAGE);
  const row = page.getByRole("row", { name: /qb_short/ });

  // The refusal meets the first press: the page shows the error and the batch stays paused. It is
  // used up by then, so the same button works the next time.
  await backend.fail({ name: "questionBatchService.updateQuestionBatch", status: 400 });
  await row.getByRole("button", { name: "继续导入" }).press("Enter");
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await expect(row).toContainText("已暂停");
  await row.getByRole("button", { name: "继续导入" }).press("Enter");
  await expect(row).toContainText("部分失败");

  await backend.records("QuestionImportQueue", failing, { dev_fails: false });
  // After a partial failure the rest is started with this button, not with 继续导入.
  await row.getByRole("button", { name: "导入正式题库" }).press("Enter");
  await expect(row).toContainText(/已导入，\d+ 秒后归档/);
  await row.getByRole("button", { name: "立即归档" }).press("Enter");
  await expect(row).toBeHidden();
  // An archived batch is merely left out of the table and comes back when the box is ticked.
  await page.getByRole("checkbox", { name: "显示已归档" }).press("Space");
  await expect(row).toContainText("已归档");
});

test("one prompt is made at a time, also for a batch with an outdated count", async ({
  page,
  backend,
}) => {
  // Five items are noted, but a single one is stored below. The prompt must be made from what is
  // found and not wait for the other four.
  const fields = { item_count: 5, prompt_template_snapshot: "{{batch_items}}" };
  await addBatch(backend, "qb_one", 1, fields);
  await addBatch(backend, "qb_two", 1);
  const rows = [{ batch_id: "qb_one", code: "01S1", word: "light" }];
  await backend.ask("questionBatchService", { action: "bulkCreateQuestionBatchItems", rows });
  // Keeps the first prompt in the making long enough to see the other batch's button disabled.
  await backend.fail({ name: "questionBatchService.listQuestionBatchItems", delayMs: 700 });
  await page.goto(PAGE);
  await page.getByRole("button", { name: "查看 qb_one" }).click();
  await expect(page.getByRole("button", { name: "查看 qb_two" })).toBeDisabled();
  await expect(page.getByLabel("Prompt", { exact: true })).toHaveValue(/^01S1\|light/);
});

test("the divider moves by arrow keys and stays where it was put", async ({ page }) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  await page.goto(PAGE);
  const divider = page.getByRole("separator", { name: "左栏宽度" });
  // Rounded because boxes may lie on fractions of a pixel.
  const left = async () => Math.round((await divider.boundingBox())?.x ?? 0);
  const before = await left();
  await divider.press("ArrowLeft");
  await divider.press("ArrowLeft");
  // Two presses move it by 48 pixels, 24 each. The position is polled, since the layout may follow
  // the key a moment later.
  await expect.poll(left).toBe(before - 48);
  await page.reload();
  await expect.poll(left).toBe(before - 48);
});
