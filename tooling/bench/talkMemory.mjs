import { openContext, print } from "./measure.mjs";

const WARM_UP = 1;
const TURNS = 3;
const TALKS = 2;

/** Runs in the page: a microphone with a voice, and counts of renders and of sound contexts. */
function watchTalk() {
  localStorage.setItem("quillmere:locale", "en");
  window.renders = [];
  window.contexts = { made: 0, open: 0 };
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: () => window.renders.push(performance.now()),
  };
  const room = new AudioContext();
  const throat = new OscillatorNode(room, { type: "sawtooth", frequency: 140 });
  const voice = new GainNode(room, { gain: 0 });
  const device = new MediaStreamAudioDestinationNode(room);
  throat.connect(voice).connect(device);
  throat.start();
  navigator.mediaDevices.getUserMedia = async () => {
    await room.resume();
    return device.stream.clone();
  };
  window.AudioContext = class extends AudioContext {
    constructor(options) {
      super(options);
      window.contexts.made += 1;
      window.contexts.open += 1;
    }
    close() {
      window.contexts.open -= 1;
      return super.close();
    }
  };
  window.speak = async (ms) => {
    voice.gain.value = 0.2;
    await new Promise((resolve) => setTimeout(resolve, ms));
    voice.gain.value = 0;
  };
}

/** What the page holds, with its sounds, and with the code that the browser has compiled so far. */
async function measureHeap(session) {
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize, backingStorageSize } = await session.send("Runtime.getHeapUsage");
  return usedSize + backingStorageSize;
}

async function openPage(site, path) {
  const { context, post } = await openContext(site, "premium");
  const changes = { billing_execution_mode: "", vad_end_silence_ms: 500 };
  await post("/__dev/records/VoiceSettings", { filters: {}, changes });
  const page = await context.newPage();
  await page.addInitScript(watchTalk);
  await page.goto("/voice");
  await page.getByRole("heading", { level: 1 }).waitFor();
  // Without a new document, so that the way back keeps the counts.
  await page.evaluate((to) => {
    history.pushState({}, "", to);
    dispatchEvent(new PopStateEvent("popstate"));
  }, path);
  // Counted are the talk's renders, not those in which a page comes together.
  await page.waitForLoadState("networkidle");
  await page.evaluate(() => (window.renders = []));
  const session = await context.newCDPSession(page);
  const heldBytes = () => measureHeap(session);
  const press = (name) => page.getByRole("button", { name, exact: true }).first().click();
  const see = (text) => page.getByText(text, { exact: true }).waitFor();
  return { page, heldBytes, press, see };
}

/** The most within any second. */
const mostRenders = (page) =>
  page.evaluate(() => {
    const within = (start) => window.renders.filter((at) => at >= start && at < start + 1000);
    return Math.max(...window.renders.map((start) => within(start).length));
  });

/** The first times load what is used from then on. */
async function growthOf(times, heldBytes, act) {
  for (let i = 0; i < WARM_UP; i += 1) await act();
  const before = await heldBytes();
  for (let i = 0; i < times; i += 1) await act();
  return ((await heldBytes()) - before) / times;
}

async function talkToTutor(site) {
  const { page, heldBytes, press, see } = await openPage(site, "/tutor/role_oliver");
  await press("Start talking");
  await see("Your turn");
  const growth = await growthOf(TURNS, heldBytes, async () => {
    await page.waitForTimeout(600);
    await page.evaluate(() => window.speak(700));
    await see("Speaking");
    await see("Your turn");
  });
  await press("End");
  await see("Conversation ended");
  return { page, growth };
}

async function talkLive(site) {
  const { page, heldBytes, press, see } = await openPage(site, "/free-conversation");
  const growth = await growthOf(TALKS, heldBytes, async () => {
    await press("Call");
    await see("Connected");
    await page.waitForTimeout(300);
    await page.evaluate(() => window.speak(450));
    await page.waitForTimeout(1500);
    await press("Hang up");
    await page.waitForTimeout(1000);
    await press("Talk again");
  });
  await press("Leave");
  return { page, growth };
}

/** What hours of talk would add up to, and how busy they keep the page. */
export async function benchTalkMemory(site) {
  const talks = { "a tutor's turn": talkToTutor, "a live talk": talkLive };
  for (const [name, talk] of Object.entries(talks)) {
    const { page, growth } = await talk(site);
    await page.waitForFunction(() => window.contexts.open === 0);
    const { made } = await page.evaluate(() => window.contexts);
    const renders = await mostRenders(page);
    await page.context().close();
    const kilobytes = (growth / 1000).toFixed(0).padStart(3);
    print(
      name,
      `grows by ${kilobytes} kB, at most ${renders} renders a second,` +
        ` ${made} sound contexts in all and none left open`,
    );
  }
}
