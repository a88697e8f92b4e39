import { openContext, slowDown } from "../measure.mjs";

const KEYS = 7;
const TYPING_PAUSE_MS = 150;

export const many = (count, make) => Array.from({ length: count }, (_, index) => make(index));

/** Runs in each page: what the measurements below use. */
function addWatches() {
  /** A message is handled after the frame has been painted. */
  const afterPaint = (run) => {
    const { port1, port2 } = new MessageChannel();
    port1.addEventListener("message", () => {
      run();
      port1.close();
    });
    port1.start();
    port2.postMessage(null);
  };
  /** The time from the next such event to the frame that shows something new in the element. */
  window.watchChange = (element, cause) => {
    window.changeTime = new Promise((resolve) => {
      const start = ({ timeStamp }) => {
        let hasChanged = false;
        const note = () => (hasChanged = true);
        // Reading what stands in a field with thousands of lines would take its own time.
        element.addEventListener("input", note, { once: true });
        const observer = new MutationObserver(note);
        observer.observe(element, { subtree: true, childList: true, characterData: true });
        const look = () => {
          if (!hasChanged) {
            requestAnimationFrame(look);
            return;
          }
          observer.disconnect();
          afterPaint(() => resolve(performance.now() - timeStamp));
        };
        requestAnimationFrame(look);
      };
      window.addEventListener(cause, start, { capture: true, once: true });
    });
  };
  window.watchFrames = () => {
    let last = performance.now();
    window.longestFrame = 0;
    const look = () => {
      const now = performance.now();
      window.longestFrame = Math.max(window.longestFrame, now - last);
      last = now;
      requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  };
  /** When this text was painted, counted from the opening of the page. */
  window.watchText = (text) => {
    const look = () => {
      if (!document.querySelector("main")?.textContent.includes(text)) requestAnimationFrame(look);
      else afterPaint(() => (window.readableAt = performance.now()));
    };
    look();
  };
}

/** A slowed page of an administrator with a backend world of their own. */
export async function openConsole(site) {
  const { context } = await openContext(site, "admin", { width: 1440, height: 900 });
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  const page = await context.newPage();
  await page.addInitScript(addWatches);
  await slowDown(page);
  return page;
}

/** Answers calls of a backend function. What `answer` yields nothing for goes on to the backend. */
export const answerCalls = (page, name, answer) =>
  page.route(`**/functions/${name}/invoke`, async (route) => {
    const data = await answer(route.request().postDataJSON().payload);
    if (data) await route.fulfill({ json: { ok: true, result: { ok: true, data } } });
    else await route.fallback();
  });

export async function typeInto(page, locator) {
  const field = await locator.elementHandle();
  await field.focus();
  const times = [];
  for (let press = 0; press < KEYS; press += 1) {
    await field.evaluate((element) => window.watchChange(element, "keydown"));
    await page.keyboard.press("a");
    times.push(await page.evaluate(() => window.changeTime));
    await page.waitForTimeout(TYPING_PAUSE_MS);
  }
  return times;
}
