import { afterEach, expect, test, vi } from "vitest";
import { newRequestId } from "./ids";
import { dispatchShare } from "./share";

afterEach(() => vi.unstubAllGlobals());

const ok = () => Promise.resolve();
const fails =
  (message: string, name = "Error") =>
  () =>
    Promise.reject(Object.assign(new Error(message), { name }));

test.each([
  ["nothing to share", { native: false, webShare: ok }, "", "unavailable"],
  ["the browser shares", { native: false, webShare: ok }, "hi", "shared"],
  ["the browser cannot", { native: false, nativeShare: ok }, "hi", "unavailable"],
  [
    "closed in the browser",
    { native: false, webShare: fails("x", "AbortError") },
    "hi",
    "cancelled",
  ],
  ["refused by the browser", { native: false, webShare: fails("cancel") }, "hi", "unavailable"],
  [
    "closed in the shell",
    { native: true, nativeShare: fails("Share Canceled") },
    "hi",
    "cancelled",
  ],
  ["failed in the shell", { native: true, nativeShare: fails("no app") }, "hi", "unavailable"],
])("%s", async (_case, environment, text, result) => {
  expect(await dispatchShare(environment, text)).toBe(result);
});

test("request ids are random UUIDs also where the browser makes none", () => {
  const uuid = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
  for (const crypto of [globalThis.crypto, undefined]) {
    vi.stubGlobal("crypto", crypto);
    expect(newRequestId()).toMatch(uuid);
    expect(newRequestId()).not.toBe(newRequestId());
  }
});
