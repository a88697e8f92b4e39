// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { applyThemeBeforePaint } from "./applyThemeBeforePaint";

const root = document.documentElement;

afterEach(() => {
  vi.unstubAllGlobals();
  root.removeAttribute("class");
  root.removeAttribute("style");
});

test.each([
  { stored: null, darkDevice: true, scheme: "dark" },
  { stored: null, darkDevice: false, scheme: "light" },
  { stored: "light", darkDevice: true, scheme: "light" },
  { stored: "dark", darkDevice: false, scheme: "dark" },
  { stored: "system", darkDevice: true, scheme: "dark" },
  { stored: "sepia", darkDevice: true, scheme: "dark" },
  { stored: new Error("blocked"), darkDevice: true, scheme: "" },
])("$stored stored, dark device $darkDevice: $scheme", ({ stored, darkDevice, scheme }) => {
  vi.stubGlobal("matchMedia", () => ({ matches: darkDevice }));
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => {
      if (stored instanceof Error) throw stored;
      return key === "quillmere:theme" ? stored : null;
    },
  });

  // As text, the way the host page gets it: anything it borrowed from its module would be missing.
  // oxlint-disable-next-line typescript/no-implied-eval
  new Function(`(${applyThemeBeforePaint.toString()})()`)();

  expect(root.style.colorScheme).toBe(scheme);
  expect(root.classList.contains("dark")).toBe(scheme === "dark");
});
