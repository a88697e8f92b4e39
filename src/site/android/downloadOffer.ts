import { isNativeShell } from "@/platform/shell";
import { readStorage, writeStorage } from "@/platform/storage";

const ANDROID_PROMPT_DISMISSED_KEY = "quillmere:android-download-prompt-dismissed-at";
const ANDROID_PROMPT_SNOOZE_MS = 720 * 60 * 60 * 1000;
const ANDROID_PROMPT_SUPPRESSED_PATHS = [
  "/download/android",
  "/register",
  "/login",
  "/challenge-result",
];
const ANDROID_PROMPT_SUPPRESSED_PREFIXES = ["/c/"];

/** Whether this is an Android phone's browser whose owner has not declined the app of late. */
export function shouldOfferAndroidDownload(): boolean {
  if (typeof window === "undefined" || isNativeShell()) return false;
  if (!/android/i.test(navigator.userAgent)) return false;
  if (window.matchMedia("(display-mode: standalone)").matches) return false;
  const dismissedAt = Number.parseInt(readStorage("local", ANDROID_PROMPT_DISMISSED_KEY) ?? "", 10);
  return !Number.isFinite(dismissedAt) || Date.now() - dismissedAt >= ANDROID_PROMPT_SNOOZE_MS;
}

export function snoozeAndroidDownload(): void {
  writeStorage("local", ANDROID_PROMPT_DISMISSED_KEY, String(Date.now()));
}

export function isDownloadPromptSuppressedPath(path = ""): boolean {
  return (
    ANDROID_PROMPT_SUPPRESSED_PATHS.includes(path) ||
    ANDROID_PROMPT_SUPPRESSED_PREFIXES.some((prefix) => path.startsWith(prefix))
  );
}
