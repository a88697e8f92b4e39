import { expect, test, vi } from "vitest";
import { getCurrentScript, storeExplanationScript } from "./explanationScripts";

vi.mock("@/api/entities", () => ({ entityClient: () => ({ update: vi.fn() }) }));

test("screens with an older record speak the script that was stored last", async () => {
  await storeExplanationScript("light", "", "first");
  await storeExplanationScript("light", "first", "second");
  expect(getCurrentScript("light", "")).toBe("second");
  expect(getCurrentScript("light", "first")).toBe("second");
  expect(getCurrentScript("light", "from elsewhere")).toBe("from elsewhere");
  expect(getCurrentScript("bridge", "")).toBe("");

  await storeExplanationScript("light", "second", "first");
  expect(getCurrentScript("light", "first")).toBe("first");
});
