/*
 * Runs `topUpWrite` through a real `QueryClient` against a stubbed `fetch`, with fake timers so
 * that the pauses between requests take no real time. Each case scripts the first replies; after
 * them the order stays pending.
 */
import { QueryClient } from "@tanstack/react-query";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { topUpWrite } from "./resellerTopUp";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const order = (status: string) => () =>
  Response.json({ ok: true, result: { data: { order: { status } } } });
const lost = () => {
  throw new TypeError("Failed to fetch");
};

test.each([
  { replies: [order("paid")], ends: "paid", asks: 1 },
  { replies: [lost, order("pending"), order("paid")], ends: "paid", asks: 3 },
  { replies: [order("pending"), order("refunded")], ends: "refunded", asks: 2 },
  { replies: [], ends: undefined, asks: 15 },
])("a charged card leads to $ends after $asks requests", async ({ replies, ends, asks }) => {
  const left = [...replies];
  // With no scripted replies, "pending" comes back until all 15 requests are used up. The write
  // then resolves to null, which `?.status` turns into undefined.
  const fetch = vi.fn(async () => (left.shift() ?? order("pending"))());
  vi.stubGlobal("fetch", fetch);
  const client = new QueryClient();
  const topUp = client
    .getMutationCache()
    .build(client, topUpWrite)
    .execute({ paymentContextId: "payment_1", pay: async () => {} });
  await vi.runAllTimersAsync();
  expect((await topUp)?.status).toBe(ends);
  expect(fetch).toHaveBeenCalledTimes(asks);
});
