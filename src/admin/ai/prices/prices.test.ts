/*
 * Checks the price logic without drawing anything: how versions are numbered, how rates are
 * worded, and what a form sends or refuses. Two helpers, price and fill, supply valid values, so
 * that each case states just what differs.
 */
import { expect, test } from "vitest";
import type { PriceVersion } from "../api/modelCapabilities";
import {
  EMPTY_PRICE_FORM,
  priceFormFromRow,
  readPriceForm,
  serviceChange,
  type PriceFormValues,
} from "./priceForm";
import { numberPriceVersions, priceRateLines } from "./priceRows";

/**
 * A valid token price with no rates set; the given fields replace the defaults.
 */
const price = (fields: Partial<PriceVersion>): PriceVersion => ({
  id: "p",
  provider: "openai",
  service_type: "llm_tokens",
  model: "m",
  source: "page",
  billing_unit: "token_components",
  ...fields,
});

// A version without a date counts as time 0 and so comes first: undated 1, january 2, march 3. The
// null region of january equals the missing one of its neighbours, while "eu" is a series of its
// own. The result keeps the order of the input.
test("versions are numbered within their series, the oldest first", () => {
  const prices = numberPriceVersions([
    price({ id: "march", effective_from: "2026-03-01" }),
    price({ id: "undated" }),
    price({ id: "other", region: "eu", effective_from: "2026-02-01" }),
    price({ id: "january", effective_from: "2026-01-01", region: null }),
  ]);
  expect(prices.map(({ id, _version }) => [id, _version.number, _version.total])).toEqual([
    ["march", 3, 3],
    ["undated", 1, 3],
    ["other", 1, 1],
    ["january", 2, 3],
  ]);
});

// Amounts are in micro-dollars: 150,000 reads as $0.15 and 40,000 as $0.04. A multiplier other
// than 1 gets a line before the rates.
test.each<[Partial<PriceVersion>, string[]]>([
  [{ charge_multiplier: 1.5 }, ["计价系数 ×1.5", "（全部为零）"]],
  [{ input_price_microusd_per_million: 150_000 }, ["输入 $0.15/M"]],
  [
    {
      billing_unit: "audio_second",
      price_amount_microusd: 40_000,
      price_quantity: 3600,
      minimum_billable_quantity: 60,
    },
    ["$0.04 / 3600 audio_second（每次最低 60）"],
  ],
])("the rates of %j", (fields, lines) => {
  expect(priceRateLines(price(fields))).toEqual(lines);
});

const fill = (changes: Partial<PriceFormValues>) =>
  readPriceForm({
    ...EMPTY_PRICE_FORM,
    provider: "openai",
    source: "page",
    model: "m",
    ...changes,
  });

// The output price was left empty and is expected as 0, not as missing.
test("a form sends micro-dollars, and what its service type has", () => {
  expect(fill({ tokens: { input_price_microusd_per_million: "0.15" } })).toMatchObject({
    input_price_microusd_per_million: 150_000,
    output_price_microusd_per_million: 0,
    region: null,
  });
  expect(fill({ service_type: "realtime_tokens" })).not.toHaveProperty(
    "reasoning_output_price_microusd_per_million",
  );
  // Goes from a stored row to the form and back, which must leave the amount and the increment
  // unchanged.
  const stored = price({
    service_type: "speech_to_text",
    billing_unit: "audio_second",
    price_amount_microusd: 40_000,
    price_quantity: 3600,
    billing_increment: 5,
  });
  expect(readPriceForm(priceFormFromRow(stored))).toMatchObject({
    pricing_shape: "flat_rate",
    price_amount_microusd: 40_000,
    billing_increment: 5,
    charge_multiplier: 1,
  });
});

// The text need only be part of the message. In the last case the empty model is allowed and the
// only unit is already chosen, so the missing quantity is the first fault; text_to_speech has two
// units and fails on the unit.
test.each<[Partial<PriceFormValues>, string]>([
  [{ provider: " " }, "provider"],
  [{ source: "" }, "source"],
  [{ model: "" }, "model"],
  [{ charge_multiplier: "0" }, "计价系数"],
  [{ tokens: { input_price_microusd_per_million: "-1" } }, "input_price_microusd_per_million"],
  [
    { ...serviceChange("speech_to_text"), price_quantity: "1", price_amount_usd: "0.0000004" },
    "价格",
  ],
  [serviceChange("text_to_speech"), "billing_unit"],
  [{ ...serviceChange("web_search"), model: "" }, "数量"],
])("%j is refused", (changes, problem) => {
  expect(() => fill(changes)).toThrow(problem);
});
