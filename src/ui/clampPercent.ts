/** A share to draw: anything that is no number counts as nothing done. */
export function clampPercent(value: number): number {
  return value > 0 ? Math.min(value, 100) : 0;
}
