/*
 * Checks when the sounds of words and explanations are made, stored, played and silenced. Before
 * each test an init script swaps the Audio class for one that logs its elements and what they
 * start to play, and the tests read that log from the page. The calls to the backend show how
 * often something was synthesised or written, and the browser's cache shows what has been kept on
 * the device.
 */
import type { Page } from "@playwright/test";
import { expect, test } from "./support";

interface SoundLog {
  /** Addresses, in the order in which they started to play. */
  started: string[];
  elements: HTMLAudioElement[];
}

/** What has been played, and how many sounds are still to be heard. */
const heard = (page: Page) =>
  page.evaluate(() => {
    // The log lives in the page, so a full page load starts an empty one.
    const { started, elements } = (window as unknown as { soundLog: SoundLog }).soundLog;
    return { started, playing: elements.filter((element) => !element.paused).length };
  });

/**
 * Opening a cache that does not exist creates it, so the count is 0 before the first sound is
 * stored.
 */
const filesOnDevice = (page: Page) =>
  page.evaluate(async () => (await (await caches.open("quillmere-audio-cache-v1")).keys()).length);

test.beforeEach(async ({ page }) => {
  await page.addInitScript(() => {
    const log: SoundLog = { started: [], elements: [] };
    // Sounds made with new Audio() are logged, those from audio tags are not. The constructor
    // passes no address on, so the code under test has to set src itself.
    class LoggedAudio extends Audio {
      constructor() {
        super();
        log.elements.push(this);
        // The address is read when playing starts, because src is not yet set in the constructor.
        // A replay adds another entry.
        this.addEventListener("play", () =>
          log.started.push(this.src.replace(window.location.origin, "")),
        );
      }
    }
    Object.assign(window, { soundLog: log, Audio: LoggedAudio });
  });
});

