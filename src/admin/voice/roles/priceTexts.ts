/*
 * Turns a price reference into one line of text, with its parts joined by " · ". Both exported
 * functions return "" for a missing row and differ only in how they word the price; describe adds
 * the rest.
 */
import { formatMicroUsd } from "@/admin/kit/microUsd";
import type { PriceReference } from "../api/voiceRoles";

/**
 * Empty parts are filtered out, so a row without a model or date leaves no dangling separator. The
 * date is the first ten characters of the timestamp.
 */
const describe = ({ provider, model, effective_from }: PriceReference, price: string) =>
  [provider, model, price, effective_from && `生效于 ${effective_from.slice(0, 10)}`]
    .filter(Boolean)
    .join(" · ");

export function describeStagePriceRef(row: PriceReference | null | undefined): string {
  if (!row) return "";
  // The field alone makes it a price for tokens, also without an amount.
  const isForTokens = "output_price_microusd_per_million" in row;
  return describe(
    row,
    isForTokens
      ? `${formatMicroUsd(row.output_price_microusd_per_million, 4)}/M token（输出）`
      : `${formatMicroUsd(row.price_amount_microusd)} / ${row.price_quantity ?? ""} ${row.billing_unit ?? ""}`,
  );
}

export function describeRealtimePriceRef(row: PriceReference | null | undefined): string {
  if (!row) return "";
  // Token prices are small, so four is passed to formatMicroUsd: 1600000 reads "$1.6".
  const perMillion = (amount: number | null | undefined) => `${formatMicroUsd(amount, 4)}/M token`;
  return describe(
    row,
    row.billing_unit === "audio_minute"
      ? `${formatMicroUsd(row.price_amount_microusd)} / ${row.price_quantity ?? 1} 分钟`
      : `输入 ${perMillion(row.audio_input_price_microusd_per_million)} · 输出 ${perMillion(row.audio_output_price_microusd_per_million)}`,
  );
}
