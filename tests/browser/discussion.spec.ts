import type { Page } from "@playwright/test";
import { expect, test } from "./support";

const action = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const message = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });

async function openTab(page: Page, wordId: string, tab: string) {
  await page.goto(`/words/${wordId}`);
  await page.getByRole("tab", { name: tab }).click();
}

test("a post whose reply was lost is stored once, answered and deleted", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await openTab(page, "word_resilient", "Discussion");
  await expect(page.getByText("No discussions yet — be the first to post!")).toBeVisible();

  await backend.fail({ name: "wordDiscussionService.post", applied: true });
  await page.getByRole("textbox").fill("Is it used for people, too?");
  await action(page, "Post").click();
  await expect(page.getByText("Failed to post. Please try again.")).toBeVisible();
  await action(page, "Post").click();
  await expect(page.getByText("Posted successfully")).toBeVisible();
  await expect(message(page, "used for people")).toHaveCount(1);
  const posts = await backend.calls("wordDiscussionService.post");
  expect(new Set(posts.map(({ payload }) => payload.request_id)).size).toBe(1);

  await action(page, "Reply").click();
  const reply = page.getByPlaceholder("Write your reply…");
  await expect(reply).toBeFocused();
  await reply.fill("Yes: **resilient** children");
  await action(page, "Reply").last().click();
  await expect(message(page, "Yes: resilient children")).toBeVisible();
  await expect(reply).toBeHidden();
  await expect(action(page, "Reply")).toBeFocused();

  await message(page, "Yes: resilient").getByRole("button", { name: "Delete" }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expect(message(page, "Yes: resilient")).toHaveCount(0);
  await expect(message(page, "used for people")).toBeVisible();
});

test("what someone writes in a thread stays when the thread is deleted meanwhile", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await openTab(page, "word_light", "Discussion");
  const thread = page.getByRole("listitem").filter({ hasText: "a light rain" }).first();
  const composer = page.getByPlaceholder("Write your reply…");
  await thread.getByRole("button", { name: "Reply" }).click();
  await composer.fill("A long answer");
  // The button leads back to what has been typed.
  await thread.getByRole("button", { name: "Reply" }).first().click();
  await expect(composer).toBeFocused();

  await backend.signIn("admin");
  await backend.ask("wordDiscussionService", { action: "delete", message_id: "message_1" });
  await backend.signIn("paid");
  await thread.getByRole("button", { name: "Reply" }).last().click();
  await expect(page.getByText("This discussion has been deleted")).toBeVisible();
  await expect(composer).toHaveValue("A long answer");
  await action(page, "Cancel").click();
  await expect(thread).toHaveCount(0);
});

test("a failed AI answer is asked for once, however often Retry is pressed", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await openTab(page, "word_light", "Discussion");
  await backend.fail({ name: "wordDiscussionService.retryAiReply", delayMs: 400, times: -1 });
  await expect(page.getByText("The AI reply timed out. You can retry.")).toBeVisible();
  await action(page, "Retry").dblclick();
  await expect(page.getByText("AI Assistant is thinking…")).toBeVisible();
  expect(await backend.calls("wordDiscussionService.retryAiReply")).toHaveLength(1);
});

test("a composer opened at the window's foot comes into sight with its buttons", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await openTab(page, "word_light", "Discussion");
  await action(page, "Follow up").click();
  await expect(page.getByPlaceholder("Ask AI a follow-up")).toBeFocused();
  await expect(action(page, "Follow up").last()).toBeInViewport({ ratio: 1 });
});

test("a member generates advanced content, and an administrator replaces it", async ({
  page,
  backend,
}) => {
  const module = (name: string) => page.getByRole("heading", { name });
  await backend.signIn("paid");
  await openTab(page, "word_bridge", "Advanced Learning");
  await backend.fail({ name: "generateText", delayMs: 1500 });
  await action(page, "Generate Advanced Content").click();
  // It takes long: whoever looks elsewhere meanwhile comes back to one that is still being written.
  await page.getByRole("tab", { name: "Core Meanings" }).click();
  await page.getByRole("tab", { name: "Advanced Learning" }).click();
  await expect(action(page, "Generate Advanced Content")).toHaveAttribute("aria-busy", "true");
  await expect(module("Collocations")).toBeVisible();
  await expect(action(page, "Regenerate Advanced Content")).toHaveCount(0);

  await backend.signIn("admin");
  await openTab(page, "word_light", "Advanced Learning");
  await expect(module("Word Family")).toBeVisible();
  await action(page, "Regenerate Advanced Content").click();
  await expect(module("Word Family")).toHaveCount(0);
  await expect(module("Collocations")).toBeVisible();
});

test("after a failed load, Generate looks for content before it makes any", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await openTab(page, "word_bridge", "Advanced Learning");
  await expect(action(page, "Generate Advanced Content")).toBeVisible();
  // Meanwhile another member generates it, and this one's connection breaks down.
  const advanced_content = { antonyms: [{ word: "gap", meaning_zh: "缺口" }] };
  await backend.records("WordV2", { id: "word_bridge" }, { advanced_content });
  await backend.fail({ name: "getAdvancedContent", status: 400, times: 2 });
  await page.getByRole("tab", { name: "Core Meanings" }).click();
  await page.getByRole("tab", { name: "Advanced Learning" }).click();
  await expect(page.getByText("hasn't been generated yet")).toBeVisible();
  await expect.poll(async () => (await backend.calls("getAdvancedContent")).length).toBe(2);

  await action(page, "Generate Advanced Content").click();
  await expect(page.getByText("Failed to generate advanced content")).toBeVisible();
  await action(page, "Generate Advanced Content").click();
  await expect(page.getByRole("heading", { name: "Antonyms" })).toBeVisible();
  expect(await backend.calls("generateText")).toHaveLength(0);

  await backend.fail({ name: "getAdvancedContent", status: 400 });
  await openTab(page, "word_light", "Advanced Learning");
  await action(page, "Retry").click();
  await expect(page.getByRole("heading", { name: "Word Formation" })).toBeVisible();
});

test("of a long discussion the newest part is drawn first, the rest while one reads on", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  const messages = (name: string) =>
    Array.from({ length: 60 }, (_, index) => ({
      id: `${name} ${index}`,
      content: `${name} ${index}.`,
    }));
  const threads = messages("Thread").map((thread, index) => ({
    ...thread,
    replies: index === 0 ? messages("Reply") : [],
  }));
  await page.route("**/wordDiscussionService/**", (route) =>
    route.fulfill({ json: { ok: true, result: { threads, canPost: true } } }),
  );
  await openTab(page, "word_light", "Discussion");
  await expect(message(page, "Thread 0.")).toBeVisible();
  await expect(message(page, "Reply 59.")).toHaveCount(0);
  await expect(message(page, "Thread 59.")).toHaveCount(0);
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(message(page, "Thread 59.")).toBeInViewport({ timeout: 100 });
  }).toPass();
});
