/*
 * Checks the page of a word: its meanings, its tabs by membership, reports, mastery and the tools
 * of administrators. Most steps compare what the page shows with what the backend holds or was
 * called with, since a message alone would not prove a write. Faults come in several kinds: a
 * delay, an error, a reply without a result, and a change that is made although its reply fails.
 * Several tests press twice, leave or come back at a bad moment and expect the work to be done
 * once.
 */
import type { Page } from "@playwright/test";
import { BOTH_MOODS, type Account, type Backend, expect, test } from "./support";

const tab = (page: Page, name: string) => page.getByRole("tab", { name });

test(
  "provisional meanings turn into real ones, and a word once opened is there after a reload",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    // The three seconds leave room to see the provisional meaning while the backend still has no
    // senses for the word.
    await backend.fail({ name: "generateWordSenses", delayMs: 3000 });
    await page.goto("/dictionary");
    await page.getByPlaceholder("Search for a word...").fill("harvest");
    await page.getByRole("link", { name: /harvest/ }).click();
    await page.getByRole("link", { name: "Learning Detail" }).click();

    const heading = page.getByRole("heading", { level: 1, name: "harvest" });
    const meaning = page.getByText("收成", { exact: true });
    await expect(heading).toBeVisible();
    await expect(meaning).toBeVisible();
    // Has to run within that delay: the meaning is already on the page, yet nothing is stored.
    expect(await backend.records("WordSense", { word_id: "word_harvest" })).toEqual([]);
    // Only stored senses have a frequency to explain.
    await expect(page.getByText("Common", { exact: true })).toBeVisible();
    // The word was opened in the dictionary and again in its detail page, and both together may
    // ask for one generation.
    expect(await backend.calls("generateWordSenses")).toHaveLength(1);

    // With the word and its senses failing to load, what appears after the reload cannot come from
    // these two reads.
    for (const name of ["WordV2", "WordSense"]) await backend.fail({ name, times: -1 });
    await page.reload();
    await expect(heading).toBeVisible();
    await expect(meaning).toBeVisible();
  },
);

test("each learner opens the tabs of the membership, and hears why another one stays shut", async ({
  page,
  backend,
}) => {
  const offer = page.getByRole("dialog");
  const activities = async () =>
    (await backend.calls("learningActivityService")).map(({ payload }) => payload.action);

  await backend.signIn("free");
  // The 800 milliseconds keep the checking message up long enough to be seen, and the failures
  // then lead to the error with its Retry button.
  await backend.fail({ name: "getMyMembershipCapabilities", times: 2, delayMs: 800, status: 500 });
  await page.goto("/words/word_light");
  await tab(page, "Advanced Learning").click();
  await expect(page.getByText("Checking access permissions…")).toHaveCount(1);
  // The tab is pressed again until the error shows. The short timeout matters, as otherwise each
  // failed attempt would wait for the full default.
  await expect(async () => {
    await tab(page, "Discussion").click();
    await expect(page.getByText("Failed to load permission info")).toBeVisible({ timeout: 300 });
  }).toPass();
  await page.getByRole("button", { name: "Retry" }).first().click();
  for (const [name, reason] of [
    ["Advanced Learning", "are available to paid members"],
    ["Discussion", "Discussion is a paid membership feature"],
  ] as const) {
    // Permissions may still be loading after Retry, and a press made too early brings no offer, so
    // it is repeated.
    await expect(async () => {
      await tab(page, name).click();
      await expect(offer).toContainText(reason, { timeout: 300 });
    }).toPass();
    await page.keyboard.press("Escape");
    await expect(offer).toBeHidden();
    // Closing the offer must leave the learner on the open tab, not on the one that was refused.
    await expect(tab(page, "Core Meanings")).toHaveAttribute("aria-selected", "true");
  }

  await backend.signIn("paid");
  await page.reload();
  await tab(page, "Advanced Learning").click();
  await expect(page.getByRole("heading", { name: "Word Formation" })).toBeVisible();
  // The learning activity runs while a learning tab is open: Discussion stops it and going back to
  // Core Meanings starts it again. The last action is what counts, so earlier ones do not disturb
  // the check.
  expect((await activities()).at(-1)).toBe("start");
  await tab(page, "Discussion").click();
  await expect(page.getByText("早晨拉开窗帘")).toBeVisible();
  await expect.poll(async () => (await activities()).at(-1)).toBe("stop");
  await tab(page, "Core Meanings").click();
  await expect.poll(async () => (await activities()).at(-1)).toBe("start");
});

