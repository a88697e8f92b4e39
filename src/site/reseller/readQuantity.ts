/** A whole number as it was typed, or null when it is none or out of bounds. */
export function readQuantity(typed: string, min: number, max: number): number | null {
  const quantity = typed.trim() ? Number(typed) : Number.NaN;
  return Number.isInteger(quantity) && quantity >= min && quantity <= max ? quantity : null;
}
