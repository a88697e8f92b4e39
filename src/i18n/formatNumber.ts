/**
 * Digits in groups of three, as all our languages write them. Whole numbers do without `Intl`, whose first
 * use holds up a phone's first page by a tenth of a second.
 */
export const formatNumber = (value: number): string =>
  Number.isSafeInteger(value)
    ? String(value).replace(/\B(?=(\d{3})+$)/g, ",")
    : value.toLocaleString();