test("a report is stored under the Chinese name of its block, and a closed one is forgotten", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/words/word_bridge");
  const dialog = page.getByRole("dialog", { name: "Report an Issue" });
  const text = dialog.getByLabel("Describe the issue");
  const open = () => page.getByRole("button", { name: "Report an Issue" }).last().click();

  await open();
  await text.fill("half a thought");
  await dialog.getByRole("button", { name: "Cancel" }).click();
  await open();
  // Cancel discards the draft, so the half sentence must not return.
  await expect(text).toHaveValue("");
  // Blanks alone are no description, so Submit stays disabled.
  await text.fill("   ");
  await expect(dialog.getByRole("button", { name: "Submit" })).toBeDisabled();

  await text.fill(" 桥 is missing a sense ");
  // The first attempt fails, and the text has to stay in the dialog, because the next press sends
  // it without typing it again.
  await backend.fail({ name: "WordFeedback.create" });
  await dialog.getByRole("button", { name: "Submit" }).click();
  await expect(page.getByText("Failed to submit. Please try again.")).toBeVisible();
  // A slow phone: the second half of a double press comes while the dialog is on its way out.
  await page.addStyleTag({ content: "[role=dialog] { animation-duration: 1s !important; }" });
  // The position is measured once and pressed with the raw mouse, because a locator would wait for
  // the moving button to come to rest and never hit it on its way out.
  const { x, y } = (await dialog.getByRole("button", { name: "Submit" }).boundingBox())!;
  await page.mouse.click(x + 9, y + 9);
  await expect(page.getByText("Thanks for the feedback!")).toBeVisible();
  await page.mouse.click(x + 9, y + 9);
  await expect(dialog).toBeHidden();
  // The list must match in length too, so the failed attempt and the second press left no report
  // behind. The description is stored without its outer spaces.
  expect(await backend.records("WordFeedback", { word_id: "word_bridge" })).toMatchObject([
    {
      word_text: "bridge",
      module: "核心含义",
      feedback_type: "核心含义",
      description: "桥 is missing a sense",
      user_email: "free@example.com",
      status: "pending",
    },
  ]);
});

test("a double press marks a word as mastered once, and mastery can be taken back", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/words/word_bridge");
  const mark = page.getByRole("button", { name: "标记为已掌握" });
  const takeBack = page.getByRole("button", { name: "点击取消掌握" });
  const actions = async () =>
    (await backend.calls("learnQueueService")).map(({ payload }) => payload.action);

  // Slow enough for the button to have turned into the one that takes it back.
  await mark.dblclick({ delay: 120 });
  await expect(takeBack).toBeVisible();
  // The second press lands on the button that takes mastery back, and it must not be sent.
  expect(await actions()).toEqual(["markWordMasteredFromCard"]);

  // The reply says nothing about success.
  await backend.fail({ name: "learnQueueService", status: 200, body: { ok: true, result: {} } });
  await takeBack.click();
  // A reply that is ok but has an empty result counts as a failure, so the word stays mastered and
  // the next press can try again.
  await expect(page.getByText("取消掌握失败，请重试")).toBeVisible();
  await takeBack.click();
  await expect(mark).toBeVisible();

  // Told to try again, one would take back what has worked.
  await backend.fail({ name: "learnQueueService", applied: true });
  await mark.click();
  // The call failed although the change was made, so the page has to show the state that is stored
  // and not the error.
  await expect(takeBack).toBeVisible();
  await expect(page.getByText("标记掌握失败，请重试")).toHaveCount(0);
});

