import type { Page } from "@playwright/test";
import { type Backend, BOTH_MOODS, expect, test } from "./support";

const SERVICE = "customContentProjectService";

/** What the learner has had written, without the talk that leads to it. */
async function haveWritten(backend: Backend, kind: "passage" | "dialogue") {
  await backend.signIn("paid");
  const { project } = await backend.ask<{ project: { id: string } }>(SERVICE, {
    action: "create_project",
  });
  const step = <Reply>(action: string, fields: object = {}) =>
    backend.ask<Reply>(SERVICE, { action, project_id: project.id, ...fields });
  await step("plan_requirement", { message: `A ${kind} about moving house` });
  await step("confirm_requirement");
  if (kind === "passage") {
    await step("generate_passage");
    const { drafts } = await step<{ drafts: { id: string }[] }>("list_passage_drafts");
    await step("generate_passage_audio", { draft_id: drafts[0]!.id });
    return `/passage-practice?project=${project.id}&draft=${drafts[0]!.id}`;
  }
  await step("generate_subscenes");
  await step("save_subscene_selection");
  await step("confirm_generation_plan");
  await step("run_dialogue_job");
  const { drafts } = await step<{ drafts: { id: string }[] }>("list_dialogue_drafts");
  // The shortest one.
  return `/dialogue-practice?project=${project.id}&draft=${drafts.at(-1)!.id}`;
}

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name });

async function aim(page: Page) {
  const { x, y, width } = (await button(page, "Hold to speak").boundingBox())!;
  await page.mouse.move(x + width / 2, y + 40);
}

const microphones = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { tracks: MediaStreamTrack[] }).tracks.map(
      ({ readyState }) => readyState,
    ),
  );

/** Holds the button for as long as one reads a short line. */
async function readAloud(page: Page) {
  await aim(page);
  await page.mouse.down();
  await expect.poll(() => microphones(page)).toContain("live");
  await page.waitForTimeout(1500);
  await page.mouse.up();
}

const currentLine = (page: Page) => page.locator("ol [aria-current]");

/** The recording that is open, and whether anything is heard. */
const voice = (page: Page) =>
  page.evaluate(() => {
    const { sounds } = window as unknown as { sounds: HTMLAudioElement[] };
    const { currentTime = 0, playbackRate = 1 } = sounds.findLast(({ src }) => src) ?? {};
    return { at: currentTime, playbackRate, isHeard: sounds.some(({ paused }) => !paused) };
  });

test.beforeEach(async ({ page }) => {
  await page.addInitScript(() => {
    const sounds: HTMLAudioElement[] = [];
    class KnownAudio extends Audio {
      constructor(src?: string) {
        super(src);
        sounds.push(this);
      }
    }
    const tracks: MediaStreamTrack[] = [];
    Object.assign(window, { sounds, tracks, Audio: KnownAudio });

    // Silence in place of the browser's own test tone, or no microphone at all.
    const { mediaDevices } = navigator;
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      const { microphone } = window as unknown as { microphone?: "silent" | "refused" };
      if (microphone === "refused") throw new DOMException("", "NotAllowedError");
      const stream =
        microphone === "silent"
          ? new AudioContext().createMediaStreamDestination().stream
          : await open(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });
});

const setMicrophone = (page: Page, microphone?: "silent" | "refused") =>
  page.evaluate((kind) => void Object.assign(window, { microphone: kind }), microphone);

test(
  "a passage is listened to, looped, slowed down and read sentence by sentence",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto(await haveWritten(backend, "passage"));
    await expect(currentLine(page)).toContainText("On Saturday morning");
    await button(page, "Listen").dblclick();
    await expect(currentLine(page)).not.toContainText("On Saturday morning");
    // At its end one is back at the line to be read.
    await expect(currentLine(page)).toContainText("On Saturday morning");

    // From 1.5 to 2 seconds.
    await button(page, /^She packed the kitchen/).click();
    await page.getByRole("checkbox", { name: "Slow" }).click();
    await button(page, "Listen").click();
    await page.waitForTimeout(1500);
    const { at, ...sound } = await voice(page);
    expect(sound).toEqual({ isHeard: true, playbackRate: 0.75 });
    expect(at).toBeGreaterThanOrEqual(1.5);
    expect(at).toBeLessThan(2.1);

    await readAloud(page);
    await expect(page.getByText("Pronunciation", { exact: true })).toBeVisible();
    expect(await backend.calls("local/voice/practice/round")).toMatchObject([
      { payload: { source_type: "custom_passage", sentence_ordinal: 4 } },
    ]);
    expect(await backend.calls("local/voice/practice/custom-passage/scores")).toHaveLength(2);

    // Who scrolls on is not called back by what opens below.
    const place = () => page.locator("ol").evaluate((list) => list.parentElement!.scrollTop);
    await page.waitForTimeout(800);
    const scored = await place();
    await currentLine(page).hover();
    await page.mouse.wheel(0, -150);
    await expect.poll(place).toBeLessThan(scored - 100);
    await button(page, /show its sounds/)
      .first()
      .click();
    await page.waitForTimeout(500);
    expect(await place()).toBeLessThan(scored - 100);

    await button(page, "Next sentence").dblclick();
    await expect(currentLine(page)).toContainText("By noon the old flat");
    await expect(page.getByText("5 / 7")).toBeVisible();
    await button(page, "Skip").dblclick();
    await expect(page.getByText("7 / 7")).toBeVisible();
  },
);

