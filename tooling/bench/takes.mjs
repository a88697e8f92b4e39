import { openContext, print, slowDown, tell } from "./measure.mjs";

const TAKES = 9;
const SCORE = 87;
/** Scores take their time, and the page has come to rest by then. */
const SCORING_MS = 300;

/** Runs in the page: keeps the times of letting go, of the upload, of its reply and of the score in sight. */
function watchTakes(score) {
  localStorage.setItem("quillmere:locale", "en");
  navigator.mediaDevices.getUserMedia = async () => {
    const device = new AudioContext();
    const voice = new OscillatorNode(device, { type: "sawtooth", frequency: 140 });
    const output = new MediaStreamAudioDestinationNode(device);
    voice.connect(new GainNode(device, { gain: 0.2 })).connect(output);
    voice.start();
    return output.stream;
  };
  window.takes = [];
  let letGo = 0;
  window.addEventListener("pointerup", ({ timeStamp }) => (letGo = timeStamp), { capture: true });
  const scoresShown = () =>
    [...document.querySelectorAll("[role=log] *")].filter(
      (element) => element.childElementCount === 0 && element.textContent.trim() === score,
    ).length;
  const send = window.fetch;
  window.fetch = async (input, options) => {
    if (!String(input.url ?? input).endsWith("/assess")) return send(input, options);
    const sent = performance.now() - letGo;
    const before = scoresShown();
    const reply = await send(input, options);
    const arrived = performance.now();
    // A page that is asked at each frame would draw them all.
    const observer = new MutationObserver(() => {
      if (scoresShown() === before) return;
      observer.disconnect();
      // A message is handled after the frame has been painted.
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel();
        port1.addEventListener("message", () => {
          window.takes.push({ sent, shown: performance.now() - arrived });
          port1.close();
        });
        port1.start();
        port2.postMessage(null);
      });
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true });
    return reply;
  };
}

async function openPractice(site) {
  const { context, post } = await openContext(site, "paid");
  await post("/__dev/records/VoiceSettings", { filters: {}, changes: { next_score: SCORE } });
  const page = await context.newPage();
  await page.addInitScript(watchTakes, String(SCORE));
  await page.route("**/assess", async (route) => {
    const response = await route.fetch();
    await new Promise((resolve) => setTimeout(resolve, SCORING_MS));
    await route.fulfill({ response });
  });
  await page.goto("/voice/practice", { waitUntil: "networkidle" });
  await page.getByRole("button", { name: "Recent sentences" }).click();
  return page;
}

async function readAloud(page) {
  const hold = page.getByRole("button", { name: "Hold to speak" });
  await hold.waitFor();
  const { x, y, width } = await hold.boundingBox();
  await page.mouse.move(x + width / 2, y + 40);
  await page.mouse.down();
  await page.getByText("Recording").first().waitFor();
  await page.waitForTimeout(1300);
  await page.mouse.up();
}

/** From letting go of the button to the upload, and from its reply to the score in sight. */
export async function benchTakes(site) {
  const page = await openPractice(site);
  await slowDown(page);
  for (let take = 1; take <= TAKES; take += 1) {
    await readAloud(page);
    await page.waitForFunction((count) => window.takes.length === count, take);
    await page.getByRole("button", { name: "Try again", exact: true }).last().click();
  }
  const takes = await page.evaluate(() => window.takes);
  await page.context().close();
  print("a take read aloud", `on its way after ${tell(takes.map(({ sent }) => sent))}`);
  print("", `score in sight after ${tell(takes.map(({ shown }) => shown))} from the reply`);
}
