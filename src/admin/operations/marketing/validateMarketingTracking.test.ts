import { expect, test } from "vitest";
import { fillSettings, MARKETING_TRACKING_DEFAULTS } from "./validateMarketingTracking";

test("what has never been stored has its default, and what is new stays", () => {
  const stored = { google_tag_enabled: true, ga4_measurement_id: undefined, region: "tw" };
  expect(fillSettings(stored)).toEqual({
    ...MARKETING_TRACKING_DEFAULTS,
    google_tag_enabled: true,
    region: "tw",
  });
});
