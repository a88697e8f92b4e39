import { rmSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { chromium } from "@playwright/test";
import { build, preview } from "vite";
import { benchBatchRefresh } from "./console/batches.mjs";
import { benchFile } from "./console/longFile.mjs";
import { benchLists } from "./console/longLists.mjs";
import { benchQuestionPaste, benchSensePaste } from "./console/pastes.mjs";
import { comparePageLoads } from "./pageLoad.mjs";
import { benchReview } from "./review.mjs";
import { benchTakes } from "./takes.mjs";
import { benchTalkMemory } from "./talkMemory.mjs";
import { benchTurns } from "./turns.mjs";

const root = fileURLToPath(new URL("../..", import.meta.url));
const bareRoot = fileURLToPath(new URL("bare", import.meta.url));
/** Apart from `dist`, which may be in use. */
const cache = `${root}node_modules/.cache/bench`;

const addressOf = (server) => server.resolvedUrls.local[0].replace(/\/$/, "");

export async function bench() {
  const serve = async (settings, folder) => {
    const config = {
      ...settings,
      build: { outDir: `${cache}/${folder}`, emptyOutDir: true },
      preview: { port: 0 },
      logLevel: "error",
    };
    await build(config);
    return preview(config);
  };
  const app = await serve({ root }, "app");
  const bare = await serve({ root: bareRoot, configFile: false }, "bare");
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  const baseURL = addressOf(app);
  const bareURL = addressOf(bare);
  try {
    await comparePageLoads(browser, [
      { name: "bare page", url: bareURL, selector: "input[type=email]" },
      { name: "sign-in", url: `${baseURL}/login`, selector: "input[type=email]" },
      { name: "home, guest", url: `${baseURL}/`, selector: "h1" },
      { name: "shared challenge", url: `${baseURL}/sreadmere`, selector: "a[href*='/play']" },
      {
        name: "dashboard, again",
        url: `${baseURL}/`,
        selector: "main a[href='/review']",
        account: { email: "free@example.com", password: "free-pass" },
      },
    ]);
    await benchReview({ browser, baseURL, bareURL });
    const site = { browser, baseURL };
    await benchTakes(site);
    await benchTurns(site);
    await benchTalkMemory(site);
    await benchSensePaste(site);
    await benchQuestionPaste(site);
    await benchFile(site);
    await benchBatchRefresh(site);
    await benchLists(site);
  } finally {
    await browser.close();
    await Promise.all([app.close(), bare.close()]);
    rmSync(cache, { recursive: true, force: true });
  }
}
