import { formatMicroUsd } from "@/admin/kit/microUsd";
import { readTime } from "@/i18n/readTime";
import type { PriceVersion } from "../api/modelCapabilities";
import { serviceTypeOf, tokenPriceFields } from "./priceKinds";

/** What has one price at a time. */
export const priceVersionKey = ({ provider, service_type, model, region }: PriceVersion) =>
  [provider, service_type, model ?? "", region ?? ""].join("\0");

export interface NumberedPrice extends PriceVersion {
  _version: { number: number; total: number };
}

/** Each version's place in the history of its series, the oldest being 1. */
export function numberPriceVersions(prices: readonly PriceVersion[]): NumberedPrice[] {
  const startOf = ({ effective_from }: PriceVersion) => readTime(effective_from).getTime() || 0;
  const oldestFirst = prices.toSorted((a, b) => startOf(a) - startOf(b));
  const series = new Map<string, PriceVersion[]>();
  for (const price of oldestFirst) {
    const key = priceVersionKey(price);
    series.set(key, [...(series.get(key) ?? []), price]);
  }
  return prices.map((price) => {
    const versions = series.get(priceVersionKey(price)) ?? [];
    return { ...price, _version: { number: versions.indexOf(price) + 1, total: versions.length } };
  });
}

/** An old version may lack its unit; it has the usual shape of its service then. */
export const isFlatRate = ({ billing_unit, service_type }: PriceVersion) =>
  billing_unit
    ? billing_unit !== "token_components"
    : serviceTypeOf(service_type).shapes[0] === "flat_rate";

/** The price of a million tokens; empty for none. */
export const formatPerMillion = (microUsd: number | null | undefined) =>
  microUsd ? `${formatMicroUsd(microUsd, 4)}/M` : "";

export function priceRateLines(price: PriceVersion): string[] {
  const multiplier = price.charge_multiplier || 1;
  const mark = multiplier === 1 ? [] : [`计价系数 ×${multiplier}`];
  if (isFlatRate(price)) {
    const minimum = price.minimum_billable_quantity ?? 0;
    const rate = `${formatMicroUsd(price.price_amount_microusd ?? 0)} / ${price.price_quantity ?? 0} ${price.billing_unit ?? ""}`;
    return [...mark, minimum > 0 ? `${rate}（每次最低 ${minimum}）` : rate];
  }
  const rates = tokenPriceFields(price.service_type)
    .filter(({ field }) => price[field])
    .map(({ field, label }) => `${label} ${formatPerMillion(price[field])}`);
  return [...mark, ...(rates.length > 0 ? rates : ["（全部为零）"])];
}