/**
 * Signs in as administrator and waits for the first meaning, so that tests do not type into an
 * editor that is still loading. The returned locators are looked up anew at each use and keep
 * working after the dialog has been closed and opened again.
 */
async function openSenseEditor(page: Page, backend: Backend, word: string) {
  await backend.signIn("admin");
  await page.goto(`/words/word_${word}`);
  await page.getByRole("button", { name: "Edit this section" }).click();
  const dialog = page.getByRole("dialog", { name: "Edit: Core Meanings" });
  await expect(dialog.getByPlaceholder("Chinese meaning").first()).toBeVisible();
  return {
    dialog,
    meanings: dialog.getByPlaceholder("Chinese meaning"),
    json: dialog.getByRole("textbox", { name: "JSON" }),
    save: dialog.getByRole("button", { name: "Save" }),
  };
}

test("an administrator corrects senses, and one failed write loses nothing", async ({
  page,
  backend,
}) => {
  const { dialog, meanings, save } = await openSenseEditor(page, backend, "bridge");
  await meanings.nth(0).fill("桥梁");
  // The first sense is in use and has no button of this name, so the first match removes 桥牌. The
  // new sense then joins the nouns at index 1, between 桥梁 and 弥合；架桥.
  await dialog.getByRole("button", { name: "Delete this sense" }).first().click();
  await dialog.getByRole("button", { name: "Add sense" }).first().click();
  await meanings.nth(1).fill("鼻梁");

  await backend.fail({ name: "WordSense.update" });
  await save.click();
  await expect(dialog.getByRole("alert")).toContainText("第 1 条保存失败");
  const stored = async () =>
    (await backend.records<{ meaning_cn: string }>("WordSense", { word_id: "word_bridge" }))
      .map(({ meaning_cn }) => meaning_cn)
      .toSorted();
  // The failed update must not be followed by the deletion: all three old meanings are still
  // there. Whether the new sense is already stored is left open by this check.
  expect(await stored()).toEqual(expect.arrayContaining(["桥", "桥牌", "弥合；架桥"]));

  await save.click();
  await expect(dialog).toBeHidden();
  // After two saves there is exactly one 鼻梁, so the repeated save did not add it twice. Both sides
  // are sorted because the order of the rows is not tested.
  expect(await stored()).toEqual(["弥合；架桥", "桥梁", "鼻梁"].toSorted());
  for (const meaning of await stored()) {
    await expect(page.getByText(meaning, { exact: true })).toBeVisible();
  }

  // Opened again during a save, the editor waits for what that stores.
  await page.getByRole("button", { name: "Edit this section" }).click();
  await meanings.nth(0).fill("大桥");
  // The delay keeps the save running while the dialog is cancelled and opened again; an editor
  // that read at once would show 桥梁.
  await backend.fail({ name: "WordSense.update", delayMs: 1000 });
  await save.click();
  await dialog.getByRole("button", { name: "Cancel" }).click();
  await page.getByRole("button", { name: "Edit this section" }).click();
  await expect(meanings.nth(0)).toHaveValue("大桥");
});

