/*
 * Sets up the browser tests, which run against a preview server that the runner starts itself.
 * Three projects divide the specs: a phone with touch leaves out the desk specs, a desktop runs
 * them all, and the third repeats those whose title matches BOTH_MOODS at desktop size with the
 * plain mood.
 */
import { defineConfig } from "@playwright/test";
import { BOTH_MOODS, type Options } from "./tests/browser/support.ts";
import { findChromium } from "./tooling/chromium.mjs";

/** Editors and administrators sit at a desk, and taking turns is heard, not seen. */
const DESK_SPECS = /(console|question-\w+|editors-inbox|turn-taking)\.spec/;

/**
 * Shared by the base URL and the preview server. The strict port flag keeps the server from moving
 * on to another port, where the tests would not find it.
 */
const port = Number(process.env.TEST_PORT ?? 4173);

export default defineConfig<Options>({
  testDir: "tests/browser",
  fullyParallel: true,
  workers: "75%",
  forbidOnly: Boolean(process.env.CI),
  // A busy machine misses a deadline now and then; a true fault fails twice.
  retries: 1,
  timeout: 30_000,
  expect: { timeout: 7_000 },
  reporter: [["list"]],
  use: {
    baseURL: `http://localhost:${port}`,
    locale: "zh-CN",
    timezoneId: "Asia/Shanghai",
    trace: "on-first-retry",
    launchOptions: {
      executablePath: findChromium() ?? undefined,
      args: [
        "--disable-background-networking",
        "--disable-component-update",
        "--autoplay-policy=no-user-gesture-required",
        "--use-fake-ui-for-media-stream",
        "--use-fake-device-for-media-stream",
      ],
    },
  },
  projects: [
    {
      name: "phone",
      testIgnore: DESK_SPECS,
      use: { viewport: { width: 390, height: 844 }, hasTouch: true },
    },
    { name: "desktop", use: { viewport: { width: 1280, height: 900 } } },
    {
      name: "other replies",
      grep: new RegExp(BOTH_MOODS),
      use: { viewport: { width: 1280, height: 900 }, mood: "plain" },
    },
  ],
  webServer: {
    command: `node node_modules/vite/bin/vite.js preview --port ${port} --strictPort --bypass-lock`,
    port,
    reuseExistingServer: !process.env.CI,
  },
});
