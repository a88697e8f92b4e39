import { gzipSync } from "node:zlib";
import { median, slowDown } from "./measure.mjs";

const LOADS = 9;
/** A phone at the edge of its network. */
const SLOW_NETWORK = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
};

/** Signs in and opens the page once, so that the browser knows its files. */
async function visitBefore(context, { url, selector, account }) {
  await context.request.post(new URL("/api/auth/login", url).href, { data: account });
  const page = await context.newPage();
  await page.goto(url, { waitUntil: "networkidle" });
  await page.waitForSelector(selector);
  await page.close();
}

/**
 * Opens an address with a slowed processor, in a fresh browser profile or, with an account, as one
 * who comes back. Yields the compressed scripts that arrived before the awaited control could be
 * used, and the time until then.
 */
async function load(browser, target, network) {
  const { url, selector, account } = target;
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  if (account) await visitBefore(context, target);
  const page = await context.newPage();
  const session = await slowDown(page);
  if (network) {
    await session.send("Network.enable");
    await session.send("Network.emulateNetworkConditions", network);
  }
  const scripts = [];
  page.on("response", (response) => {
    if (response.request().resourceType() === "script") scripts.push(response);
  });
  // The page tells by itself: a driver that asks would hold it up in the middle of its start.
  await page.addInitScript((awaited) => {
    const look = () => {
      const control = document.querySelector(awaited);
      if (control && !control.disabled) console.info("usable after", performance.now());
      else requestAnimationFrame(look);
    };
    look();
  }, selector);
  const told = page.waitForEvent("console", (message) => message.text().startsWith("usable"));
  await page.goto(url, { waitUntil: "commit" });
  const time = Number((await told).text().split(" ").at(-1));
  const needed = [...scripts];
  let bytes = 0;
  for (const script of needed) bytes += gzipSync(await script.body()).length;
  await context.close();
  return { bytes, time };
}

/** Measures pages side by side, turn by turn, so that all meet the same state of the machine. */
async function comparePages(browser, pages, network) {
  const loads = pages.map(() => []);
  for (let turn = 0; turn < LOADS; turn += 1) {
    for (const [index, page] of pages.entries()) {
      loads[index].push(await load(browser, page, network));
    }
  }
  const results = pages.map(({ name }, index) => ({
    name,
    kilobytes: median(loads[index].map(({ bytes }) => bytes)) / 1000,
    milliseconds: median(loads[index].map(({ time }) => time)),
  }));
  const [bare] = results;
  for (const { name, kilobytes, milliseconds } of results) {
    const scriptRatio = (kilobytes / bare.kilobytes).toFixed(2);
    const timeRatio = (milliseconds / bare.milliseconds).toFixed(2);
    console.log(
      `${name.padEnd(18)} script ${kilobytes.toFixed(0).padStart(4)} kB (${scriptRatio} ×)` +
        `   usable after ${milliseconds.toFixed(0).padStart(5)} ms (${timeRatio} ×)`,
    );
  }
}

export async function comparePageLoads(browser, pages) {
  await comparePages(browser, pages, null);
  console.log("On a slow network:");
  await comparePages(browser, pages, SLOW_NETWORK);
}
