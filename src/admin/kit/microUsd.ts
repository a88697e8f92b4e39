/** Without idle zeros, and never as 1e-7. */
export const plainDollars = (microUsd: number, decimals = 6) =>
  (microUsd / 1_000_000).toFixed(decimals).replace(/\.?0+$/, "");

/** The same as a price; empty for what is no amount. */
export const formatMicroUsd = (microUsd: number | null | undefined, decimals = 6) =>
  microUsd == null || !Number.isFinite(microUsd) ? "" : `$${plainDollars(microUsd, decimals)}`;

/** For columns of sums, which all have the same decimals. */
export const formatUsd4 = (microUsd: number | null | undefined) =>
  `$${((microUsd ?? 0) / 1_000_000).toFixed(4)}`;
