import { gzipSync } from "node:zlib";

const LOADS = 9;
const SLOWDOWN = 4;

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/**
 * Opens an address in a fresh browser profile with a slowed processor. Yields the compressed
 * scripts that arrived before the awaited control could be used, and the time until then.
 */
async function load(browser, url, selector) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  const scripts = [];
  page.on("response", (response) => {
    if (response.request().resourceType() === "script") scripts.push(response);
  });
  // Looked for inside the page: the way through the test driver would count too.
  await page.addInitScript((awaited) => {
    const look = () => {
      const control = document.querySelector(awaited);
      if (control && !control.disabled) window.usableAt = performance.now();
      else requestAnimationFrame(look);
    };
    look();
  }, selector);
  await page.goto(url);
  const time = await (await page.waitForFunction(() => window.usableAt)).jsonValue();
  const needed = [...scripts];
  let bytes = 0;
  for (const script of needed) bytes += gzipSync(await script.body()).length;
  await context.close();
  return { bytes, time };
}

/** Measures pages side by side, turn by turn, so that all meet the same state of the machine. */
export async function comparePageLoads(browser, pages) {
  const loads = pages.map(() => []);
  for (let turn = 0; turn < LOADS; turn += 1) {
    for (const [index, { url, selector }] of pages.entries()) {
      loads[index].push(await load(browser, url, selector));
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