test("a word is synthesised once, and then speaks without a network", async ({
  page,
  context,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/words/word_light");
  const speaker = page.getByRole("button", { name: "Play Pronunciation" });
  await speaker.dblclick();
  // The file must be on the device before the network goes, or the next press would have nothing
  // to play.
  await expect.poll(() => filesOnDevice(page)).toBe(1);
  await context.setOffline(true);
  await speaker.click();

  // The double press may start one sound, from the server; the press without a network starts the
  // second, from the stored copy. Any further start would make the lists differ.
  const started = [expect.stringMatching(/^\/api\/audio\//), expect.stringMatching(/^blob:/)];
  await expect.poll(() => heard(page)).toEqual({ started, playing: 0 });
  expect(await backend.calls("ttsCache")).toHaveLength(1);
});

test("a sound that is still being made does not hold up that of the next word", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/dictionary/word_bridge");
  const speaker = page.getByRole("button", { name: "Play Pronunciation" });
  // Waiting for the heading makes sure that the next press of the speaker belongs to the new word.
  const goTo = async (word: string) => {
    await page.getByPlaceholder("Search for another word...").fill(word);
    await page.getByRole("button", { name: "Search", exact: true }).click();
    await expect(page.getByRole("heading", { level: 1, name: word })).toBeVisible();
  };
  await goTo("light");
  // The sound of light is held back for 20 seconds, so a start seen before then comes from bridge.
  await backend.fail({ name: "ttsCache", delayMs: 20_000 });
  await speaker.click();
  await goTo("bridge");
  await speaker.click();
  await expect.poll(async () => (await heard(page)).started).toHaveLength(1);
});

test("a sound that comes when its word has been left is not heard", async ({ page, backend }) => {
  await backend.signIn("free");
  await backend.fail({ name: "ttsCache", delayMs: 800 });
  await page.goto("/dictionary/word_light");
  await page.getByRole("link", { name: "Learning Detail" }).click();
  await page.getByRole("button", { name: "Play Pronunciation" }).click();
  await page.getByRole("button", { name: "Back", exact: true }).click();
  // The stored file proves that the sound has arrived. Without this wait, the empty list below
  // would merely show that it was still on its way.
  await expect.poll(() => filesOnDevice(page)).toBe(1);
  expect((await heard(page)).started).toEqual([]);

  // The same again in the review, where the answer Easy leaves the word instead of the Back
  // button. The second file on the device shows that this sound has arrived too.
  await backend.fail({ name: "ttsCache", delayMs: 800 });
  await page.getByRole("link", { name: "Review", exact: true }).click();
  await page.getByRole("button", { name: "Easy" }).click();
  await page.getByRole("button", { name: "Listen" }).last().click();
  await page.getByRole("button", { name: "Easy" }).click();
  await expect.poll(() => filesOnDevice(page)).toBe(2);
  expect((await heard(page)).started).toEqual([]);
});

test("an explanation is written once, and falls silent with its player", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/words/word_resilient");
  // Left while it is being written, it is not written again for who comes back.
  await backend.fail({ name: "generateText", delayMs: 1500 });
  await page.getByRole("tab", { name: "Advanced Learning" }).click();
  await page.getByRole("button", { name: "Play", exact: true }).click();
  await expect.poll(async () => (await backend.calls("WordSense.filter")).length).toBe(2);
  await page.getByRole("tab", { name: "Core Meanings" }).click();
  // Both visits have to reach playback, and leaving the tab has to stop it each time.
  for (const _visit of ["first", "second"]) {
    await page.getByRole("tab", { name: "Advanced Learning" }).click();
    await page.getByRole("button", { name: "Play", exact: true }).click();
    await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();
    await page.getByRole("tab", { name: "Core Meanings" }).click();
    await expect.poll(async () => (await heard(page)).playing).toBe(0);
  }
  const [word] = await backend.records<{ audio_script: string }>("WordV2", { word: "resilient" });
  const spoken = await backend.calls("ttsCache");
  // Two visits lead to one synthesis, and its text is the script that was stored with the word.
  expect(spoken.map(({ payload }) => payload.text)).toEqual([word?.audio_script]);
  expect(await backend.calls("generateText")).toHaveLength(1);
});

test("an explanation that was stored since the word was opened is spoken, not written over", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/words/word_resilient");
  await page.getByRole("tab", { name: "Advanced Learning" }).click();
  const play = page.getByRole("button", { name: "Play", exact: true });
  // The button shows that the page has already loaded the word, so the script written next is one
  // that it has not seen.
  await expect(play).toBeVisible();
  const edited = { audio_script: "编辑写的讲解" };
  await backend.records("WordV2", { word: "resilient" }, edited);
  await play.click();
  await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();

  const spoken = await backend.calls("ttsCache");
  // A page that trusted its earlier copy would have a new text written and spoken here; the stored
  // one must be found at the press.
  expect(spoken.map(({ payload }) => payload.text)).toEqual([edited.audio_script]);
  expect(await backend.records("WordV2", { word: "resilient" })).toMatchObject([edited]);
});

test("the editor of an explanation begins with what a colleague has stored since", async ({
  page,
  backend,
}) => {
  await backend.signIn("admin");
  await page.goto("/words/word_light");
  await page.getByRole("tab", { name: "Advanced Learning" }).click();
  const edit = page.getByRole("button", { name: "Edit Explanation Script" });
  await expect(edit).toBeVisible();
  // Stored after the page has loaded and before the editor opens, so the editor can show it only
  // by reading the word again.
  await backend.records("WordV2", { word: "light" }, { audio_script: "同事写的讲解" });
  await edit.click();
  await expect(page.getByLabel("Editing Explanation Script")).toHaveValue("同事写的讲解");
});

test("a member whose permissions could not be loaded hears an explanation all the same", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  // The failure is in place before the page loads, so the review never gets to know the
  // permissions and has to offer Play without them.
  await backend.fail({ name: "getMyMembershipCapabilities", times: -1 });
  await page.goto("/review");
  await page.getByRole("button", { name: "Forgot" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Play", exact: true }).click();
  await expect(page.getByRole("button", { name: "Pause" })).toBeVisible();
});
