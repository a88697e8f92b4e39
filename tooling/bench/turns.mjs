import { randomUUID } from "node:crypto";

const TURNS = 7;
const SLOWDOWN = 4;
const END_SILENCE_MS = 1500;

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Runs in the page: a microphone with a voice that can be turned on, and the time when a turn is sent. */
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
  const send = window.fetch;
  window.fetch = (input, options) => {
    if (String(input.url ?? input).endsWith("/tutor/turn")) {
      window.silences.push(performance.now() - window.silentSince);
    }
    return send(input, options);
  };
  window.silences = [];
}

async function openTalk(browser, baseURL, detectsTurns) {
  const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 } });
  await context.addCookies([{ name: "dev-world", value: randomUUID(), url: baseURL }]);
  const post = (path, data) => context.request.post(path, { data });
  await post("/api/auth/login", { email: "premium@example.com", password: "premium-pass" });
  await post("/__dev/records/VoiceSettings", {
    filters: {},
    changes: {
      billing_execution_mode: "",
      vad_end_silence_ms: END_SILENCE_MS,
      turn_detection_enabled: detectsTurns,
    },
  });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await page.addInitScript(listenIn);
  await page.goto("/tutor/role_oliver", { waitUntil: "networkidle" });
  await session.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  await page.locator("button:has(.lucide-mic)").click();
  return page;
}

/** How much later than the silence that was asked for a turn is sent. */
export async function benchTurns({ browser, baseURL }) {
  for (const detectsTurns of [false, true]) {
    const page = await openTalk(browser, baseURL, detectsTurns);
    await page.waitForFunction(() => window.speak);
    for (let turn = 1; turn <= TURNS; turn += 1) {
      await page.waitForTimeout(1000);
      await page.evaluate(() => window.speak(1000));
      await page.waitForFunction((count) => window.silences.length === count, turn);
    }
    const silences = await page.evaluate(() => window.silences);
    await page.context().close();
    const late = silences.map((silence) => silence - END_SILENCE_MS);
    const ms = (value) => `${value.toFixed(0).padStart(4)} ms`;
    console.log(
      `end of a turn      ${detectsTurns ? "with the model" : "by silence    "} sent ${ms(median(late))} late,` +
        ` at worst ${ms(Math.max(...late))}`,
    );
  }
}
