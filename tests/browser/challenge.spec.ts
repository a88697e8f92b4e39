import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";

/** By keyboard: presses of a mouse that follow one another so fast count once. */
const choose = (page: Page, option: string) =>
  page.getByRole("button", { name: option }).press("Enter");

/** A press in the moment in which a text appears. */
const pressUnseen = (page: Page, text: string) =>
  page.evaluate(
    (awaited) =>
      new Promise<void>((done) => {
        const watch = new MutationObserver(() => {
          if (!document.body.innerText.includes(awaited)) return;
          watch.disconnect();
          const press = new MouseEvent("click", { detail: 1, clientX: 99, bubbles: true });
          [...document.querySelectorAll("[aria-pressed]")].at(-1)?.dispatchEvent(press);
          done();
        });
        watch.observe(document.body, { childList: true, subtree: true, characterData: true });
      }),
    text,
  );

const stored = (page: Page, key: string) =>
  page.evaluate((name) => localStorage.getItem(`quillmere:${name}`), key);

test(
  "a stranger's result becomes an account with the missed words",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto("/sREADMERE");
    await expect(page.getByText("陈一诺")).toBeVisible();
    await expect(page.getByRole("link", { name: "Already have an account?" })).toHaveAttribute(
      "href",
      "/login?redirect=%2Fc%2Fsample%3Fref%3DQMPAID",
    );
    await page.getByRole("link", { name: "Take the Challenge" }).click();
    await expect(page).toHaveURL("/c/sample/play?ref=QMPAID");

    await choose(page, "适应力强的");
    await backend.fail({ name: "submitAnonymousAnswer" });
    await choose(page, "pleasure");
    await expect(page.getByRole("alert")).toHaveText("Grading failed. Please try again.");
    await choose(page, "pleasure");
    await expect(page.getByText("Question 3 of 5")).toBeVisible();
    await page.reload();
    await expect(page.getByText("Question 3 of 5")).toBeVisible();
    await choose(page, "轻的；浅色的");
    await choose(page, "the power to change");
    await backend.fail({ name: "completeAnonymousChallenge" });
    await choose(page, "改善；提高");
    await page.getByRole("button", { name: "Retry" }).click();

    const email = page.getByLabel("Email");
    await email.fill("friend@example");
    await email.press("Enter");
    await expect(page.getByRole("alert")).toHaveText("Please enter a valid email address.");
    await email.fill(" friend@example.com ");
    await page.getByRole("button", { name: "See My Results" }).dblclick({ delay: 200 });
    await expect(page.getByText("(friend@example.com)")).toBeVisible();
    const { anonToken } = JSON.parse((await stored(page, "anonChallenge:sample")) ?? "{}");
    await expect(page.getByRole("link", { name: "Register Now to View" })).toHaveAttribute(
      "href",
      `/register?ref=QMPAID&redirect=${encodeURIComponent(`/challenge-result?token=${encodeURIComponent(anonToken)}`)}`,
    );
    expect(await backend.calls("startAnonymousChallenge")).toHaveLength(1);
    const [view, ...furtherViews] = await backend.calls("recordChallengeView");
    expect(view?.payload).toEqual({
      set_token: "sample",
      ref: "QMPAID",
      timezone: "Asia/Shanghai",
    });
    expect(furtherViews).toEqual([]);

    const [mail] = await backend.mail();
    await page.goto(mail?.link ?? "");
    await expect(page.getByText("Set by 陈一诺 · 5 questions")).toBeVisible();
    await page.getByRole("button", { name: "Finish signing up" }).click();
    await page.getByLabel("Name (optional)").fill("Mia");
    await page.getByLabel("Password").fill("friend-pass");
    await page.getByRole("button", { name: "Sign up and see my result" }).click();

    await expect(page.getByText("#3")).toBeVisible();
    await expect(page.getByRole("listitem").filter({ hasText: "Mia" })).toContainText("3Mia3/5");
    await expect(page.getByText("You picked its meaning as a adj. A word's")).toBeVisible();
    const refusal = { ok: false, error: "membership_required" };
    await backend.fail({
      name: "explainReviewQuestion",
      status: 200,
      body: { ok: true, result: { data: refusal } },
    });
    await page.getByRole("button", { name: "Have AI explain" }).first().click();
    await expect(page.getByRole("dialog")).toContainText("already emailed you");
    await page.getByRole("button", { name: "Close" }).click();
    await page.getByRole("button", { name: "Add these 2 words" }).click();
    await expect(page.getByRole("button", { name: "Added to My Wordbook" })).toBeDisabled();
    const owner = { created_by: "friend@example.com" };
    expect(await backend.records("VocabularyList", owner)).toMatchObject([
      { word_ids: ["word_bridge", "word_light"] },
    ]);
    const [registration] = await backend.calls("auth/register");
    expect(registration?.payload).toMatchObject({
      invite_code: "QMPAID",
      challenge_set_token: "sample",
    });
    expect(await stored(page, "referralAttribution")).toBeNull();
  },
);