test("a recording plays as soon as it is there, and one goes on from what is heard", async ({
  page,
  backend,
}) => {
  const address = await haveWritten(backend, "passage");
  const recording = await page.request.get("/api/audio/speech.0123456789abcdef-8-1.wav");
  const file = `/assets/audio/sha256/ab/${"ab".repeat(32)}.wav`;
  let arrive!: () => void;
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  await page.route(`**${file}`, async (route) => {
    await arrival;
    await route.fulfill({ contentType: "audio/wav", body: await recording.body() });
  });
  const sentences = [
    { id: "s1", text_en: "One.", start_ms: 0, end_ms: 500 },
    { id: "s2", text_en: "Two.", start_ms: 500, end_ms: 2000 },
    { id: "s3", text_en: "Three." },
  ];
  const drafts = [{ id: new URLSearchParams(address).get("draft"), audio_url: file, sentences }];
  const body = { ok: true, result: { drafts } };
  await backend.fail({ name: `${SERVICE}.list_passage_drafts`, status: 200, body });

  await page.goto(address);
  await button(page, "Listen").click();
  arrive();
  await expect(currentLine(page)).toContainText("Two.");
  await button(page, "Skip").click();
  await expect(currentLine(page)).toContainText("Three.");

  // Its place in the recording is not known, and the sentence before is not to be heard instead.
  await button(page, "Two.").click();
  await expect(button(page, "Loop")).toBeEnabled();
  // Sent to its end, it does not begin to play.
  const waveform = page.locator("canvas");
  const { width } = (await waveform.boundingBox())!;
  for (const _ of [1, 2]) await waveform.click({ position: { x: width - 5, y: 10 } });
  await page.waitForTimeout(300);
  expect((await voice(page)).isHeard).toBe(false);
  await button(page, "Three.").click();
  await expect(button(page, "Loop")).toBeDisabled();
});

test(
  "a dialogue is complete once each line has a score; silence has none",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.goto(await haveWritten(backend, "dialogue"));
    await button(page, "Read it line by line").click();
    await expect(currentLine(page)).toContainText("Thank you for being so quick");

    await setMicrophone(page, "refused");
    await aim(page);
    await page.mouse.down();
    await expect(page.getByRole("alert")).toContainText("cannot use your microphone");
    await page.mouse.up();
    await setMicrophone(page, "silent");
    await readAloud(page);
    await expect(page.getByRole("alert")).toContainText("That take was not scored.");
    await setMicrophone(page);
    await button(page, "Skip").click();
    await readAloud(page);
    await expect(button(page, "Next sentence")).toBeDisabled();
    await expect(page.getByText("You have read it all")).toHaveCount(0);

    await button(page, /^Customer/).click();
    // The reply is lost on the way: the same take is sent again, and scored once.
    await backend.fail({
      name: "local/voice/practice/assess",
      status: 502,
      body: {},
      applied: true,
    });
    await readAloud(page);
    await expect(page.getByText("You have read it all")).toBeInViewport();
    expect(await backend.calls("local/voice/practice/custom-dialogue/run")).toHaveLength(1);
    expect(await backend.records("VoiceBestTake", {})).toHaveLength(2);

    // The next page's own way back comes to the same place.
    await button(page, "Back").dblclick();
    await expect(button(page, "Read it line by line")).toBeVisible();
  },
);

test("a take counts though its reader has left and begun again before it was scored", async ({
  page,
  backend,
}) => {
  await page.goto(await haveWritten(backend, "dialogue"));
  await button(page, "Read it line by line").click();
  await backend.fail({ name: "local/voice/practice/assess", delayMs: 1000 });
  await readAloud(page);
  await button(page, "Back").click();
  await button(page, "Read it line by line").click();
  await button(page, "Skip").click();
  await readAloud(page);
  await expect(page.getByText("You have read it all")).toBeInViewport();
});

test("a page that is left in the middle of a take leaves no microphone on", async ({
  page,
  backend,
}) => {
  await page.goto(await haveWritten(backend, "passage"));
  await aim(page);
  await page.mouse.down();
  await expect.poll(() => microphones(page)).toEqual(["live"]);
  // Such as by a gesture; the mouse is busy.
  await page.getByRole("link", { name: "Dictionary" }).first().dispatchEvent("click");
  await expect.poll(() => microphones(page)).toEqual(["ended"]);
  expect(await backend.calls("local/voice/practice/round")).toEqual([]);
});

test("a sentence that comes twice is two lines with one recording", async ({ page, backend }) => {
  const address = await haveWritten(backend, "dialogue");
  const line = (turn_id: string, text: string) => ({ turn_id, text, sentence_ref: text });
  const turns = [line("t1", "Thank you."), line("t2", "Thank you."), line("t3", "Bye.")];
  const script = { name: "local/voice/practice/custom-dialogue/dialogue-script", status: 200 };
  await backend.fail({ ...script, body: { ok: true, dialogues: [{ turns }] } });
  const audio = "local/voice/practice/custom-dialogue/reference-audio";
  const audio_url = "/api/audio/speech.0123456789abcdef-8-1.wav";
  await backend.fail({ name: audio, status: 502, body: {} });
  await backend.fail({ name: audio, status: 200, body: { ok: true, audio_url } });

  await page.goto(`${address}&style=follow_along`);
  await button(page, "Listen").click();
  await expect(page.getByRole("alert")).toContainText("did not load");
  for (const place of ["1 / 3", "2 / 3"]) {
    await expect(page.getByText(place)).toBeVisible();
    await button(page, "Listen").click();
    await expect.poll(async () => (await voice(page)).at).toBeGreaterThan(0.1);
    await button(page, "Skip").click();
  }
  await expect(page.getByText("3 / 3")).toBeVisible();
  expect((await voice(page)).isHeard).toBe(false);
  expect(await backend.calls(audio)).toHaveLength(2);
});
