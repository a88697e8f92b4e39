import type { Page } from "@playwright/test";
import { BOTH_MOODS, type Backend, expect, test } from "./support";

interface Question {
  id: string;
  options: string[];
  correct_answer: string;
}

interface Round {
  ref: string;
  questions: Question[];
}

const SAVE = "reviewScheduleService.submitReviewResult";
const PRACTICE = "getReviewQuestionBankPractice";
const SUBMIT = "submitReviewReinforcementResult";

const rounds = (backend: Backend) => backend.records<Round>("ReinforcementSession", {});

async function invoke(page: Page, name: string, payload: Record<string, unknown>) {
  const reply = await page.request.post(`/api/local/functions/${name}/invoke`, {
    data: { payload },
  });
  expect(reply.ok(), name).toBe(true);
}

/** A quiz about one reviewed word. */
async function startQuiz(page: Page, backend: Backend): Promise<Round> {
  const review = { action: "submitReviewResult", review_run_id: "run", word_ref: "w:light" };
  await invoke(page, "reviewScheduleService", { ...review, rating: 1 });
  await invoke(page, PRACTICE, { reviewRunId: "run" });
  const [round] = await rounds(backend);
  if (!round) throw new Error("no quiz");
  return round;
}

const option = (page: Page, text: string) =>
  page.getByRole("main").getByRole("button", { name: text });

const answer = (page: Page, { options, correct_answer }: Question, right: boolean) =>
  option(page, options.find((text) => (text === correct_answer) === right) ?? "").click();

test(
  "a round of one word is practised right after its save, and practised again",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    const progress = { user_email: "free@example.com" };
    await backend.records("UserWordProgress", progress, { due_date: null });
    const due = { due_date: "2026-01-01" };
    await backend.records("UserWordProgress", { ...progress, word_ref: "w:light" }, due);
    await backend.fail({ name: SAVE, delayMs: 700 });
    await page.goto("/review");
    await page.getByRole("button", { name: "Easy" }).click();
    await expect(page.getByText("Checking the question bank...")).toBeVisible();
    expect(await backend.calls(PRACTICE)).toHaveLength(0);
    await expect(page.getByText("4 reinforcement questions are ready")).toBeVisible();

    await page.getByRole("button", { name: "Start Reinforcement Practice" }).click();
    await expect(page.getByText("Question 1 / 4")).toBeVisible();
    const [round] = await rounds(backend);
    const [first, second, third, fourth] = round?.questions ?? [];
    if (!round || !first || !second || !third || !fourth) throw new Error("questions are missing");
    const next = page.getByRole("button", { name: "Next Question" });
    const previous = page.getByRole("button", { name: "Previous" });

    await answer(page, first, true);
    await expect(page.getByText("Correct", { exact: true })).toBeVisible();
    await next.click();
    await page.getByRole("button", { name: "Skip" }).click();
    await expect(page.getByText(`correct answer: ${second.correct_answer}`)).toBeVisible();
    await page.getByRole("button", { name: "View Explanation" }).click();
    await expect(page.getByRole("dialog")).toContainText("AI explanations are a paid membership");
    await page.keyboard.press("Escape");
    const [explanation] = await backend.calls("explainReviewQuestion");
    expect(explanation?.payload).toMatchObject({ selected_answer: "跳过", question_id: second.id });
    await next.click();
    await previous.click();
    await previous.click();
    await expect(option(page, first.correct_answer)).toBeDisabled();
    await next.click();
    await next.click();
    await answer(page, third, false);
    await next.click();
    await answer(page, fourth, true);

    const finish = page.getByRole("button", { name: "Finish & Submit" });
    const refusal = { ok: false, reason: "daily_reinforcement_limit_reached" };
    await backend.fail({
      name: SUBMIT,
      status: 200,
      body: { ok: true, result: { data: refusal } },
    });
    await finish.click();
    await expect(page.getByRole("dialog")).toContainText("Registered users get a set number");
    await page.keyboard.press("Escape");

    // The answers arrive, but the reply is lost.
    await backend.fail({ name: SUBMIT, applied: true });
    await finish.click();
    await expect(page.getByRole("alert")).toContainText("Failed to submit");
    await finish.click();
    const done = page.getByRole("heading", { name: "Reinforcement Practice Complete" });
    await expect(done).toBeVisible();
    const submission = (await backend.calls(SUBMIT)).at(-1);
    expect(submission?.payload.answers).toMatchObject([
      { question_id: first.id, correct: true },
      { question_id: second.id, selected_answer: null, selected_option_ref: "x", skipped: true },
      { question_id: third.id, correct: false, skipped: false },
      { question_id: fourth.id, correct: true },
    ]);

    await page.reload();
    await expect(done).toBeVisible();
    await expect(page.getByRole("definition")).toHaveText(["4", "2", "1", "1"]);

    const again = page.getByRole("button", { name: "Continue Practicing" });
    await again.click();
    await expect(page.getByText("Question 1 / 4")).toBeVisible();
    await expect(next).toBeDisabled();
    await page.goto(`/review/reinforcement/${round.ref}`);
    await again.click();
    await expect(page.getByRole("dialog")).toContainText("used up today's reinforcement rounds");
  },
);

