/*
 * Takes questions of the bank through the admin page and checks their effect in a learner's quiz.
 * The first test follows one question from an empty form to its rejection, switching between
 * administrator and learner on the way; the second makes questions from a word's data and filters
 * the list. Stored records, counted calls and the quiz serve as witnesses beside what the page
 * shows. Whoever signed in last is the one who acts, so the order of sign-ins matters throughout.
 */
import type { Page } from "@playwright/test";
import { BOTH_MOODS, type Backend, expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

const PROMPT = "Which word goes with “light”?";
const BANK = "ReinforcementQuestion";

/**
 * Looked up inside the editor's region, because labels such as word_text also occur among the
 * list's filters.
 */
const field = (page: Page, label: string) =>
  page.getByRole("region", { name: "题目编辑" }).getByLabel(label, { exact: true });

/** A learner's quiz after "light" was forgotten: its address, and what it asks. */
async function practise(backend: Backend) {
  // The learner stays signed in afterwards. A caller that goes on with administration has to sign
  // in as admin again.
  await backend.signIn("paid");
  const run = { review_run_id: "run", word_ref: "w:light", rating: 1 };
  await backend.ask("reviewScheduleService", { action: "submitReviewResult", ...run });
  const { ref } = await backend.ask("getReviewQuestionBankPractice", { reviewRunId: "run" });
  // Stops when no practice was made; otherwise an empty list of prompts would pass for proof that
  // a question is left out.
  expect(ref).toBeTruthy();
  const [round] = await backend.records<{ questions: { prompt: string }[] }>(
    "ReinforcementSession",
    { ref },
  );
  const prompts = round?.questions.map(({ prompt }) => prompt) ?? [];
  return { path: `/review/reinforcement/${ref}`, prompts };
}

test(
  "a question is written, corrected while learners answer it, published and withdrawn",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto("/admin/reinforcement-questions");
    const save = page.getByRole("button", { name: "保存题目" });
    await page.getByRole("button", { name: "新增手动题" }).click();
    // An untouched form is saved first, to see that every missing field is named in one alert and
    // not just the first.
    await save.click();
    await expect(page.getByRole("alert")).toHaveText(
      "prompt 不能为空；correct_answer 不能为空；explanation 不能为空；options 至少需要 2 个；applicable_review_ratings 不能为空",
    );
    await field(page, "prompt").fill(PROMPT);
    await field(page, "options（每行一个）").fill("bright\nlate");
    await field(page, "correct_answer").fill("bright");
    // Typed key by key, since a field that parsed its text at each stroke could swallow the comma
    // before the 2 arrives. The stored value is checked below as [1, 2].
    await field(page, "applicable_review_ratings（逗号分隔，如 1,2）").pressSequentially("1, 2");
    await field(page, "explanation").fill("A light can be bright.");
    await field(page, "word_id").fill("word_light");
    await field(page, "word_text").fill("light");
    // Neither the refused save nor the typing may have stored anything.
    expect(await backend.calls(`${BANK}.create`)).toHaveLength(0);
    // A double click stands for an impatient user and must still create one question.
    await save.dblclick();
    await expect(page.getByText("强化题已保存")).toBeVisible();
    await expect(save).toBeHidden();
    expect(await backend.calls(`${BANK}.create`)).toHaveLength(1);

    // Written in capitals to show that the search ignores case; the prompt has "Which word".
    await page.getByRole("searchbox", { name: "关键词" }).fill("WHICH WORD");
    const row = page.getByRole("row", { name: /^light/ });
    await expect(row).toHaveCount(1);
    // A save would put back what a colleague has changed since the list was read.
    await backend.records(BANK, { prompt: PROMPT }, { skill_type: "usage" });
    await row.getByRole("button", { name: "编辑" }).click();
    await expect(field(page, "skill_type")).toHaveValue("usage");
    // Learners answer while the editor is open. Saving must leave these numbers alone, so they are
    // compared again with the stored record; 3 right of 7 gives the rate 43.
    const learned = { usage_count: 7, correct_count: 3, wrong_count: 4, correct_rate: 43 };
    await backend.records(BANK, { prompt: PROMPT }, learned);
    await field(page, "difficulty_level").fill("hard");
    // A refused save has to show the server's reason and keep the editor open with what was typed,
    // so that the second save can succeed without typing it anew.
    await backend.fail({ name: `${BANK}.update`, status: 400, body: { ok: false, error: "full" } });
    await save.click();
    await expect(page.getByRole("alert")).toHaveText("full");
    await expect(field(page, "difficulty_level")).toHaveValue("hard");
    await backend.fail({ name: `${BANK}.update`, delayMs: 400 });
    await save.click();
    // What is typed now would be lost.
    await expect(field(page, "prompt")).toBeDisabled();
    await expect(field(page, "prompt")).toBeHidden();
    const [stored] = await backend.records(BANK, { prompt: PROMPT });
    // "hard" is stored as the number 4, and the question is still a draft: saving does not
    // publish.
    expect(stored).toMatchObject({
      ...learned,
      difficulty_level: 4,
      applicable_review_ratings: [1, 2],
      quality_status: "draft",
    });

    await backend.fail({ name: `${BANK}.update`, status: 400, body: { ok: false, error: "busy" } });
    await row.getByRole("button", { name: "active" }).click();
    await expect(page.getByText("busy")).toBeVisible();
    // The change to active was refused, so the quiz must still do without the question.
    expect((await practise(backend)).prompts).not.toContain(PROMPT);
    await backend.signIn("admin");
    await row.getByRole("button", { name: "active" }).click();
    await expect(row.getByRole("button", { name: "active", pressed: true })).toBeVisible();

    // The quiz is made before the page moves and leaves the learner signed in, so the page opens
    // as the one to whom the quiz belongs.
    await page.goto((await practise(backend)).path);
    await expect(page.getByRole("main")).toContainText(PROMPT);
    await page.getByRole("button", { name: "bright" }).click();
    await expect(page.getByText("Correct", { exact: true })).toBeVisible();

    await backend.signIn("admin");
    await page.goto("/admin/reinforcement-questions?keyword=which+word");
    // The status pressed last is the one that stays.
    await backend.fail({ name: `${BANK}.update`, delayMs: 400 });
    // The delay holds this update back while the next button is pressed, so the two overlap.
    await row.getByRole("button", { name: "needs_review" }).click();
    await row.getByRole("button", { name: "rejected" }).click();
    await expect(row.getByRole("button", { name: "rejected", pressed: true })).toBeVisible();
    expect((await practise(backend)).prompts).not.toContain(PROMPT);
  },
);

