import { rmSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { chromium } from "@playwright/test";
import { build, preview } from "vite";
import { comparePageLoads } from "./pageLoad.mjs";
import { benchReview } from "./review.mjs";
import { benchTurns } from "./turns.mjs";

const root = fileURLToPath(new URL("../..", import.meta.url));
const bareRoot = fileURLToPath(new URL("bare", import.meta.url));
const bareOutput = `${root}node_modules/.cache/bench-bare`;

const addressOf = (server) => server.resolvedUrls.local[0].replace(/\/$/, "");

export async function bench() {
  const quiet = { logLevel: "error" };
  await build({ root, ...quiet });
  await build({
    root: bareRoot,
    configFile: false,
    build: { outDir: bareOutput, emptyOutDir: true },
    ...quiet,
  });
  const app = await preview({ root, preview: { port: 0 }, ...quiet });
  const bare = await preview({
    root: bareRoot,
    configFile: false,
    build: { outDir: bareOutput },
    preview: { port: 0 },
    ...quiet,
  });
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  const baseURL = addressOf(app);
  const bareURL = addressOf(bare);
  try {
    await comparePageLoads(browser, [
      { name: "bare page", url: bareURL, selector: "input[type=email]" },
      { name: "sign-in", url: `${baseURL}/login`, selector: "input[type=email]" },
      { name: "shared challenge", url: `${baseURL}/sreadmere`, selector: "a[href*='/play']" },
      {
        name: "dashboard, again",
        url: `${baseURL}/`,
        selector: "main a[href='/review']",
        account: { email: "free@example.com", password: "free-pass" },
      },
    ]);
    await benchReview({ browser, baseURL, bareURL });
    await benchTurns({ browser, baseURL });
  } finally {
    await browser.close();
    await Promise.all([app.close(), bare.close()]);
    rmSync(bareOutput, { recursive: true, force: true });
  }
}
