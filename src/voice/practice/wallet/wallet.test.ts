// @vitest-environment node
import { QueryClient } from "@tanstack/react-query";
import { expect, test } from "vitest";
import { applyWalletResponse, hasWalletSignal, voiceWalletQuery } from "../api/wallet";
import { formatExpiryDate } from "./formatExpiryDate";

test.each([
  [{ remaining_voice_points: "0" }, true, "0"],
  [{ remaining_voice_points: 120 }, true, "50"],
  [{ remaining_voice_points: null }, true, "50"],
  [{ remaining_voice_points: "35", wallet_refresh_required: true }, true, "50"],
  [{ wallet_refresh_required: false }, false, "50"],
  [null, false, "50"],
])("%o leaves a balance of 50 at the exact figure or as it is", async (payload, isSignal, left) => {
  const client = new QueryClient();
  const { queryKey } = voiceWalletQuery();
  client.setQueryData(queryKey, { remaining_voice_points: "50" });
  await applyWalletResponse(client, payload);
  expect(hasWalletSignal(payload)).toBe(isSignal);
  expect(client.getQueryData(queryKey)?.remaining_voice_points).toBe(left);
});

test("an expiry is a short date or nothing", () => {
  expect(formatExpiryDate("2026-03-05T12:00:00Z", "en")).toBe("Mar 5, 2026");
  expect([formatExpiryDate("soon", "en"), formatExpiryDate(null, "en")]).toEqual([null, null]);
});
