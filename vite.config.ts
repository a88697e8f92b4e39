import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { embeddedBackend } from "./dev-backend/vitePlugin.ts";
import { hostPage } from "./tooling/hostPage.ts";
import { publicFiles } from "./tooling/publicFiles.ts";
import { quickStart } from "./tooling/quickStart.ts";

/** Nearly every page opens a dialog, but not the first ones that a stranger sees. */
const DIALOG_CODE =
  /[\\/](react-(dialog|dismissable-layer|focus-\w+|portal|remove-scroll|style-singleton)|aria-hidden|use-(sidecar|callback-ref)|get-nonce)|src[\\/]ui[\\/](Modal|Dialog|useReturnFocus)/;

const isUnitTest = Boolean(process.env.VITEST);

export default defineConfig({
  plugins: [
    react(),
    tailwindcss(),
    hostPage(),
    quickStart(["framework", "index", "challenge", "learner"]),
    ...(isUnitTest ? [] : [publicFiles(), embeddedBackend()]),
  ],
  resolve: {
    alias: { "@": fileURLToPath(new URL("./src", import.meta.url)) },
  },
  css: {
    postcss: {
      plugins: [
        {
          // Web views before 108 know no `dvh`: a sheet without its greatest height leaves the window.
          postcssPlugin: "older-viewport-units",
          Declaration(declaration) {
            if (declaration.prop === "--dvh") return;
            declaration.value = declaration.value.replace(/([\d.]+)dvh/g, "calc($1 * var(--dvh))");
          },
        },
      ],
    },
  },
  // A worker may load parts of its own when it needs them.
  worker: { format: "es" },
  // Found by a worker in the middle of a talk, it would load the page anew.
  optimizeDeps: { include: ["onnxruntime-web/wasm"] },
  build: {
    // Left to itself, the build writes what Safari before 16.4 cannot even read.
    target: ["chrome103", "edge103", "firefox114", "safari15.4", "ios15.4"],
    cssTarget: ["chrome99", "edge99", "firefox114", "safari15.4", "ios15.4"],
    rolldownOptions: {
      output: {
        // A single letter of another script would double the memory of its file, and slow its parsing.
        charset: "ascii",
        codeSplitting: {
          groups: [
            // Chunks of their own, so that a change of a page leaves them in the browser's cache.
            {
              name: (id) => {
                const [, locale, area] =
                  /messages[\\/]([\w-]+)(?:[.\\/](admin|learner|site|voice)\b)?/.exec(id) ?? [];
                return ["messages", locale, area].filter(Boolean).join("-");
              },
              test: /src[\\/]i18n[\\/]messages/,
            },
            {
              name: "framework",
              test: /node_modules[\\/](react|react-dom|scheduler|react-router|@tanstack)[\\/]/,
            },
            { name: "toasts", test: /node_modules[\\/]sonner/ },
            // What the pages need on which visits begin, with all that they import: one file for each,
            // which no later page makes larger. Who comes first in this list carries what is shared.
            // The host page's own lines are among them: many servers answer six requests at a time.
            {
              name: "index",
              test: /index\.html|src[\\/](main\.tsx|site[\\/](sign-in[\\/]Login|public[\\/]GuestHome)Page)|react-context[\\/]/,
            },
            { name: "icons", test: /lucide-react/, minShareCount: 3 },
            { name: "menus", test: /src[\\/]ui[\\/]Menu\.tsx/ },
            {
              name: "challenge",
              test: /src[\\/]study[\\/]challenge[\\/]Challenge(Landing|Play)Page/,
            },
            {
              name: "learner",
              test: /src[\\/](app[\\/]layout[\\/]AppLayout|study[\\/]dashboard[\\/]DashboardPage)/,
            },
            { name: "common", minShareCount: 12, test: (id) => !DIALOG_CODE.test(id) },
            { name: "dialogs", minShareCount: 12 },
            // What the pages of one area share, instead of a dozen small files for each page.
            { name: "sound", test: /src[\\/]words[\\/]audio[\\/]/, minShareCount: 4 },
            { name: "words", test: /src[\\/]words[\\/]/, minShareCount: 3 },
            {
              name: "speech",
              test: /src[\\/]voice[\\/]practice[\\/](api|capture|chat)[\\/]/,
              minShareCount: 4,
            },
          ],
        },
      },
    },
  },
  test: {
    // Tests that need a page say so in their first line: to make one takes longer than most tests.
    environment: "node",
    pool: "threads",
    include: ["src/**/*.test.{ts,tsx}", "dev-backend/**/*.test.ts", "tooling/**/*.test.ts"],
  },
});
