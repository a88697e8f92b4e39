// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, expect, test, vi } from "vitest";
import { THEME_STORAGE_KEY } from "./themeChoice";
import { ThemeProvider, useTheme } from "./ThemeProvider";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

afterEach(() => localStorage.clear());

test("follows the device, the person and the other tab", () => {
  const device = Object.assign(new EventTarget(), { matches: true });
  vi.stubGlobal("matchMedia", () => device);
  localStorage.setItem(THEME_STORAGE_KEY, "sepia");
  let seen: ReturnType<typeof useTheme> | undefined;
  const Probe = () => {
    seen = useTheme();
    return null;
  };
  const isDark = () => document.documentElement.classList.contains("dark");
  const switchDevice = (matches: boolean) => {
    device.matches = matches;
    device.dispatchEvent(new Event("change"));
  };
  const root = createRoot(document.createElement("div"));
  act(() =>
    root.render(
      <ThemeProvider>
        <Probe />
      </ThemeProvider>,
    ),
  );
  expect(seen).toMatchObject({ theme: "system", resolvedTheme: "dark" });
  expect(isDark()).toBe(true);

  act(() => switchDevice(false));
  expect(isDark()).toBe(false);

  act(() => seen?.setTheme("dark"));
  expect(isDark()).toBe(true);
  expect(document.documentElement.style.colorScheme).toBe("dark");
  expect(localStorage.getItem(THEME_STORAGE_KEY)).toBe("dark");

  const change = { key: THEME_STORAGE_KEY, newValue: "light" };
  act(() => void window.dispatchEvent(new StorageEvent("storage", change)));
  act(() => switchDevice(true));
  expect(seen).toMatchObject({ theme: "light", resolvedTheme: "light" });
  expect(isDark()).toBe(false);

  act(() => root.unmount());
});
