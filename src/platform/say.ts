import { readStorage, removeStorage, writeStorage } from "./storage";

const AFTER_LOAD_KEY = "quillmere:afterLoad";

/** Every page has this file, also the first ones that a stranger sees; toasts come later. */
export const say = async (
  kind: "success" | "error" | "info" | "warning",
  text: string,
): Promise<void> => {
  (await import("sonner")).toast[kind](text);
};

let isPageOver = false;

/** For an outcome that ends with a new page load, which would take the toast away. */
export function sayAfterLoad(text: string): void {
  isPageOver = true;
  writeStorage("session", AFTER_LOAD_KEY, text);
}

/** To be called when toasts can be seen, which may be so late that this page is about to go. */
export function sayWhatWasLeft(): void {
  if (isPageOver) return;
  const text = readStorage("session", AFTER_LOAD_KEY);
  removeStorage("session", AFTER_LOAD_KEY);
  if (text) void say("success", text);
}
