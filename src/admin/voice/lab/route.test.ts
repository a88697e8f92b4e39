/*
 * Checks how typed route settings become a plan item, with fallbacks, limits and fields left out
 * by provider, and how an Azure voice is labelled.
 */
import { expect, test } from "vitest";
import { buildSpeechLabPlanItem, SPEECH_LAB_ROUTE_DEFAULTS, voiceOptions } from "./route";

/**
 * The merge is shallow: a profile in the changes replaces the default one whole, so only the
 * controls named in it come out again.
 */
const build = (changes: object, catalogue = {}) =>
  buildSpeechLabPlanItem("s", { ...SPEECH_LAB_ROUTE_DEFAULTS, ...changes }, catalogue);

test("a route is sent with what its provider knows, and numbers in their range", () => {
  // "0", empty text and a word all fall back to 1, the full-width digit is read as 3, and 9 is cut
  // to 5.
  const takes = ["0", "", "many", "３", "9"].map((typed) => build({ takes: typed }).takes);
  expect(takes).toEqual([1, 1, 1, 3, 5]);
  const speeds = ["", "0", "0.9"].map((typed) => build({ speed: typed }).speed);
  expect(speeds).toEqual([1, 1, 0.9]);
  const profile = { pace: "0", pitch_semitones: "-2.5", pause_before_ms: "soon" };
  expect(build({ profile }).delivery_profile).toEqual({
    pace: 1,
    pitch_semitones: -2.5,
    pause_before_ms: 0,
  });
  // The default provider is google_tts, which is sent a voice family but never a model, even if
  // one was typed.
  expect(build({ model: "tts-1" })).toMatchObject({ voice_family: "chirp3_hd" });
  expect(build({ model: "tts-1" })).not.toHaveProperty("model");

  const openai = { provider_adapter: "direct_openai", style_degree: "1.2" };
  expect(build(openai, { openai: { default_model: "m" } })).toMatchObject({
    model: "m",
    style_degree: 1.2,
  });
  // Without a catalogue there is no default model either, so the key is absent rather than empty.
  expect(build(openai)).not.toHaveProperty("model");
  expect(build(openai)).not.toHaveProperty("voice_family");
});

test("voices say who speaks, and which of them know styles", () => {
  const azure = { voices: [{ short_name: "Ava", gender: "Female", supports_style: true }] };
  expect(voiceOptions({ azure }, "azure_tts", "")[0]?.label).toBe("Ava（女，支持 Style）");
});
