/*
 * Feeds fetchAppDistribution made-up replies through a stubbed fetch, and checks that a sound
 * record comes back unchanged while a flawed one gives the default.
 */
import { afterEach, expect, test, vi } from "vitest";
import { DEFAULT_APP_DISTRIBUTION, fetchAppDistribution } from "./appDistribution";

/**
 * Null is accepted for the store link and the country, so both belong to a whole record.
 */
const record = {
  ok: true,
  version: "1.2.0",
  version_code: 13,
  released_at: "2026-08-01",
  apk: { url: "/download/quillmere.apk", size_bytes: 6_000_000, sha256: "AB" },
  google_play_url: null,
  country_code: null,
  primary_channel: "google_play",
};

afterEach(() => vi.unstubAllGlobals());

test("the service's record is used only when it is whole", async () => {
  const answer = async (body: string) => {
    vi.stubGlobal("fetch", async () => new Response(body));
    return fetchAppDistribution();
  };
  expect(await answer(JSON.stringify(record))).toEqual(record);

  // Apart from the final null, each case spoils a single field. 2 ** 53 is one above the largest
  // safe integer.
  const damaged = [
    { ...record, ok: "true" },
    { ...record, version_code: 13.5 },
    { ...record, apk: { ...record.apk, url: "https://evil.example/quillmere.apk" } },
    { ...record, apk: { ...record.apk, url: "//evil.example/quillmere.apk" } },
    { ...record, apk: { ...record.apk, size_bytes: 2 ** 53 } },
    { ...record, apk: undefined },
    { ...record, primary_channel: "web" },
    null,
  ];
  for (const reply of damaged) {
    // toBe compares identity: the shared default object itself must come back, not a repaired
    // mixture.
    expect(await answer(JSON.stringify(reply)), JSON.stringify(reply)).toBe(
      DEFAULT_APP_DISTRIBUTION,
    );
  }
  // A body that is not JSON must also give the default and not reject.
  expect(await answer("<html>")).toBe(DEFAULT_APP_DISTRIBUTION);
});
