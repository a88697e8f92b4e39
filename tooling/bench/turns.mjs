import { openContext, print, slowDown, tell } from "./measure.mjs";

const TURNS = 7;
const END_SILENCE_MS = 1500;

/**
 * Runs in the page: a microphone with a voice that can be turned on, and the times when the page
 * stops recording and when it sends the turn.
 */
function listenIn() {
  navigator.mediaDevices.getUserMedia = async () => {
    const context = new AudioContext();
    const voice = new OscillatorNode(context, { type: "sawtooth", frequency: 140 });
    const level = new GainNode(context, { gain: 0 });
    const device = new MediaStreamAudioDestinationNode(context);
    voice.connect(level).connect(device);
    voice.start();
    window.speak = async (ms) => {
      level.gain.value = 0.2;
      await new Promise((resolve) => setTimeout(resolve, ms));
      level.gain.value = 0;
      window.silentSince = performance.now();
    };
    return device.stream;
  };
  window.AudioWorkletNode = class extends AudioWorkletNode {
    constructor(...options) {
      super(...options);
      const post = this.port.postMessage.bind(this.port);
      this.port.postMessage = (message) => {
        if (message.command === "stop") window.noticedAt = performance.now();
        post(message);
      };
    }
  };
  const send = window.fetch;
  window.fetch = (input, options) => {
    if (String(input.url ?? input).endsWith("/tutor/turn")) {
      const sentAt = performance.now();
      window.turns.push([window.noticedAt - window.silentSince, sentAt - window.silentSince]);
    }
    return send(input, options);
  };
  window.turns = [];
}

async function openTalk(site, detectsTurns) {
  const { context, post } = await openContext(site, "premium");
  await post("/__dev/records/VoiceSettings", {
    filters: {},
    changes: {
      billing_execution_mode: "",
      vad_end_silence_ms: END_SILENCE_MS,
      turn_detection_enabled: detectsTurns,
    },
  });
  const page = await context.newPage();
  await page.addInitScript(listenIn);
  await page.goto("/tutor/role_oliver", { waitUntil: "networkidle" });
  await slowDown(page);
  await page.locator("button:has(.lucide-mic)").click();
  return page;
}

/** How much later than the silence that was asked for a turn is over, and sent. */
export async function benchTurns(site) {
  for (const detectsTurns of [false, true]) {
    const page = await openTalk(site, detectsTurns);
    await page.waitForFunction(() => window.speak);
    for (let turn = 1; turn <= TURNS; turn += 1) {
      await page.waitForTimeout(1000);
      await page.evaluate(() => window.speak(1000));
      await page.waitForFunction((count) => window.turns.length === count, turn);
    }
    const turns = await page.evaluate(() => window.turns);
    await page.context().close();
    const late = (event) => tell(turns.map((silences) => silences[event] - END_SILENCE_MS));
    print(
      "end of a turn",
      `${detectsTurns ? "with the model" : "by silence"}: noticed after ${late(0)}`,
    );
    print("", `on its way after ${late(1)}`);
  }
}
