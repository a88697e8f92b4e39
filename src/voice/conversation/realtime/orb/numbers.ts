/** From 0 to 1; what is no number counts as 0. */
export const clampToUnit = (value: number): number =>
  Number.isFinite(value) ? Math.min(1, Math.max(0, value)) : 0;

/** From 0 to 1 without a kink at either end. */
export function smoothstep(value: number): number {
  const t = clampToUnit(value);
  return t * t * (3 - 2 * t);
}

/** The same numbers between 0 and 1 for the same seed, by the mulberry32 generator. */
export function createSeededRandom(seed: number): () => number {
  let state = (seed || 2_654_435_769) | 0;
  return () => {
    state = (state + 1_831_565_813) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
