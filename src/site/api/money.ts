/** Money is shown the Chinese way in every language, as the service's prices are. */
const currencyText = (amount: number, currency: string) =>
  new Intl.NumberFormat("zh-CN", { style: "currency", currency }).format(amount);

/** An amount in minor units as text, or `missing` without an amount or its currency. */
export function formatCents(
  cents: number | null | undefined,
  currency: string | null | undefined,
  missing = "-",
): string {
  if ((cents ?? null) === null || !currency) return missing;
  const amount = Number(cents) / 100;
  const code = currency.toUpperCase();
  try {
    return currencyText(amount, code);
  } catch {
    return `${amount.toFixed(2)} ${code}`;
  }
}

export const formatUsdCents = (cents: number | null | undefined) => formatCents(cents, "USD");

/** The cents of a typed amount, halves up; null for what is no amount of 0 or more. */
export function parseDollarsToCents(typed: string | null | undefined): number | null {
  // Input methods also write digits in full width.
  const text = (typed ?? "").normalize("NFKC").trim();
  const dollars = Number(text);
  if (!text || !Number.isFinite(dollars) || dollars < 0) return null;
  // 1.005 * 100 comes out a little below 100.5.
  return Math.round(Number((dollars * 100).toPrecision(15)));
}
