/*
 * Checks the rules by which stages are priced, saved and described. One price table serves the
 * cases for pricedModels, and one form serves those for buildStageConfig, so that each case
 * differs only in its stage and its provider or stored config. The last test covers the money
 * texts.
 */
import { expect, test } from "vitest";
import { GEMINI_LIVE_AUDIO_MODELS, GEMINI_LIVE_TRANSLATE_MODEL } from "@/admin/ai/api/geminiLive";
import type { PriceVersion } from "@/admin/ai/api/modelCapabilities";
import { formatMicroUsd } from "@/admin/kit/microUsd";
import { describeRealtimePriceRef, describeStagePriceRef } from "./priceTexts";
import { buildStageConfig, pricedModels, type StageForm } from "./voiceStages";

/**
 * Holds the fields that pricedModels reads, plus an id; the cast stands in for the rest of
 * PriceVersion.
 */
const row = (provider: string, service_type: string, model: string | null, is_active = true) =>
  ({ id: `${provider}${model}`, provider, service_type, model, is_active }) as PriceVersion;

/**
 * The default satisfies the type of a possibly empty list. If the list were empty, LIVE would be
 * "", which pricedModels filters out, and the gemini_live case would fail.
 */
const [LIVE = ""] = GEMINI_LIVE_AUDIO_MODELS;
/**
 * The openai rows contain a duplicate, an inactive row, a row without a model and one of another
 * service. Of the six only "a" and "b" remain for realtime audio, once each and sorted.
 */
const PRICES = [
  row("openai", "realtime_tokens", "b"),
  row("openai", "realtime_tokens", "a"),
  row("openai", "realtime_tokens", "a"),
  row("openai", "realtime_tokens", "old", false),
  row("openai", "realtime_tokens", null),
  row("openai", "text_to_speech", "speak"),
  row("gemini", "realtime_tokens", LIVE),
  row("gemini", "realtime_tokens", GEMINI_LIVE_TRANSLATE_MODEL),
];

test.each([
  // Realtime prices stand under the adapter's name, whatever the provider's own key is.
  ["realtime_audio", { id: "1", adapter: "openai_realtime", provider_key: "mine" }, ["a", "b"]],
  ["realtime_audio", { id: "1", adapter: "gemini_live" }, [LIVE]],
  ["realtime_audio", { id: "1", adapter: "other", provider_key: "openai" }, []],
  ["tts", { id: "1", adapter: "other", provider_key: "openai" }, ["speak"]],
  ["tts", undefined, []],
])("models of %s that can be billed for %j", (stage, provider, models) => {
  expect(pricedModels(stage, provider, PRICES)).toEqual(models);
});

/**
 * Mixes padded, blank and filled texts. Fields of other stages are filled too, so a setting that
 * leaks into the wrong stage makes a case fail.
 */
const FORM: StageForm = {
  providerId: "",
  model: "",
  voice: " coral ",
  speed: "",
  maxTokens: "3000",
  reasoningEffort: "",
  temperature: "0.3",
  sourceLanguage: " ",
  targetLanguage: " en ",
};

// For tts the blank speed removes the stored 1.2 while the unknown pitch survives. For the
// conversation the blank effort removes "low", and the texts "3000" and "0.3" become numbers. For
// translation the voice is dropped outright, and the source language " " counts as blank.
test.each([
  ["tts", { speed: 1.2, pitch: 2 }, { voice: "coral", pitch: 2 }],
  ["conversation_llm", { reasoning_effort: "low" }, { max_tokens: 3000, temperature: 0.3 }],
  ["realtime_translation", { voice: "x", source_language: "ja" }, { target_language: "en" }],
])("the settings of %s keep what the form does not know", (stage, stored, config) => {
  expect(buildStageConfig(stage, stored, FORM)).toEqual(config);
});

test("prices read as dollars", () => {
  // With four digits 40 micro-dollars, which is $0.00004, rounds to "$0", while a missing amount
  // gives an empty text and not a zero.
  expect([2_500_000, 40, null].map((amount) => formatMicroUsd(amount, 4))).toEqual([
    "$2.5",
    "$0",
    "",
  ]);
  expect(formatMicroUsd(15)).toBe("$0.000015");
  const price = { provider: "openai", model: "m", effective_from: "2026-05-01T00:00:00Z" };
  expect(describeStagePriceRef({ ...price, output_price_microusd_per_million: 1_600_000 })).toBe(
    "openai · m · $1.6/M token（输出） · 生效于 2026-05-01",
  );
  // Without a model, a date or a quantity, the first two are left out and the quantity reads as 1.
  expect(
    describeRealtimePriceRef({
      provider: "x",
      billing_unit: "audio_minute",
      price_amount_microusd: 3000,
    }),
  ).toBe("x · $0.003 / 1 分钟");
});
