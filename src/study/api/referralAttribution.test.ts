// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { readReferralAttribution, saveReferralAttribution } from "./referralAttribution";

afterEach(() => {
  vi.useRealTimers();
  localStorage.clear();
});

test("an invitation counts for 720 hours and gives way only to another one", () => {
  vi.useFakeTimers({ now: 1_000 });
  saveReferralAttribution(" abc ", " set ");
  vi.setSystemTime(2_000);
  saveReferralAttribution("  ", "other");
  const saved = { ref: "abc", challengeSetToken: "set", capturedAt: 1_000 };
  expect(readReferralAttribution()).toEqual(saved);

  vi.setSystemTime(1_000 + 720 * 3_600_000);
  expect(readReferralAttribution()).toEqual(saved);
  vi.advanceTimersByTime(1);
  expect(readReferralAttribution()).toBeNull();
});

test.each(['{"ref":" ","capturedAt":1}', '{"ref":"a","capturedAt":"1"}', "{", "null"])(
  "a damaged record (%s) is none",
  (stored) => {
    localStorage.setItem("quillmere:referralAttribution", stored);
    expect(readReferralAttribution()).toBeNull();
  },
);
