import { BOTH_MOODS, expect, test } from "./support";

test(
  "an entry of the extended dictionary becomes a word when it is opened",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    await page.goto("/words");
    const search = page.getByPlaceholder("Search for a word...");
    await expect(search).toBeFocused();
    await search.pressSequentially("serend", { delay: 40 });

    const badge = page.getByText("Extended dictionary");
    await expect(badge).toBeVisible();
    await expect(page.getByText("1 result", { exact: true })).toBeVisible();
    expect((await backend.calls("dictionarySearchService")).map(({ payload }) => payload)).toEqual([
      { query: "serend", limit: 30, offset: 0 },
    ]);

    await page.getByRole("button", { name: /serendipity/ }).dblclick();
    await expect(page.getByRole("heading", { level: 1, name: "serendipity" })).toBeVisible();
    expect(await backend.calls("promoteEcdictExtraWord")).toHaveLength(1);
    // Looking a word up has no senses made: that costs an AI call.
    await expect(page.getByText("No QuillMere learning senses yet")).toBeVisible();
    expect(await backend.calls("generateWordSenses")).toEqual([]);

    // Back at the search, the same text finds a word like any other.
    await page.goBack();
    await expect(search).toHaveValue("serend");
    const word = page.getByRole("link", { name: /serendipity/ });
    await expect(word).toBeVisible();
    await expect(badge).toBeHidden();

    // The way back that the word's page offers leads to the matches as well.
    await word.click();
    await page.getByRole("link", { name: "Back to Dictionary" }).click();
    await expect(page).toHaveURL("/dictionary");
    await expect(search).toHaveValue("serend");
    await expect(word).toBeVisible();
  },
);

test("Enter pressed before the matches are there opens none of an earlier text", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/words");
  const search = page.getByPlaceholder("Search for a word...");
  await search.fill("l");
  await expect(page.getByRole("link", { name: /launch/ })).toBeVisible();
  await search.fill("light");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await expect(search).not.toBeFocused();

  // When they have come, the first one waits for it.
  await expect(page.getByRole("link", { name: /light/ })).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL("/dictionary/word_light");
});

test("a failed search says so and can be repeated", async ({ page, backend }) => {
  await backend.signIn("free");
  await backend.fail({ name: "dictionarySearchService", times: 2 });
  await page.goto("/dictionary");
  await page.getByPlaceholder("Search for a word...").fill("bridge");
  await page.getByRole("button", { name: "Retry" }).click();
  await page.getByRole("link", { name: /bridge/ }).click();
  await expect(page).toHaveURL("/dictionary/word_bridge");
});

test("the cards follow from word to word, and the outside source fails alone", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await backend.fail({ name: "wordsApiDictionaryService" });
  await page.goto("/dictionary/word_light");
  const senses = page.getByRole("region", { name: "Learning Senses" });
  const ecdict = page.getByRole("region", { name: "Raw Dictionary Record" });
  const wordsApi = page.getByRole("region", { name: "English Semantic Extensions" });

  await expect(wordsApi).toContainText("WordsAPI is temporarily unreachable");
  await expect(senses).toContainText("点燃；照亮");
  await expect(ecdict).toContainText("Past Tense · lit");
  await wordsApi.getByRole("button", { name: "Retry" }).click();
  await expect(wordsApi).toContainText("Turn off the light when you leave.");

  await page.getByRole("link", { name: "ECDICT" }).click();
  await expect(ecdict.getByRole("heading", { level: 2 })).toBeInViewport();
  await expect(page.getByRole("heading", { level: 1 })).not.toBeInViewport();

  const search = page.getByPlaceholder("Search for another word...");
  await search.fill("no such word");
  await search.press("Enter");
  await expect(page.getByText("No matching word found.")).toBeVisible();
  await search.fill("bridge");
  await search.press("Enter");
  await expect(page).toHaveURL("/dictionary/word_bridge");
  await expect(senses).toContainText("桥牌");
  await expect(ecdict).toContainText("Past Tense · bridged");
  await expect(wordsApi).toContainText("The old bridge is closed to cars.");
});

