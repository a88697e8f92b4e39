// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { roundIdOf, submitPronunciationAssessment } from "./rounds";

/**
 * The score comes as text and `words` as null; the first test expects the number 87.5 from it.
 */
const fetchMock = vi.fn<typeof fetch>(async () =>
  Response.json({ ok: true, assessment: { scores: { pronunciation: "87.5" }, words: null } }),
);
vi.stubGlobal("fetch", fetchMock);

test("a take goes out as a file, and from the Android shell as JSON", async () => {
  const blob = new Blob(["RIFF"], { type: "audio/wav" });
  const take = { roundId: "r1", requestId: "q1", blob };
  const reply = await submitPronunciationAssessment(take);
  expect(reply.assessment?.scores?.pronunciation).toBe(87.5);
  // Without a `durationMs` the header is an empty string, not the word "undefined".
  expect(fetchMock.mock.calls[0]?.[1]).toMatchObject({
    body: blob,
    headers: {
      "Content-Type": "audio/wav",
      "x-voice-round-id": "r1",
      "x-voice-request-id": "q1",
      "x-voice-duration-ms": "",
    },
  });

  // The shell is asked about anew for each take, so this stub alone moves the second one from
  // `asFile` to `asJson`.
  vi.stubGlobal("Capacitor", { isNativePlatform: () => true });
  await submitPronunciationAssessment({ ...take, durationMs: 900 });
  const body = fetchMock.mock.calls[1]?.[1]?.body as string;
  // The four bytes of "RIFF" make eight base64 characters, padding included, with nothing of the
  // data URL left in front.
  expect(JSON.parse(body)).toEqual({
    audio_base64: "UklGRg==",
    request_id: "q1",
    round_id: "r1",
    duration_ms: 900,
  });
});

test("no take is sent without a round", () => {
  // Where both ids are there, the outer one wins.
  expect(roundIdOf({ round_id: "a", round: { id: "b" } })).toBe("a");
  expect(roundIdOf({ round: { id: "b" } })).toBe("b");
  expect(() => roundIdOf({ round: {} })).toThrow(
    expect.objectContaining({ code: "ROUND_RESPONSE_INVALID" }),
  );
});
