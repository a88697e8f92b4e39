/*
 * Turns a stored price version into the text of a form, and that text into the body that is sent.
 * In between, shapeChange and serviceChange give the fields that must change together when another
 * shape or service type is picked. Form values stay as typed text, with money in dollars, and are
 * checked only by readPriceForm, which throws at the first fault.
 */
import { plainDollars } from "@/admin/kit/microUsd";
import { readNumber } from "@/admin/kit/readNumber";
import { asText } from "@/api/readLike";
import type { PriceVersion } from "../api/modelCapabilities";
import {
  serviceTypeOf,
  tokenPriceFields,
  type PricingShape,
  type TokenPriceField,
} from "./priceKinds";
import { isFlatRate } from "./priceRows";

/** Everything as it is typed; money in dollars. */
export const EMPTY_PRICE_FORM = {
  provider: "",
  service_type: "llm_tokens",
  pricing_shape: "token_components" as PricingShape,
  model: "",
  region: "",
  source: "",
  charge_multiplier: "1",
  tokens: {} as Partial<Record<TokenPriceField, string>>,
  billing_unit: "",
  price_amount_usd: "",
  price_quantity: "",
  billing_increment: "1",
  minimum_billable_quantity: "0",
};
export type PriceFormValues = typeof EMPTY_PRICE_FORM;

/**
 * Both no price and a price of 0 become an empty field, which toMicroUsd reads as 0 again.
 */
const toDollars = (microUsd: number | null | undefined) => (microUsd ? plainDollars(microUsd) : "");

/**
 * Blank text counts as ifEmpty, but text that is no number becomes NaN. NaN fails the range checks
 * of the callers, so a typing error is not taken for 0.
 */
const numberOf = (typed: string, ifEmpty = 0) =>
  typed.trim() ? (readNumber(typed) ?? Number.NaN) : ifEmpty;

/** Micro-dollars; null for what is no amount of 0 or more, or so little that it would be stored as free. */
function toMicroUsd(typed: string): number | null {
  // "0.15" gives 150000. "0.0000004" gives 0.4, which rounds to 0 although something was typed,
  // and is refused; a typed "0" passes as free.
  const dollars = numberOf(typed);
  const amount = Math.round(dollars * 1_000_000);
  const isFree = amount === 0 && dollars !== 0;
  return amount >= 0 && Number.isSafeInteger(amount) && !isFree ? amount : null;
}

/**
 * Fills the form from a stored version, with the defaults of EMPTY_PRICE_FORM for what its shape
 * does not use.
 */
export function priceFormFromRow(price: PriceVersion): PriceFormValues {
  const common = {
    ...EMPTY_PRICE_FORM,
    provider: asText(price.provider),
    service_type: price.service_type || "llm_tokens",
    model: price.model ?? "",
    region: price.region ?? "",
    source: price.source ?? "",
    charge_multiplier: String(price.charge_multiplier || 1),
  };
  if (!isFlatRate(price)) {
    const fields = tokenPriceFields(common.service_type);
    // Copies just the fields that the service type has, so a stored reasoning price of a realtime
    // version does not enter the form.
    const tokens = Object.fromEntries(fields.map(({ field }) => [field, toDollars(price[field])]));
    return { ...common, tokens };
  }
  // A version without a unit gets the only unit of its service type. Where there are several it
  // stays empty, and readPriceForm refuses the form until one is chosen.
  return {
    ...common,
    pricing_shape: "flat_rate",
    billing_unit: price.billing_unit || shapeChange(common.service_type, "flat_rate").billing_unit,
    price_amount_usd: toDollars(price.price_amount_microusd),
    price_quantity: String(price.price_quantity ?? ""),
    // There is no field in which a step of 0 could be mended.
    billing_increment: String(price.billing_increment || 1),
    minimum_billable_quantity: String(price.minimum_billable_quantity ?? 0),
  };
}

/** Another shape has another unit, which is chosen where there is no choice. */
export function shapeChange(serviceType: string, pricing_shape: PricingShape) {
  const { units } = serviceTypeOf(serviceType);
  const [only = ""] = units;
  // A flat rate for speech_to_text gets "audio_second" at once. One for text_to_speech has two
  // units and gets "", which also clears a unit left from before.
  const billing_unit = pricing_shape === "flat_rate" && units.length === 1 ? only : "";
  return { pricing_shape, billing_unit };
}

/**
 * Resets shape and unit along with the service type, since the old ones may not exist for the new
 * one.
 */
export const serviceChange = (service_type: string) => ({
  service_type,
  ...shapeChange(service_type, serviceTypeOf(service_type).shapes[0] ?? "token_components"),
});

/**
 * The asserts signature lets the compiler narrow what was checked, so an amount is no longer null
 * after its check.
 */
function check(isRight: boolean, problem: string): asserts isRight {
  if (!isRight) throw new Error(problem);
}

/**
 * The value for an empty field has to pass the minimum as well: an empty quantity becomes 0, fails
 * the minimum of 1 and is thus required, while an empty increment becomes 1 and passes.
 */
function whole(typed: string, ifEmpty: number, minimum: number, problem: string): number {
  const number = numberOf(typed, ifEmpty);
  check(Number.isSafeInteger(number) && number >= minimum, problem);
  return number;
}

/** What is sent for a form. Throws the first thing that is wrong with it. */
export function readPriceForm(form: PriceFormValues) {
  const provider = form.provider.trim();
  const source = form.source.trim();
  const model = form.model.trim();
  // Left empty it means 1, but a typed 0 is refused below.
  const multiplier = numberOf(form.charge_multiplier, 1);
  check(provider !== "", "provider 不能为空");
  check(source !== "", "来源（source）不能为空 -- 价格必须能追溯到出处");
  check(
    model !== "" || serviceTypeOf(form.service_type).isModelOptional === true,
    "model 不能为空（仅发音评测这一种 service_type 允许不填）",
  );
  check(Number.isFinite(multiplier) && multiplier > 0, "计价系数必须是正数（默认 1）");
  const common = {
    provider,
    service_type: form.service_type,
    pricing_shape: form.pricing_shape,
    model: model || null,
    region: form.region.trim() || null,
    source,
    charge_multiplier: multiplier,
  };
  if (form.pricing_shape === "token_components") {
    // Fields left empty are sent as 0, so the body names every token price of the service type.
    const prices = tokenPriceFields(form.service_type).map(({ field }) => {
      const amount = toMicroUsd(form.tokens[field] ?? "");
      check(amount !== null, `${field} 不是合法的非负金额`);
      return [field, amount] as const;
    });
    return { ...common, ...Object.fromEntries(prices) };
  }
  check(form.billing_unit !== "", "请选择计费单位（billing_unit）");
  const amount = toMicroUsd(form.price_amount_usd);
  check(amount !== null, "价格不是合法的非负金额");
  return {
    ...common,
    billing_unit: form.billing_unit,
    price_amount_microusd: amount,
    price_quantity: whole(form.price_quantity, 0, 1, "数量必须是正整数"),
    billing_increment: whole(form.billing_increment, 1, 1, "计费步长必须是正整数"),
    minimum_billable_quantity: whole(
      form.minimum_billable_quantity,
      0,
      0,
      "每次最低计费量必须是非负整数",
    ),
  };
}
