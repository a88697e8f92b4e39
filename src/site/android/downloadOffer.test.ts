// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { isDownloadPromptSuppressedPath, shouldOfferAndroidDownload } from "./downloadOffer";

const HOUR = 3_600_000;
const PHONE = "Mozilla/5.0 (Linux; ANDROID 13; Pixel 7) Chrome/120 Mobile";

interface Visit {
  userAgent?: string;
  standalone?: boolean;
  shell?: boolean;
  /** Hours since the offer was declined, or another stored text. */
  declined?: number | string;
}

beforeEach(() => vi.useFakeTimers({ now: new Date("2026-08-01T12:00:00Z") }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  localStorage.clear();
});

test.each<[string, boolean, Visit]>([
  ["an Android phone", true, {}],
  ["a desktop", false, { userAgent: "Mozilla/5.0 (X11; Linux x86_64) Chrome/120" }],
  ["the installed web app", false, { standalone: true }],
  ["the Android shell", false, { shell: true }],
  ["declined 719 hours ago", false, { declined: 719 }],
  ["declined 720 hours ago", true, { declined: 720 }],
  ["a damaged note", true, { declined: "yesterday" }],
])("%s is offered the app: %s", (_name, offered, visit) => {
  const { userAgent = PHONE, standalone = false, shell = false, declined } = visit;
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(userAgent);
  vi.stubGlobal("matchMedia", () => ({ matches: standalone }));
  if (shell) vi.stubGlobal("Capacitor", { isNativePlatform: () => true });
  if (declined !== undefined) {
    const note = typeof declined === "number" ? Date.now() - declined * HOUR : declined;
    localStorage.setItem("quillmere:android-download-prompt-dismissed-at", String(note));
  }
  expect(shouldOfferAndroidDownload()).toBe(offered);
});

test("some pages are left alone", () => {
  const paths = ["/login", "/c/abc", "/challenge-result", "/login/", "/challenge", "/", undefined];
  expect(paths.map((path) => isDownloadPromptSuppressedPath(path))).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
});
