/*
 * Gives the page a synthetic voice for a microphone and measures when a turn is sent and how much
 * sound it holds. The voice is installed before the page is opened, and its level is then turned
 * up and down through a gain kept on the window. One test has the turn ended by silence alone, the
 * other by a model that fails to load at first.
 */
import type { Page, Request } from "@playwright/test";
import { expect, test } from "./support";

/** A microphone that hears a voice while the test says so. */
const useVoice = (page: Page) =>
  page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const context = new AudioContext();
      const voice = new OscillatorNode(context, { type: "sawtooth", frequency: 140 });
      // At gain 0 the track is live but silent, until setVoice raises the level.
      const level = new GainNode(context, { gain: 0 });
      const device = new MediaStreamAudioDestinationNode(context);
      voice.connect(level).connect(device);
      voice.start();
      Object.assign(window, { voiceLevel: level.gain });
      return device.stream;
    };
  });

const setVoice = (page: Page, gain: number) =>
  page.evaluate((value) => {
    (window as unknown as { voiceLevel: AudioParam }).voiceLevel.value = value;
  }, gain);

const SPOKEN_MS = 1200;

/** Speaks, is silent, and yields what the tutor was sent and the silence until then. */
async function takeTurn(page: Page) {
  // Until then the noise of the room is measured.
  await page.waitForTimeout(500);
  // The wait starts before the voice does, so that a request sent early is not missed.
  const sent = page.waitForRequest("**/api/local/tutor/turn");
  await setVoice(page, 0.2);
  await page.waitForTimeout(SPOKEN_MS);
  await setVoice(page, 0);
  const silentSince = Date.now();
  const request = await sent;
  return { silenceMs: Date.now() - silentSince, soundMs: soundMsOf(request) };
}

function soundMsOf(request: Request): number {
  const { audio_base64 } = request.postDataJSON() as { audio_base64: string };
  // The WAV header takes 44 bytes, and 16-bit mono sound at 16 kHz takes 32 bytes per millisecond:
  // 32,044 bytes are 1,000 ms.
  return (Buffer.from(audio_base64, "base64").length - 44) / 32;
}

async function startTalk(page: Page) {
  await page.goto("/tutor/role_oliver");
  await page.getByRole("button", { name: "Start talking" }).click();
  await expect(page.getByText("Your turn")).toBeVisible();
}

test.beforeEach(async ({ page, backend }) => {
  await useVoice(page);
  await backend.signIn("paid");
});

test("a turn ends after the silence asked for, and no model is loaded", async ({
  page,
  backend,
}) => {
  const loaded: string[] = [];
  page.context().on("request", (request) => loaded.push(request.url()));
  await backend.records("VoiceSettings", {}, { vad_end_silence_ms: 1500 });
  await startTalk(page);
  // The clock starts after the voice is already off, so the measured silence can fall a little
  // short of the 1,500 ms set.
  expect((await takeTurn(page)).silenceMs).toBeGreaterThan(1400);
  expect(loaded.filter((url) => /onnx|wasm|turnWorker/.test(url))).toEqual([]);
});

test("the model ends a turn, though it did not load at first; an interruption is heard whole", async ({
  page,
  backend,
}) => {
  test.slow();
  let loads = 0;
  await page.route("**/models/*.onnx", (route) => {
    loads += 1;
    // The first load fails and later ones go through, so a count of 2 shows that the page has
    // tried again.
    return loads === 1 ? route.abort() : route.continue();
  });
  const settings = { vad_end_silence_ms: 3000, turn_detection_enabled: true };
  await backend.records("VoiceSettings", {}, settings);
  await startTalk(page);
  await takeTurn(page);
  expect(loads).toBe(2);

  // The tutor has to be heard first, or the next turn would interrupt nothing.
  await expect(page.getByText("Speaking", { exact: true })).toBeVisible();
  // The sound must exceed 1,200 ms of voice, 3,000 ms of silence and 200 ms more, 4,400 ms
  // together.
  const { silenceMs, soundMs } = await takeTurn(page);
  // Without an answer from the model it would be 9 seconds.
  expect(silenceMs).toBeLessThan(6000);
  // With the moment before it was noticed.
  expect(soundMs).toBeGreaterThan(SPOKEN_MS + settings.vad_end_silence_ms + 200);
});
