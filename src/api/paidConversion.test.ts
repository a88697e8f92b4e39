// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const settings = {
  google_tag_enabled: true,
  google_ads_tag_id: "AW-1",
  ga4_measurement_id: "G-2",
  paid_conversion_enabled: true,
  paid_conversion_event_name: "subscribed",
  debug_mode: true,
};

const loaders = () => document.querySelectorAll<HTMLScriptElement>("#quillmere-google-tag");
const queued = () =>
  ((window as { dataLayer?: ArrayLike<unknown>[] }).dataLayer ?? []).map((entry) =>
    Array.from(entry),
  );

/** The modules of a page that has just been loaded. */
async function openPage() {
  vi.resetModules();
  const { initMarketingTracking } = await import("./googleTag");
  const { trackPaidConversion } = await import("./paidConversion");
  return { initMarketingTracking, trackPaidConversion };
}

beforeEach(() => vi.spyOn(console, "warn").mockImplementation(() => undefined));
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test("off the production hosts nothing is loaded or sent", async () => {
  vi.stubGlobal("fetch", async () =>
    Response.json({ ok: true, settings: { ...settings, debug_mode: false } }),
  );
  const { trackPaidConversion } = await openPage();
  expect(await trackPaidConversion({ sessionId: "" })).toMatchObject({
    reason: "missing_session_id",
  });
  expect(await trackPaidConversion({ sessionId: "pay_1" })).toMatchObject({
    reason: "tag_unavailable",
  });
  expect(loaders()).toHaveLength(0);
});

test.each([
  ["/verify-email?token=secret", ""],
  ["/login?redirect=%2Fclaim-gift%3Ftoken%3Dsecret", ""],
  ["/login", "/claim-gift?token=secret"],
])("no outside script sees a token: %s after %j", async (address, referrer) => {
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, settings }));
  const from = vi.spyOn(document, "referrer", "get").mockReturnValue(referrer);
  history.replaceState(null, "", address);
  await (await openPage()).initMarketingTracking();
  expect(loaders()).toHaveLength(0);

  history.replaceState(null, "", "/");
  from.mockReturnValue("");
  (await import("./googleTag")).loadGoogleTag();
  expect(loaders()).toHaveLength(1);
  loaders()[0]?.remove();
});

test("a payment is reported once, even after the settings failed at the start", async () => {
  const fetchSettings = vi
    .fn<() => Promise<Response>>()
    .mockResolvedValueOnce(new Response("Bad gateway", { status: 502 }))
    .mockImplementation(async () => Response.json({ ok: true, settings }));
  vi.stubGlobal("fetch", fetchSettings);

  const { initMarketingTracking, trackPaidConversion } = await openPage();
  expect(await initMarketingTracking()).toBeNull();
  const payment = { sessionId: "pay_1", planCode: "", mode: "subscription" };
  expect(await trackPaidConversion(payment)).toEqual({ sent: true });
  expect(await trackPaidConversion(payment)).toEqual({ sent: false, reason: "already_sent" });
  await initMarketingTracking({ force: true });

  expect(fetchSettings).toHaveBeenCalledTimes(3);
  expect(loaders()).toHaveLength(1);
  expect(new URL(loaders()[0]?.src ?? "").search).toBe("?id=AW-1");
  expect(queued()).toEqual([
    ["js", expect.any(Date)],
    ["config", "AW-1"],
    ["config", "G-2"],
    [
      "event",
      "subscribed",
      { transaction_id: "pay_1", payment_mode: "subscription", debug_mode: true },
    ],
  ]);
});