test("a free learner meets the daily limit on the way through the ticked wordbooks", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  // Wordbooks from a time when the membership was a paid one.
  const shared = { is_custom: true, created_by: "free@example.com", word_ids: [] };
  await page.request.post("/__dev/records/VocabularyList", {
    data: { create: ["One", "Two", "Three"].map((name) => ({ ...shared, name })) },
  });
  await page.goto("/dictionary/word_bridge");
  await page.getByRole("button", { name: "Add to Wordbook" }).click();
  const picker = page.getByRole("dialog", { name: "Add to Wordbook" });
  await expect(picker).toContainText("You can add 3 more words today");
  for (const name of ["Three", "Two", "One", "My Wordbook"]) {
    await picker.getByRole("checkbox", { name }).check();
  }
  await picker.getByRole("button", { name: "Add", exact: true }).click();

  const upsell = page.getByRole("dialog").filter({ hasText: "you can add 3 new words per day" });
  await expect(upsell).toBeVisible();
  await upsell.getByRole("button", { name: "Close" }).click();
  await expect(picker.getByRole("checkbox", { checked: true })).toHaveCount(4);
  await expect(picker).toContainText("Today's quota of 3 new words is used up");
  await expect(picker.getByText("(1 word)")).toHaveCount(3);
  await expect(picker.getByText("My Wordbook")).toContainText("(4 words)");

  await expect(picker.getByPlaceholder("Enter a wordbook name")).toBeDisabled();
  await picker.getByRole("button", { name: "Create a New Wordbook" }).click();
  const offer = page.getByRole("dialog").filter({ hasText: "create multiple custom wordbooks" });
  await offer.getByRole("button", { name: "Close" }).click();

  await backend.fail({ name: "wordbookService.addWordToWordbook", delayMs: 800 });
  await picker.getByRole("button", { name: "Add", exact: true }).click();
  await page.keyboard.press("Escape");
  await expect(picker).toBeHidden();
  await expect(upsell).toBeVisible();
});

test("a new wordbook that did not get the word can be ticked instead of made again", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await backend.fail({ name: "wordbookService.addWordToWordbook" });
  await page.goto("/dictionary/word_bridge");
  await page.getByRole("button", { name: "Add to Wordbook" }).click();
  const picker = page.getByRole("dialog", { name: "Add to Wordbook" });
  await picker.getByPlaceholder("Enter a wordbook name").fill("Travel");
  await picker.getByRole("button", { name: "Create a New Wordbook" }).dblclick({ delay: 120 });
  await expect(page.getByText(/^No answer has come/)).toBeVisible();

  await picker.getByRole("checkbox", { name: "Travel (0 words)" }).check();
  await picker.getByRole("button", { name: "Add", exact: true }).click();
  await expect(page.getByText("Added to wordbook")).toBeVisible();
  await expect(picker).toBeHidden();
});

test("what is typed while a word is being written or added is kept for the next one", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await backend.fail({ name: "generateText", delayMs: 1500 });
  await page.goto("/words?add=wool");
  const dialog = page.getByRole("dialog", { name: "Add New Word" });
  await dialog.getByRole("button", { name: "Generate & Add" }).click();
  await dialog.getByRole("tab", { name: "Manual" }).click();
  const next = dialog.getByLabel("Word", { exact: true });
  await next.fill("silk ");
  await expect(page.getByText("Word added!")).toBeVisible();
  await expect(next).toHaveValue("silk ");

  await backend.fail({ name: "WordV2.create", delayMs: 1000 });
  await dialog.getByRole("button", { name: "Add Word" }).click();
  await next.fill("linen");
  await dialog.getByRole("button", { name: "Add Word" }).click();
  await expect(dialog).toBeHidden();
  const words = { word: { $in: ["wool", "silk", "linen"] } };
  expect(await backend.records("WordV2", words)).toHaveLength(3);
});

test("whoever comes back while the AI writes an entry does not have it written twice", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await backend.fail({ name: "generateText", delayMs: 2000 });
  await page.goto("/dictionary");
  const dialog = page.getByRole("dialog", { name: "Add New Word" });
  await page.getByRole("button", { name: "Add Word" }).click();
  await dialog.getByLabel("Enter a word").fill("wool");
  await dialog.getByRole("button", { name: "Generate & Add" }).click();
  await page.keyboard.press("Escape");
  await page.getByRole("link", { name: "Learn" }).first().click();
  await expect(page.getByRole("heading", { name: "Choose a Vocabulary" })).toBeVisible();
  await page.goBack();
  await page.getByRole("button", { name: "Add Word" }).click();
  await expect(dialog.getByRole("button", { name: "Generating" })).toBeVisible();
  await expect(page.getByText("Word added!")).toBeVisible();
  await expect(dialog.getByRole("button", { name: "Generate & Add" })).toBeVisible();
});

test("an administrator adds the word that the address asks for", async ({ page, backend }) => {
  await backend.signIn("admin");
  await page.goto("/words?add=100%25%20wool");
  const dialog = page.getByRole("dialog", { name: "Add New Word" });
  await expect(dialog.getByLabel("Enter a word")).toHaveValue("100% wool");
  await expect(page).toHaveURL("/words");

  await dialog.getByRole("button", { name: "Generate & Add" }).click();
  await expect(page.getByText("Word added!")).toBeVisible();
  await expect(dialog).toBeHidden();
  await page.getByPlaceholder("Search for a word...").fill("100%");
  await expect(page.getByRole("link", { name: /100% wool/ })).toBeVisible();

  await backend.signIn("free");
  await page.goto("/words?add=serendipity");
  await expect(page).toHaveURL("/words");
  await expect(dialog).toBeHidden();
});