test("a sense in use can only be merged, whichever way someone tries to delete it", async ({
  page,
  backend,
}) => {
  const { dialog, meanings, json, save } = await openSenseEditor(page, backend, "bridge");
  await dialog.getByText("JSON").click();
  await json.fill("[{");
  await save.click();
  await expect(dialog.getByRole("alert")).toContainText("Invalid JSON format");
  // Leaving a sense out of the JSON means deleting it. This text keeps 桥牌 alone, and of the two
  // that are missing the message names 桥, the one in use.
  await json.fill('[{"id": "sense_bridge_2", "pos": "n", "meaning_cn": "桥牌"}]');
  await save.click();
  await expect(dialog.getByRole("alert")).toContainText(/can't be deleted.*\nn 桥$/);
  // The refusal comes before any update, so a rejected text changes nothing.
  expect(await backend.calls("WordSense.update")).toEqual([]);

  await dialog.getByText("Structured").click();
  // The structured view takes over the edited text, which has one sense left.
  await expect(meanings).toHaveCount(1);
  await dialog.getByRole("button", { name: "Cancel" }).click();

  await page.getByRole("button", { name: "Edit this section" }).click();
  // The listener has to be there before the choice is made, because Playwright dismisses a browser
  // dialog that nobody handles, and the merge would not be confirmed.
  page.once("dialog", (question) => void question.accept());
  await dialog.getByRole("combobox", { name: "Merge into…" }).selectOption("v 弥合；架桥");
  await expect(page.getByText("moved 12 progress rows")).toBeVisible();
  // Of three senses one was merged into another, which leaves two.
  await expect(meanings).toHaveCount(2);
  await dialog.getByRole("button", { name: "Cancel" }).click();

  // When the usage cannot be loaded, both remaining senses count as in use and neither can be
  // deleted.
  await backend.fail({ name: "getWordSenseUsage", times: 2 });
  await page.getByRole("button", { name: "Edit this section" }).click();
  await expect(meanings).toHaveCount(2);
  const remove = dialog.getByRole("button", { name: /can't be deleted/ });
  await expect(remove).toHaveCount(2);
  await expect(remove.first()).toBeDisabled();
});

test("an administrator has senses made anew and puts the word into a list", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await page.goto("/words/word_bridge");
  const regenerate = page.getByRole("button", { name: "Regenerate Word Senses" });
  await regenerate.click();
  await expect(page.getByText("Deleted 3, added 4", { exact: true })).toBeVisible();

  // Whoever comes back meanwhile does not start it a second time.
  await backend.fail({ name: "generateWordSenses", delayMs: 1500 });
  await regenerate.click();
  await page.getByRole("link", { name: "Dictionary" }).first().click();
  await expect(page.getByPlaceholder("Search for a word...")).toBeVisible();
  // The generation is still running on return, so the button shows its progress and then becomes
  // usable again by itself.
  await page.goBack();
  await expect(page.getByRole("button", { name: "Regenerating…" })).toBeVisible();
  await expect(regenerate).toBeVisible();

  await page.getByRole("button", { name: "Edit word list membership" }).click();
  const list = page.getByRole("checkbox", { name: "入门三词" });
  await list.click();
  await expect(list).toBeChecked();
  await page.keyboard.press("Escape");

  await page.goto("/words/word_glacier");
  // For this word the generation fails, and the reason is shown in two places.
  await regenerate.click();
  await expect(page.getByText("AI 服务暂时不可用")).toHaveCount(2);
});

test("the page opens an editor only for administrators and for modules that exist", async ({
  page,
  backend,
}) => {
  // The first case opens the editor; the Chinese name is not accepted as a module, and a free
  // account gets no editor for a valid one.
  const cases: [Account, string, string | null][] = [
    ["admin", "structure", "Edit: Word Formation"],
    ["admin", "结构拆解", null],
    ["free", "structure", null],
  ];
  for (const [account, editModule, title] of cases) {
    await backend.signIn(account);
    await page.goto("/words/word_light");
    // The history state survives a reload, so the page starts as if someone had been sent to it
    // with this module to edit.
    await page.evaluate((usr) => history.replaceState({ usr, key: "feedback", idx: 0 }, ""), {
      editModule,
    });
    await page.reload();
    // The editor may have opened by now, and hides the page from roles.
    const heading = { level: 1, name: "light", includeHidden: true };
    await expect(page.getByRole("heading", heading)).toBeVisible();
    if (title) await expect(page.getByRole("dialog", { name: title })).toBeVisible();
    else await expect(tab(page, "Core Meanings")).toHaveAttribute("aria-selected", "true");
  }
});