test("a quiz without a question to show is not reported as finished", async ({ page, backend }) => {
  await backend.signIn("paid");
  const { ref, questions } = await startQuiz(page, backend);
  const hidden = questions.map((question) => ({ ...question, invalid_for_render: true }));
  await backend.records("ReinforcementSession", { ref }, { questions: hidden });
  await page.goto(`/review/reinforcement/${ref}`);
  await expect(page.getByRole("heading")).toHaveText(/No questions are available right now/);
  await page.getByRole("link", { name: "Back" }).click();
  await expect(page).toHaveURL("/review");
});

test("a result reaches a friend by the share sheet, the clipboard or by hand", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  const { ref } = await startQuiz(page, backend);
  await backend.records("ReinforcementSession", { ref }, { status: "completed" });
  const browser = { share: "cancelled", clipboard: "blocked", copied: "" };
  await page.exposeFunction("askBrowser", (way: "share" | "clipboard", text: string) => {
    if (way === "clipboard" && browser.clipboard === "free") browser.copied = text;
    return browser[way];
  });
  await page.addInitScript(() => {
    const { askBrowser } = window as unknown as {
      askBrowser: (way: string, text?: string) => Promise<string>;
    };
    const share = async () => {
      const name = (await askBrowser("share")) === "cancelled" ? "AbortError" : "NotAllowedError";
      throw new DOMException("", name);
    };
    const writeText = async (text: string) => {
      if ((await askBrowser("clipboard", text)) === "blocked") throw new Error("blocked");
    };
    Object.defineProperty(navigator, "share", { value: share });
    Object.defineProperty(navigator, "clipboard", { value: { writeText } });
  });
  await page.goto(`/review/reinforcement/${ref}`);
  const challenge = page.getByRole("button", { name: "Challenge a Friend" });
  const toasts = page.getByRole("listitem");
  const recorded = () => backend.calls("recordChallengeShare");

  await challenge.click();
  await expect.poll(() => backend.calls("createChallengeShareLink")).toHaveLength(1);
  await expect(challenge).toBeEnabled();
  await expect(toasts).toHaveCount(0);

  browser.share = "refused";
  await challenge.click();
  await expect(toasts).toContainText("Copy the challenge link below");
  await expect(page.getByText(/^http.+\/s\w{8}$/)).toBeVisible();
  expect(await recorded()).toHaveLength(0);

  browser.clipboard = "free";
  await backend.fail({ name: "recordChallengeShare" });
  await challenge.click();
  await expect(toasts.filter({ hasText: "Challenge link copied" })).toBeVisible();
  await expect(challenge).toBeEnabled();
  expect(browser.copied).toMatch(/QuillMere challenge.+\nhttp.+\/s\w{8}/);
  expect(await recorded()).toHaveLength(1);
  await expect(toasts.filter({ hasText: "Sharing failed" })).toHaveCount(0);
});