test("a learner resumes, finishes once and passes the challenge on", async ({ page, backend }) => {
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"]);
  await backend.signIn("free");
  const start = page.getByRole("button", { name: "Start Challenge" });
  await page.goto("/c/sample/play");
  await start.click();
  const unseen = pressUnseen(page, "Question 2 of 5");
  await choose(page, "适应力强的");
  await unseen;
  // The second half of a slow double press.
  await page.waitForTimeout(300);
  await page.locator("[aria-pressed]").last().dispatchEvent("click", { detail: 2 });
  await choose(page, "bridge");
  await expect(page.getByText("Question 3 of 5")).toBeVisible();
  await page.reload();
  await start.click();
  await expect(page.getByText("Question 3 of 5")).toBeVisible();
  await expect(page.getByRole("progressbar")).toHaveAttribute("aria-valuenow", "40");
  await backend.fail({ name: "submitChallengeAnswer", status: 409, applied: true });
  await choose(page, "光；灯");
  await choose(page, "the power to change");
  await choose(page, "改善；提高");
  await page.getByRole("button", { name: "Finish Challenge" }).click();
  await page.getByRole("button", { name: "Yes, Finish" }).click();
  await expect(page.getByText("You got 5 right / 陈一诺 got 4 right")).toBeVisible();

  await page.reload();
  await start.click();
  await expect(page.getByText("You've already taken this challenge")).toBeVisible();

  // The same learner played once more as a guest, and another person's result is opened here.
  const claim = async (email: string) => {
    const { anon_token } = await backend.ask("startAnonymousChallenge", { set_token: "sample" });
    await backend.ask("completeAnonymousChallenge", { anon_token });
    await backend.ask("claimAnonymousResult", { anon_token, email });
    return (await backend.mail()).at(-1)?.link ?? "";
  };
  await page.goto(await claim("free@example.com"));
  await expect(page.getByText("This run isn't on the leaderboard")).toBeVisible();
  await expect(page.getByText("Rank pending")).toBeVisible();
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await backend.fail({ name: "createChallengeShareLink" });
  await page.getByRole("button", { name: "Share my score" }).click();
  await expect.poll(copied).toMatch(/got 0\/5 right![^]+\nhttp:.+\/c\/sample\?ref=QMFREE$/);
  await page.getByRole("button", { name: "Share my score" }).click();
  await expect.poll(copied).toMatch(/\nhttp:\/\/localhost:\d+\/s[0-9a-z]{8}$/);
  await expect(page.getByText("+5 points for sharing")).toBeVisible();

  const link = await claim("paid@example.com");
  await page.goto(link);
  await page.getByRole("button", { name: "Sign in with a different account" }).click();
  await page.getByRole("button", { name: "Sign in to see the final ranking" }).click();
  await expect(page).toHaveURL(link);
  await page.getByLabel("Password").fill("paid-pass");
  await page.getByRole("button", { name: "Sign in and see my result" }).click();
  await expect(page.getByText("5 words you missed")).toBeVisible();
});

test("a challenge that cannot go on says why and offers a way on", async ({ page, backend }) => {
  const home = page.getByRole("link", { name: "Back to Home" });
  const save = (token: string, index: number) =>
    page.evaluate(
      ([anonToken, currentIndex]) => {
        const questions = [{ question_id: "gone", rendered_stem: "Old?", options: ["Yes"] }];
        const progress = { anonToken, currentIndex, questions, totalCount: 1, phase: "active" };
        localStorage.setItem("quillmere:anonChallenge:sample", JSON.stringify(progress));
      },
      [token, index] as const,
    );

  await page.goto("/svanyshed");
  await expect(page.getByText("This challenge link is no longer available.")).toBeVisible();
  await expect(home).toBeVisible();
  await page.goto("/c/unknown");
  await expect(page.getByText("This challenge link doesn't exist.")).toBeVisible();
  await expect(home).toBeVisible();
  const lookups = await backend.calls("publicChallengeSet");
  expect(lookups.filter(({ payload }) => payload.set_token === "unknown")).toHaveLength(1);
  const nothing = { status: 200, body: { ok: true, result: { ok: true, data: null } } };
  await backend.fail({ name: "publicChallengeSet", ...nothing });
  await page.goto("/sreadmere");
  await expect(page.getByText("This challenge link doesn't exist.")).toBeVisible();
  await page.goto("/c/emptied/play");
  await expect(page.getByText("Couldn't start the challenge.")).toBeVisible();
  await expect(page.getByRole("button", { name: "Retry" })).toBeVisible();
  expect(await stored(page, "anonChallenge:emptied")).toBeNull();

  await save("known", 7);
  await page.goto("/c/sample/play");
  await expect(page.getByText("Question 1 of 5")).toBeVisible();
  await save("forgotten", 0);
  await page.reload();
  await choose(page, "Yes");
  await expect(page.getByText("Question 1 of 5")).toBeVisible();
  await expect(page.getByRole("alert")).toHaveText("Grading failed. Please try again.");

  // The reply to an answer was lost, and the backend takes no second one.
  await backend.fail({ name: "submitAnonymousAnswer", status: 409, applied: true });
  await choose(page, "适应力强的");
  await expect(page.getByText("Question 2 of 5")).toBeVisible();

  await backend.records("ChallengeSet", { set_token: "sample" }, { revoked: true });
  await choose(page, "bridge");
  await expect(page.getByText("This challenge link is no longer available.")).toBeVisible();

  await backend.signIn("free");
  await backend.fail({ name: "startChallengeAttempt", ...nothing });
  await page.reload();
  await page.getByRole("button", { name: "Start Challenge" }).click();
  await expect(page.getByText("Couldn't start the challenge.")).toBeVisible();
  await backend.fail({
    name: "startChallengeAttempt",
    status: 403,
    body: { ok: false, error: "daily_challenge_limit_reached" },
  });
  await page.getByRole("button", { name: "Retry" }).click();
  const offer = page.getByRole("dialog");
  await expect(offer).toContainText("You've reached today's challenge limit.");
  await page.getByRole("button", { name: "Close" }).click();
  await expect(offer).toBeHidden();
  await expect(home).toBeVisible();
});