test("questions made from a word's own data are made once, and typing asks for nothing", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/reinforcement-questions");
  await page.getByRole("button", { name: "展开" }).click();
  await page.getByRole("textbox", { name: "单词" }).fill("no such word");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("alert")).toHaveText("未找到 WordV2：no such word");
  await page.getByRole("textbox", { name: "单词" }).fill("bridge");
  await page.getByRole("button", { name: "生成并保存模板题" }).click();
  await expect(page.getByText("成功保存：2；跳过：0")).toBeVisible();
  // One question for the word was there already, and the two just saved make three.
  await expect(page.getByRole("row", { name: /^bridge/ })).toHaveCount(3);
  // A second run finds both questions present and skips them, giving the reason in its report.
  await page.getByRole("button", { name: "生成并保存模板题" }).click();
  await expect(page.getByText("成功保存：0；跳过：2")).toBeVisible();
  await expect(page.getByText('"reason": "duplicate"')).toBeVisible();

  // Noted after the list has settled. Typing must narrow the rows already loaded, so the number of
  // reads may not grow.
  const reads = (await backend.calls(`${BANK}.list`)).length;
  await page.getByRole("searchbox", { name: "word_text" }).pressSequentially("bridge");
  // The header counts as a row too: 1 + 3.
  await expect(page.getByRole("row")).toHaveCount(4);
  expect(await backend.calls(`${BANK}.list`)).toHaveLength(reads);

  // Meanwhile a colleague has corrected a word.
  await backend.records(BANK, { word_text: "run" }, { word_text: "bridge" });
  await page.getByLabel("source_type").last().selectOption("manual");
  await expect(page.getByRole("row", { name: /^bridge/ })).toHaveCount(1);
});
